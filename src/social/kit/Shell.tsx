import { type ReactNode, useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { SettingsListScreen } from '../../ui/settings/SettingsList';
import { useSocialAccount } from '../queries/useSocialAccount';
import { Button } from './Button';
import { Card } from './layout';
import { Text } from './Text';
import { useSocialText } from './useSocialText';

export interface ShellProps {
  readonly title: string;
  readonly children?: ReactNode;
  readonly tabRoot?: boolean | undefined;
  readonly muted?: boolean | undefined;
  /** False for a screen that places a list of its own. */
  readonly scroll?: boolean | undefined;
  readonly testID?: string | undefined;
  readonly headerAction?: ReactNode;
  readonly refreshing?: boolean | undefined;
  readonly onRefresh?: (() => void) | undefined;
  readonly settingsBackground?: boolean | undefined;
  /** Takes the frame of a settings page, and of the rest only `title` and `testID`. */
  readonly settingsList?: boolean | undefined;
  readonly horizontalPadding?: number | undefined;
  readonly onBack?: (() => void) | undefined;
}

/** The frame of a social screen. Without an account it asks to sign in instead of the content. */
export function Shell({ children, ...frame }: ShellProps) {
  const Frame = frame.settingsList ? SettingsFrame : PageFrame;
  return <Frame {...frame}>{useSocialAccount() ? children : <SignInCard />}</Frame>;
}

function SignInCard() {
  const t = useSocialText();
  const signIn = useSignInRequest();
  return (
    <Card>
      <Text>{t('登录后使用社区与发现。', 'ເຂົ້າລະບົບເພື່ອໃຊ້ຊຸມຊົນ ແລະ ຄົ້ນພົບ.')}</Text>
      <Button title={t('登录', 'ເຂົ້າລະບົບ')} onPress={signIn} />
    </Card>
  );
}

function SettingsFrame({ title, testID, children }: ShellProps) {
  const goBack = useGoBack((navigation) =>
    navigation.navigate('SocialMe', { section: 'management' }),
  );
  return (
    <SettingsListScreen title={title} testID={testID} onBack={goBack}>
      {children}
    </SettingsListScreen>
  );
}

function PageFrame({
  title,
  children,
  tabRoot = false,
  muted = true,
  scroll = true,
  testID,
  headerAction,
  refreshing = false,
  onRefresh,
  settingsBackground = false,
  horizontalPadding = settingsBackground ? 20 : 16,
  onBack,
}: ShellProps) {
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const account = useSocialAccount();
  const { bottom } = useSafeAreaInsets();
  const scroller = useRef<ScrollView>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another account starts at the top.
  useEffect(() => {
    scroller.current?.scrollTo({ y: 0, animated: false });
  }, [account]);

  const bar = tabRoot
    ? ({ variant: 'tab', appearance: 'mainTabs' } as const)
    : { onBack: onBack ?? (navigation.canGoBack() ? goBack : undefined) };
  return (
    <ScreenContainer settingsBackground={settingsBackground} muted={muted} testID={testID}>
      <AppTopAppBar {...bar} title={title} action={headerAction} />
      {scroll ? (
        <AppScrollView
          scrollRef={scroller}
          testID={testID && `${testID}-scroll`}
          scrollEventThrottle={16}
          contentContainerStyle={[
            styles.content,
            { paddingHorizontal: horizontalPadding, paddingBottom: 40 + (tabRoot ? 0 : bottom) },
          ]}
          refreshControl={
            onRefresh && <AppRefreshControl refreshing={refreshing} onRefresh={onRefresh} />
          }
        >
          {children}
        </AppScrollView>
      ) : (
        <View style={styles.fill}>{children}</View>
      )}
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { gap: 16, paddingTop: 12 },
});

import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { AppScrollView } from '../../ui/layout/AppScrollView';

const MAX_WIDTH = LAYOUT_TOKENS.maxWidth.settings;

interface AccountSecurityLayoutProps {
  readonly title: string;
  readonly onBack?: (() => void) | undefined;
  readonly backDisabled?: boolean | undefined;
  readonly children?: ReactNode;
  /** Less room under the body. */
  readonly menuLayout?: boolean | undefined;
  readonly contentStyle?: StyleProp<ViewStyle>;
}

/** The frame of every account screen: top bar over one scrolling column. */
export function AccountSecurityLayout({
  title,
  onBack,
  backDisabled = false,
  children,
  menuLayout = false,
  contentStyle,
}: AccountSecurityLayoutProps) {
  const { mainTabs } = useTheme().colors.semantic;
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const gutter = resolveAdaptiveGutter(width);
  return (
    <AppSafeAreaView
      edges={['top', 'left', 'right']}
      style={[styles.fill, { backgroundColor: mainTabs.quiet }]}
    >
      <AppTopAppBar
        title={title}
        onBack={onBack}
        backDisabled={backDisabled}
        horizontalInset={gutter}
        contentMaxWidth={MAX_WIDTH}
        style={{ backgroundColor: mainTabs.surface, borderBottomColor: mainTabs.line }}
      />
      {/* Adds nothing where the system has already made room for the keyboard. */}
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <AppScrollView style={styles.fill}>
          <View
            style={[
              styles.body,
              {
                maxWidth: MAX_WIDTH + 2 * gutter,
                paddingHorizontal: gutter,
                paddingBottom: bottom + (menuLayout ? 16 : 24),
              },
              contentStyle,
            ]}
          >
            {children}
          </View>
        </AppScrollView>
      </KeyboardAvoidingView>
    </AppSafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  body: { width: '100%', alignSelf: 'center', paddingTop: 16 },
});

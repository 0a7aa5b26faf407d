import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { DrawerCancel } from '../../ui/overlays/DrawerHeader';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MenuDrawer } from '../menu/MenuDrawer';

interface ProfileHomeSheetProps {
  readonly title: string;
  readonly close: () => void;
  readonly children?: ReactNode;
  readonly presentation?: 'bottom' | 'left' | 'right';
  /** At a side only: stands in place of the title. */
  readonly headerContent?: ReactNode;
  /** At the bottom only: a cancel row in place of the close button. */
  readonly cancel?: boolean;
}

export function ProfileHomeSheet({
  title,
  close,
  children,
  presentation = 'bottom',
  headerContent,
  cancel = false,
}: ProfileHomeSheetProps) {
  const { text: t } = useText();
  const home = useTheme().colors.semantic.myProfileHome;
  const { bottom } = useSafeAreaInsets();
  const frame = { close, backdropLabel: t('关闭抽屉', 'ປິດ'), testID: 'profile-home-sheet' };

  if (presentation !== 'bottom') {
    return (
      <MenuDrawer
        {...frame}
        inline
        side={presentation}
        title={title}
        headerContent={headerContent}
        backdropTestID="profile-menu-backdrop"
      >
        {children}
      </MenuDrawer>
    );
  }
  return (
    <HandMadeSheet
      {...frame}
      scrim={home.scrim}
      style={[
        styles.sheet,
        { backgroundColor: home.background, paddingBottom: Math.max(16, bottom) },
      ]}
    >
      <View style={styles.header}>
        <Text role="heading" variant="h2" bold style={[styles.title, { color: home.ink }]}>
          {title}
        </Text>
        {!cancel && (
          <AppPressable
            role="button"
            aria-label={t('关闭', 'ປິດ')}
            onPress={close}
            style={styles.close}
          >
            <View style={[styles.closeFace, { backgroundColor: home.line }]}>
              <X size={18} color={home.ink} />
            </View>
          </AppPressable>
        )}
      </View>
      <AppScrollView contentContainerStyle={styles.body}>{children}</AppScrollView>
      {cancel && <DrawerCancel onPress={close} />}
    </HandMadeSheet>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  sheet: { maxWidth: 600, maxHeight: '92%' },
  header: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 20,
    paddingRight: 14,
  },
  title: { flex: 1, fontSize: 21, lineHeight: 29 },
  close: { ...centred, width: 48, height: 48, borderRadius: 24 },
  closeFace: { ...centred, width: 36, height: 36, borderRadius: 18 },
  body: { paddingHorizontal: 20, paddingBottom: 14, gap: 12 },
});

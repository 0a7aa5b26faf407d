import { type ReactNode, useState } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { DrawerCancel, DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { HOLDS_TOUCH } from '../../ui/zoom/touchSurfaces';

const GRIP = 8;
const DISMISSING_PULL = 60;

interface ProfileSheetProps {
  readonly title: string;
  readonly close: () => void;
  readonly children?: ReactNode;
  readonly busy?: boolean | undefined;
  readonly inline?: boolean | undefined;
  /** Puts cancel and confirm into the header. */
  readonly confirm?: (() => void) | undefined;
  /** Disables the confirm action. */
  readonly disabled?: boolean | undefined;
}

/** The sheet does not follow the finger; a long enough pull closes it. */
function usePullToClose(close: () => void, busy: boolean) {
  const latest = useLatest({ close, busy });
  const [pull] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
        !latest.current.busy && dy > GRIP && dy > Math.abs(dx),
      onPanResponderRelease(_event, { dy }) {
        if (dy > DISMISSING_PULL && !latest.current.busy) latest.current.close();
      },
    }),
  );
  return pull.panHandlers;
}

/** Open while it is mounted; a `SheetPresence` around it lets it slide out. */
export function ProfileSheet({
  title,
  close,
  children,
  busy = false,
  inline,
  confirm,
  disabled,
}: ProfileSheetProps) {
  const { text: t, isLao } = useText();
  const { surface, semantic } = useTheme().colors;
  const { bottom } = useSafeAreaInsets();
  const pull = usePullToClose(close, busy);
  return (
    <HandMadeSheet
      {...{ close, busy, inline }}
      testID="profile-sheet"
      scrim={semantic.modalScrim}
      backdropLabel={t('取消选择', 'ຍົກເລີກ')}
      style={[styles.sheet, { backgroundColor: surface, paddingBottom: Math.max(16, bottom) }]}
    >
      <View {...pull}>
        <View {...HOLDS_TOUCH}>
          {confirm ? (
            <DrawerHeader
              {...{ title, busy, disabled, isLao }}
              onCancel={close}
              onConfirm={confirm}
            />
          ) : (
            <Text role="heading" variant="h3" bold center style={styles.title}>
              {title}
            </Text>
          )}
        </View>
      </View>
      <AppScrollView contentContainerStyle={styles.content}>{children}</AppScrollView>
      {!confirm && <DrawerCancel isLao={isLao} disabled={busy} onPress={close} />}
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { maxWidth: 480, maxHeight: '80%' },
  title: { paddingHorizontal: 20, paddingVertical: 18 },
  content: { paddingHorizontal: 20, paddingBottom: 12, gap: 12 },
});

/*
 * Lists actions in a `BottomSheet` and runs the one that is pressed. A press hands the action's
 * `onPress` and the sheet's `onClose` to `useOverlayTask`, whose `pending` flag blocks the rows
 * and marks the sheet busy, and whose `error` appears under the list. The sheet doesn't hide
 * itself: `onClose` asks the owner to turn `visible` false.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DISABLED_STATE, LIST_TOKENS, OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { InlineFeedback } from '../states/InlineFeedback';
import { BottomSheet, type BottomSheetProps } from './BottomSheet';
import { useOverlayTask } from './useOverlayTask';

interface SheetAction {
  /**
   * Serves as the React key and as the end of the row's test ID, so it must be unique within the
   * list: "edit" gives "action-sheet-edit" by default.
   */
  id: string;
  title: string;
  /** May return a promise; the sheet closes once it has succeeded. */
  onPress: () => unknown;
  disabled?: boolean | undefined;
  /**
   * Changes the text colour and nothing else; the action runs at the first press like the others.
   */
  destructive?: boolean | undefined;
}

/**
 * Lets through just those sheet props an owner may choose. The kind, the busy flag and the content
 * padding are set by `ActionSheet` itself.
 */
interface ActionSheetProps
  extends Pick<
    BottomSheetProps,
    'title' | 'onClose' | 'onExited' | 'isLao' | 'testID' | 'returnFocusRef'
  > {
  visible: boolean;
  actions: readonly SheetAction[];
}

/** Picks one action from a list. */
export function ActionSheet({
  visible,
  actions,
  onClose,
  testID = 'action-sheet',
  ...sheet
}: ActionSheetProps) {
  const { colors } = useTheme();
  const { colorSurface, secondaryButton, ui } = colors.semantic;
  const task = useOverlayTask(sheet.isLao, visible);
  return (
    <BottomSheet
      {...sheet}
      kind="actions"
      visible={visible}
      busy={task.pending}
      onClose={onClose}
      testID={testID}
      contentPadding={false}
    >
      <View>
        {actions.map(({ id, title, onPress, disabled = false, destructive }) => {
          // One running action blocks all the rows, not just the pressed one, so a second action
          // can't start beside it.
          const blocked = disabled || task.pending;
          return (
            <Pressable
              key={id}
              role="button"
              aria-label={title}
              aria-disabled={blocked}
              aria-busy={task.pending}
              disabled={blocked}
              testID={`${testID}-${id}`}
              onPress={() => void task.run(onPress, onClose)}
              style={({ pressed }) => [
                styles.row,
                { backgroundColor: pressed ? secondaryButton.background : ui.surface },
                blocked && { opacity: DISABLED_STATE.contentOpacity },
              ]}
            >
              <AppText
                m3Role="bodyLarge"
                style={{ color: destructive ? colorSurface.destructiveText : colors.onSurface }}
              >
                {title}
              </AppText>
            </Pressable>
          );
        })}
      </View>
      <InlineFeedback message={task.error} testID={`${testID}-error`} style={styles.error} />
    </BottomSheet>
  );
}

/**
 * The sheet is drawn without content padding so that the pressed colour of a row reaches both
 * sides. Rows and error therefore bring their own horizontal distance, the same for both.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: OVERLAY_TOKENS.sheet.rowHeight,
    justifyContent: 'center',
    paddingHorizontal: LIST_TOKENS.horizontal,
    paddingVertical: SPACING.sm,
  },
  error: { marginHorizontal: LIST_TOKENS.horizontal },
});

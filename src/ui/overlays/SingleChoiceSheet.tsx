/*
 * Shows options as radio rows in a bottom sheet and hands the pressed one to `select`. The press
 * runs as a task of `useOverlayTask`, which keeps the rows blocked while a promise is open and
 * turns its failure into the text at the foot. A choice that succeeds closes nothing here: moving
 * `value` and `visible` is left to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LIST_TOKENS } from '../../design/tokens';
import { InlineFeedback } from '../states/InlineFeedback';
import { BottomSheet, type BottomSheetProps } from './BottomSheet';
import { ChoiceRow } from './ChoiceRow';
import { useOverlayTask } from './useOverlayTask';

export interface ChoiceOption<Value extends string = string> {
  /**
   * Also the React key of its row, so it must be unique among the options.
   */
  value: Value;
  label: string;
  description?: string | undefined;
  /** The language of this row, where it differs from the sheet's. */
  isLao?: boolean | undefined;
  disabled?: boolean | undefined;
}

export interface SingleChoiceSheetProps<Value extends string = string>
  extends Pick<
    BottomSheetProps,
    | 'title'
    | 'busy'
    | 'isLao'
    | 'inline'
    | 'visible'
    | 'testID'
    | 'backdropTestID'
    | 'backdropLabel'
    | 'returnFocusRef'
  > {
  /**
   * With null, undefined or a value that no option has, no row is checked.
   */
  value?: Value | null | undefined;
  options: readonly ChoiceOption<Value>[];
  /** May return a promise. Closing afterwards is yours to do. */
  select: (value: Value) => unknown;
  close: () => void;
  /** Stands under the rows. */
  feedback?: ReactNode;
  optionTestID?: ((value: Value) => string) | undefined;
}

/** Picks one value from a list. */
export function SingleChoiceSheet<Value extends string = string>({
  value,
  options,
  select,
  close,
  feedback,
  optionTestID,
  busy = false,
  visible = true,
  testID = 'single-choice-sheet',
  ...sheet
}: SingleChoiceSheetProps<Value>) {
  // Takes `visible` so that hiding or showing the sheet clears an old error and cuts off a task
  // still running.
  const task = useOverlayTask(sheet.isLao, visible);
  const blocked = busy || task.pending;
  return (
    <BottomSheet
      {...sheet}
      kind="selection"
      visible={visible}
      busy={blocked}
      onClose={close}
      testID={testID}
      contentPadding={false}
    >
      <View role="radiogroup" aria-label={sheet.title}>
        {options.map((option) => (
          <ChoiceRow
            key={option.value}
            title={option.label}
            description={option.description}
            checked={option.value === value}
            isLao={option.isLao ?? sheet.isLao}
            disabled={blocked || option.disabled}
            testID={optionTestID?.(option.value)}
            onPress={() => {
              // `run` turns away a second press by itself, but it knows nothing of the caller's
              // `busy`.
              if (!busy) void task.run(() => select(option.value));
            }}
          />
        ))}
      </View>
      {feedback}
      <InlineFeedback message={task.error} testID={`${testID}-error`} style={styles.error} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  error: { marginHorizontal: LIST_TOKENS.horizontal },
});

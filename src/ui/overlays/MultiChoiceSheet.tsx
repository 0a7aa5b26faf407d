/*
 * Keeps a draft selection apart from the caller's `values` and hands it over only on submit. Each
 * showing resets the draft, the rows toggle entries in it, and `FormSheet` runs `submit` and
 * passes back whether it is pending. The limit is held twice: rows are disabled once it is
 * reached, and `submit` checks the count again.
 */
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LIST_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { ChoiceRow } from './ChoiceRow';
import { FormSheet, type FormSheetProps } from './FormSheet';

interface MultiChoiceOption<Value extends string = string> {
  value: Value;
  label: string;
}

interface MultiChoiceSheetProps<Value extends string = string>
  extends Pick<
    FormSheetProps,
    'visible' | 'title' | 'onClose' | 'isLao' | 'testID' | 'returnFocusRef'
  > {
  /** What is chosen now; every showing starts from it. */
  values: readonly Value[];
  /**
   * Each `value` also serves as the row's key and as the end of its testID, so values have to be
   * unique.
   */
  options: readonly MultiChoiceOption<Value>[];
  /** May return a promise; the sheet closes once it has succeeded. */
  onApply: (values: Value[]) => unknown;
  /**
   * Without it there is no limit, and the count is shown alone instead of as "2 / 3".
   */
  maxSelection?: number | undefined;
}

/** Picks several values, applied together. */
export function MultiChoiceSheet<Value extends string = string>({
  values,
  options,
  onApply,
  maxSelection,
  visible,
  testID = 'multi-choice-sheet',
  ...sheet
}: MultiChoiceSheetProps<Value>) {
  const { text } = useKitText(sheet.isLao);
  const [selected, setSelected] = useState<readonly Value[]>(values);
  const startAfresh = useEffectEvent(() => setSelected(values));
  // Runs before paint, so a reopened sheet doesn't flash the old draft. Only `visible` triggers
  // it: a new `values` array arriving while the sheet is open leaves the user's choices alone.
  useLayoutEffect(() => {
    if (visible) startAfresh();
  }, [visible]);

  // Works from the previous state, so quick taps build on each other. A new value goes to the end,
  // which makes the result follow the order of tapping, not that of `options`.
  const toggle = (value: Value) =>
    setSelected((before) =>
      before.includes(value) ? before.filter((other) => other !== value) : [...before, value],
    );
  const submit = () => {
    // Full rows can't be added to, but the draft may start beyond the limit, as with four `values`
    // and a maximum of 3. Throwing keeps `onApply` from being called.
    if (maxSelection !== undefined && selected.length > maxSelection) {
      throw new Error('Invalid selection count');
    }
    // A copy, because until the first toggle the draft is the caller's own `values` array.
    return onApply([...selected]);
  };

  // At 3 of 3 the unchecked rows are locked while the checked ones can still be cleared, which
  // makes room again.
  const isFull = maxSelection !== undefined && selected.length >= maxSelection;
  const count = `${text('已选', 'ເລືອກ')} ${selected.length}`;
  const note = { m3Role: 'bodySmall', colorVariant: 'secondary' } as const;
  return (
    <FormSheet
      {...sheet}
      kind="multi"
      visible={visible}
      testID={testID}
      submitLabel={text('完成', 'ສຳເລັດ')}
      onSubmit={submit}
    >
      {(pending) => (
        <>
          <AppText {...note} aria-live="polite" testID={`${testID}-count`}>
            {maxSelection === undefined ? count : `${count} / ${maxSelection}`}
          </AppText>
          {isFull ? (
            <AppText {...note}>
              {text(`最多选择 ${maxSelection} 项，可先取消已有选择`, `ເລືອກໄດ້ສູງສຸດ ${maxSelection}`)}
            </AppText>
          ) : null}
          <View style={styles.rows}>
            {options.map(({ value, label }) => {
              // During a submit every row is locked, so the choice on display stays the one that
              // was sent.
              const checked = selected.includes(value);
              return (
                <ChoiceRow
                  key={value}
                  mode="checkbox"
                  title={label}
                  checked={checked}
                  disabled={pending || (isFull && !checked)}
                  testID={`${testID}-${value}`}
                  onPress={() => toggle(value)}
                />
              );
            })}
          </View>
        </>
      )}
    </FormSheet>
  );
}

const styles = StyleSheet.create({
  // The rows bring their own padding; their texts begin in line with the count.
  rows: { marginHorizontal: -LIST_TOKENS.horizontal, gap: SPACING.xxs },
});

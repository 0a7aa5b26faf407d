/*
 * Sets one number between 0 and 100 by slider, step buttons or a choice sheet, with all three
 * reading and writing the same state. The value lives here, while the caller owns whether the
 * sheet is open and changes it when asked through setChoosing.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { SPACING } from '../../design/tokens';
import { AppButton, AppLayoutSection, AppRangeSlider } from '../../ui';
import { SingleChoiceSheet } from '../../ui/feedback';
import { sequence } from '../pickers/dates';

const MAXIMUM = 100;
/**
 * Sheet options are strings, so the numbers are turned into text here and the chosen one is turned
 * back with Number, as "42" into 42.
 */
const OPTIONS = sequence(0, MAXIMUM)
  .map(String)
  .map((value) => ({ value, label: value }));

interface ValueSectionProps {
  choosing: boolean;
  setChoosing: (choosing: boolean) => void;
}

/** One value, set by dragging, in single steps, or by choosing it from a list. */
export function ValueSection({ choosing, setChoosing }: ValueSectionProps) {
  const { text } = useText();
  const [value, setValue] = useState(30);
  // Given to the button that opens the sheet and to the sheet's returnFocusRef, which ties the two
  // together.
  const chooser = useRef<View>(null);
  // The step buttons clamp inside the updater besides being disabled at the ends. Two quick
  // presses at 99 give 100 twice, because the second works on the first one's result even before
  // the button is drawn as disabled.
  return (
    <AppLayoutSection title={text('拖动与数值调整', 'ລາກ ແລະ ປັບຄ່າ')}>
      <AppButton
        ref={chooser}
        variant="text"
        title={text(`示例数值：${value} · 精确选择`, `ຄ່າຕົວຢ່າງ: ${value} · ເລືອກຄ່າ`)}
        testID="interaction-distance"
        onPress={() => setChoosing(true)}
      />
      <AppRangeSlider
        value={value}
        minimum={0}
        maximum={MAXIMUM}
        label={text('示例数值', 'ຄ່າຕົວຢ່າງ')}
        testID="interaction-slider"
        onChange={setValue}
      />
      <View style={styles.steps}>
        <AppButton
          variant="secondary"
          fullWidth={false}
          title={text('减少', 'ຫຼຸດ')}
          disabled={value === 0}
          testID="interaction-decrease"
          onPress={() => setValue((before) => Math.max(0, before - 1))}
        />
        <AppButton
          variant="secondary"
          fullWidth={false}
          title={text('增加', 'ເພີ່ມ')}
          disabled={value === MAXIMUM}
          testID="interaction-increase"
          onPress={() => setValue((before) => Math.min(MAXIMUM, before + 1))}
        />
      </View>
      <SingleChoiceSheet
        visible={choosing}
        title={text('精确选择示例数值', 'ເລືອກຄ່າຕົວຢ່າງ')}
        value={String(value)}
        options={OPTIONS}
        select={(chosen) => {
          setValue(Number(chosen));
          setChoosing(false);
        }}
        close={() => setChoosing(false)}
        returnFocusRef={chooser}
        testID="interaction-precise"
        optionTestID={(option) => `interaction-precise-${option}`}
      />
    </AppLayoutSection>
  );
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.md },
});

/*
 * Lets the user set a lowest and a highest age, either roughly with a slider or exactly by picking
 * one number from a list. The caller owns both the range and `precise`, which decides which of the
 * two views is drawn. Pressing an age above the slider asks the caller for that end's list;
 * choosing a row reports the new range and then asks for the slider again, while the back button
 * only does the latter.
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { AppRangeSlider } from '../../ui/fields/AppRangeSlider';
import { sequence } from './dates';
import { NumberList } from './NumberList';
import { StepBackButton } from './StepBackButton';

/**
 * The slider and the lists share these limits, so an age picked in one view can also be shown in
 * the other.
 */
const YOUNGEST = 18;
const OLDEST = 100;

export type AgeRange = readonly [lowest: number, highest: number];

/** Which end is being chosen from a list: 0 the lowest age, 1 the highest; null shows the slider. */
export type PreciseEnd = 0 | 1 | null;

interface AgeRangeFieldProps {
  value: AgeRange;
  onChange: (value: AgeRange) => void;
  precise: PreciseEnd;
  /** The caller keeps the choice, so that its back button can leave the list. */
  onPreciseChange: (precise: PreciseEnd) => void;
  disabled?: boolean | undefined;
  testID: string;
}

/** An age range on a slider, or either end exactly from a list of years. */
export function AgeRangeField(props: AgeRangeFieldProps) {
  // The test is against null because 0 is a real choice, the lowest age; a plain truth test would
  // show the slider for it.
  return props.precise === null ? (
    <AgeSlider {...props} />
  ) : (
    <AgeList {...props} end={props.precise} />
  );
}

function AgeSlider({ value, onChange, onPreciseChange, disabled, testID }: AgeRangeFieldProps) {
  const { text } = useText();
  const [lowest, highest] = value;
  const unit = text('岁', 'ປີ');
  // `as const` keeps `variant` as the literal 'text'; widened to string it might no longer fit the
  // button's props when spread.
  const button = { variant: 'text', disabled } as const;
  return (
    <View style={styles.field}>
      <View style={styles.ends}>
        <AppButton
          {...button}
          title={`${lowest} ${unit}`}
          accessibilityLabel={text('精确选择最低年龄', 'ເລືອກອາຍຸຕ່ຳສຸດ')}
          onPress={() => onPreciseChange(0)}
          testID={`${testID}-min-value`}
        />
        <AppText>–</AppText>
        <AppButton
          {...button}
          title={`${highest} ${unit}`}
          accessibilityLabel={text('精确选择最高年龄', 'ເລືອກອາຍຸສູງສຸດ')}
          onPress={() => onPreciseChange(1)}
          testID={`${testID}-max-value`}
        />
      </View>
      <AppRangeSlider
        value={value}
        onChange={onChange}
        minimum={YOUNGEST}
        maximum={OLDEST}
        label={text('最低年龄', 'ອາຍຸຕ່ຳສຸດ')}
        upperLabel={text('最高年龄', 'ອາຍຸສູງສຸດ')}
        disabled={disabled}
        testID={`${testID}-slider`}
      />
    </View>
  );
}

/**
 * `end` repeats `precise` with null ruled out, so it can serve directly as the index into `value`.
 */
function AgeList({
  value,
  onChange,
  onPreciseChange,
  end,
  disabled,
  testID,
}: AgeRangeFieldProps & { end: 0 | 1 }) {
  const { text } = useText();
  const [lowest, highest] = value;
  // Each list stops at the other end, so the two can never cross.
  const ages = end === 0 ? sequence(YOUNGEST, highest) : sequence(lowest, OLDEST);
  return (
    <View style={styles.field}>
      <StepBackButton
        title={text('返回滑杆', 'ກັບໄປແຖບເລື່ອນ')}
        disabled={disabled}
        onPress={() => onPreciseChange(null)}
        testID={`${testID}-precise-back`}
      />
      <NumberList
        numbers={ages}
        chosen={value[end]}
        onChoose={(age) => {
          // The untouched end is passed along unchanged. From [18, 35] with `end` 0 the rows run
          // from 18 to 35, and choosing 25 reports [25, 35]. Choosing 35 gives [35, 35], a range
          // of one age, which is allowed.
          onChange(end === 0 ? [age, highest] : [lowest, age]);
          onPreciseChange(null);
        }}
        unit={text('岁', 'ປີ')}
        disabled={disabled}
        testID={`${testID}-precise`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: LAYOUT_TOKENS.spacing.group },
  ends: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

/*
 * Shows a date as year, month and day wheels and reports a whole new date whenever one of them
 * turns. What the wheels offer and what a turn leads to are both worked out in `dates` from the
 * current `value`, so the caller must pass the reported date back in. The measured width and the
 * font scale decide whether the year gets a row of its own.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppNumberWheel } from '../../ui/fields/AppNumberWheel';
import {
  type DateBounds,
  type DatePart,
  type DateString,
  dateChoices,
  dateParts,
  turnDate,
} from './dates';

interface DateWheelsProps extends DateBounds {
  value: DateString;
  onChange: (value: DateString) => void;
  disabled?: boolean | undefined;
  testID?: string | undefined;
}

/** A day of the calendar on three wheels; in a narrow place the year stands above the others. */
export function DateWheels({
  value,
  onChange,
  disabled,
  testID = 'form',
  ...bounds
}: DateWheelsProps) {
  const { text } = useText();
  const fontScale = useFontScale();
  const { width: windowWidth } = useWindowDimensions();
  // Before the first layout this is an estimate, the window less the content spacing on both
  // sides; `onLayout` then replaces it with the real width.
  const [width, setWidth] = useState(windowWidth - 2 * LAYOUT_TOKENS.spacing.content);

  // Three wheels side by side leave two gaps, and the rest is split in three. The year needs 57.2
  // points at scale 1 and 85.8 at scale 1.5, so larger text stacks the wheels sooner.
  const stacked = (width - 2 * GAP) / 3 < YEAR_WIDTH * fontScale;
  const parts = dateParts(value);
  const choices = dateChoices(value, bounds);
  // A turn can change more than its own part: with 2024-01-31 shown, turning the month to 2
  // reports 2024-02-29.
  const wheel = (part: DatePart, label: string) => (
    <AppNumberWheel
      label={label}
      values={choices[part]}
      value={parts[part]}
      onChange={(turned) => onChange(turnDate(value, part, turned, bounds.maximumDate))}
      disabled={disabled}
      testID={`${testID}-${part}`}
    />
  );
  return (
    <View
      testID={`${testID}-date-wheels`}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.wheels, stacked && styles.stacked]}
    >
      <View style={[styles.pair, !stacked && styles.oneShare]}>
        {wheel('year', text('年', 'ປີ'))}
      </View>
      <View style={[styles.pair, !stacked && styles.twoShares]}>
        {wheel('month', text('月', 'ເດືອນ'))}
        {wheel('day', text('日', 'ວັນ'))}
      </View>
    </View>
  );
}

const GAP = LAYOUT_TOKENS.spacing.group;
/** Four digits of the wheel's 22 points, each 0.65 as wide as high. */
const YEAR_WIDTH = 22 * 4 * 0.65;

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', gap: GAP },
  stacked: { flexDirection: 'column' },
  pair: { flexDirection: 'row', gap: GAP, minWidth: 0 },
  oneShare: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  // The gap inside belongs to nobody's share, so all three wheels are equally wide.
  twoShares: { flexGrow: 2, flexShrink: 1, flexBasis: GAP },
});

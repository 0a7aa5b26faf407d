/*
 * Sets an hour and a minute on two wheels. Nothing is kept here: each turn reports a new pair made
 * of the turned number and the other half of the current `value`, so [12, 0] with the minute
 * turned to 30 becomes [12, 30].
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppNumberWheel } from '../../ui/fields/AppNumberWheel';
import { sequence, type TimeOfDay } from './dates';

interface TimeWheelsProps {
  value: TimeOfDay;
  onChange: (value: TimeOfDay) => void;
  disabled?: boolean | undefined;
  testID: string;
}

export function TimeWheels({ value, onChange, disabled, testID }: TimeWheelsProps) {
  const { text } = useText();
  const [hour, minute] = value;
  const wheel = { pad: true, disabled };
  return (
    <View style={styles.row}>
      <AppNumberWheel
        {...wheel}
        label={text('小时', 'ຊົ່ວໂມງ')}
        values={HOURS}
        value={hour}
        onChange={(turned) => onChange([turned, minute])}
        testID={`${testID}-hour`}
      />
      <AppNumberWheel
        {...wheel}
        label={text('分钟', 'ນາທີ')}
        values={MINUTES}
        value={minute}
        onChange={(turned) => onChange([hour, turned])}
        testID={`${testID}-minute`}
      />
    </View>
  );
}

/**
 * Built once when the module loads, so every render hands the wheels the same arrays. `sequence`
 * includes both ends, which gives 24 hours and 60 minutes.
 */
const HOURS = sequence(0, 23);
const MINUTES = sequence(0, 59);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: LAYOUT_TOKENS.spacing.group },
});

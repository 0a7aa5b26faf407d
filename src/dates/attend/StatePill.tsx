import { StyleSheet, View } from 'react-native';
import { DateText, type DateTextProps, type DateTone, useDateTones } from '../page/DateText';
import { Row } from '../page/surfaces';

interface StatePillProps extends Pick<DateTextProps, 'size' | 'weight' | 'lineHeight' | 'style'> {
  readonly label: string;
  readonly ink: DateTone;
  readonly background: DateTone;
  readonly dot: number;
  readonly raised?: boolean;
}

/** A dot and a few words on how things stand. */
export function StatePill({ label, ink, background, dot, raised, ...text }: StatePillProps) {
  const tones = useDateTones();
  return (
    <Row
      gap={6}
      style={[
        styles.pill,
        { backgroundColor: tones[background] },
        raised && { boxShadow: `0 1px 2px ${tones.hairline}` },
      ]}
    >
      <View style={{ width: dot, height: dot, borderRadius: dot, backgroundColor: tones[ink] }} />
      <DateText size={12} weight={700} tone={ink} {...text}>
        {label}
      </DateText>
    </Row>
  );
}

const styles = StyleSheet.create({
  pill: { maxWidth: '100%', borderRadius: 999, paddingHorizontal: 12, paddingVertical: 5 },
});

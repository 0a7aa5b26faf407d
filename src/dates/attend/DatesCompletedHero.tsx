import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { DateText, useDateTones } from '../page/DateText';
import { Glyph, WarmCard } from '../page/surfaces';
import { COMPLETED_COPY as COPY } from './completedCopy';
import { StatePill } from './StatePill';

export function DatesCompletedHero() {
  const { pick } = useText();
  const { positiveSoft } = useDateTones();
  return (
    <WarmCard testID="dates-completion-result" radius={20} style={styles.card}>
      <View style={[styles.circle, { backgroundColor: positiveSoft }]}>
        <Glyph name="check" size={36} tone="positive" />
      </View>
      <DateText role="heading" center size={24} weight={700}>
        {pick(COPY.met)}
      </DateText>
      <DateText center size={13} tone="secondaryText" style={styles.caption}>
        {pick(COPY.metBody)}
      </DateText>
      <StatePill label={pick(COPY.completed)} ink="positive" background="positiveSoft" dot={6} />
    </WarmCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 10, padding: 24 },
  circle: {
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
  },
  caption: { maxWidth: 240 },
});

import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFontScale } from '../../design/typography/useFontScale';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { DateText, useDateTones } from '../page/DateText';
import { Glyph, Hairline, Row, WarmCard } from '../page/surfaces';
import { CHECK_IN_COPY as COPY, CHECK_IN_LINES as LINES, WINDOW_LABELS } from './checkInCopy';
import type { CheckInWindowState } from './checkInView';
import { StatePill } from './StatePill';

const toneOf = (positive: boolean) =>
  positive
    ? ({ ink: 'positive', background: 'positiveSoft' } as const)
    : ({ ink: 'secondaryText', background: 'track' } as const);

interface DatesCheckInTimeCardProps {
  /** This and the window's two ends as HH:MM. */
  readonly start: string;
  readonly opens: string;
  readonly closes: string;
  readonly state: CheckInWindowState;
}

export function DatesCheckInTimeCard(props: DatesCheckInTimeCardProps) {
  const { start, opens, closes, state } = props;
  const { pick } = useText();
  const positive = state === 'open' || state === 'completed';
  const time = (text: string) => (
    <DateText size={13} weight={600}>
      {text}
    </DateText>
  );
  return (
    <WarmCard testID="dates-checkin-time-card" radius={20} style={styles.timeCard}>
      <StatePill
        {...toneOf(positive)}
        label={pick(WINDOW_LABELS[state])}
        dot={8}
        raised={positive}
        weight={600}
        style={styles.state}
      />
      <DateText testID="dates-checkin-start-time" isNum tabular size={48} style={styles.start}>
        {start}
      </DateText>
      <Row gap={6} style={styles.window}>
        <Glyph name="schedule" tone="tertiaryText" />
        <DateText size={13} weight={500} tone="secondaryText">
          {pick(COPY.window)}
          {time(pick(LINES.opens(opens)))} · {time(pick(LINES.closes(closes)))}
        </DateText>
      </Row>
    </WarmCard>
  );
}

interface DatesCheckInGpsCardProps {
  readonly ownValid: boolean;
  readonly otherValid: boolean;
  readonly otherName: string;
}

export function DatesCheckInGpsCard(props: DatesCheckInGpsCardProps) {
  const { ownValid, otherValid, otherName } = props;
  const { pick } = useText();
  const status = (valid: boolean) => ({
    valid,
    status: pick(valid ? COPY.present : COPY.unchecked),
  });
  return (
    <WarmCard testID="dates-checkin-gps-card" radius={20} style={styles.gpsCard}>
      <ArrivalRow
        {...status(ownValid)}
        icon="location_on"
        label={pick(ownValid ? COPY.ownGpsValid : COPY.ownGpsPending)}
      />
      <ArrivalRow
        {...status(otherValid)}
        icon="person_pin_circle"
        label={pick(LINES.otherGps(otherName, otherValid))}
      />
      <View style={styles.rule}>
        <Hairline />
      </View>
      <DateText size={12} tone="tertiaryText">
        {pick(COPY.howTo)}
      </DateText>
    </WarmCard>
  );
}

interface ArrivalRowProps {
  readonly icon: MaterialSymbolName;
  readonly label: string;
  readonly status: string;
  readonly valid: boolean;
}

function ArrivalRow({ icon, label, status, valid }: ArrivalRowProps) {
  const { ink, background } = toneOf(valid);
  const container = useDateTones()[background];
  // In large text the chip goes below: beside it the label would break after every word.
  const leastLabel = 64 * useFontScale();
  return (
    <Row wrap gap={10}>
      <View aria-hidden style={[styles.holder, { backgroundColor: container }]}>
        <Glyph name={icon} size={20} tone={ink} />
      </View>
      <DateText
        size={15}
        weight={valid ? 700 : 600}
        tone={valid ? 'positive' : 'primaryText'}
        style={[styles.label, { flexBasis: leastLabel }]}
      >
        {label}
      </DateText>
      <Row gap={4} style={[styles.chip, { borderColor: container }]}>
        <View style={[StyleSheet.absoluteFill, styles.chipFill, { backgroundColor: container }]} />
        <Glyph name={valid ? 'check' : 'sync'} size={14} tone={ink} />
        <DateText size={12} weight={500} tone={ink} maxFontSizeMultiplier={1.4}>
          {status}
        </DateText>
      </Row>
    </Row>
  );
}

const styles = StyleSheet.create({
  timeCard: { padding: 20, alignItems: 'center' },
  state: { letterSpacing: 0.3 },
  // Digits have no marks to make room for, whatever the language.
  start: { lineHeight: 48, fontWeight: '900', letterSpacing: -1.2, marginTop: 14, marginBottom: 8 },
  window: { maxWidth: '100%' },
  gpsCard: { padding: 20, gap: 14 },
  rule: { marginTop: 2 },
  holder: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { flexGrow: 1, flexShrink: 1 },
  chip: {
    marginLeft: 'auto',
    borderRadius: 999,
    borderWidth: 1,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  chipFill: { borderRadius: 999, opacity: 0.8 },
});

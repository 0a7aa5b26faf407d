import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { serverNow } from '../../core/http/serverClock';
import { useText } from '../../core/i18n/useText';
import { DAY_MS } from '../../social/dates/dateDays';
import { dateBillLabel, datePersonSummary, dateTitleLabel } from '../../social/dates/dateLabels';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import type { NavigateDates } from '../common/flowContract';
import { useServerClock } from '../common/useDateClock';
import { warmCard } from '../common/warmCard';
import { DateText, useDateTones } from '../page/DateText';
import { startLabel } from '../page/pageRules';
import { Band, Glyph, Hairline, Pill, Row } from '../page/surfaces';
import { mineCopy as copy } from './mineCopy';
import { PressableCard } from './motion';
import {
  countdown,
  dayParts,
  type MyEntry,
  needsYou,
  pressTarget,
  statusLabel,
  toneOf,
} from './myEntries';

interface EntryProps {
  readonly entry: MyEntry;
  readonly onNavigate: NavigateDates;
}

function useFacts({ date, role }: MyEntry) {
  const { isLao, pick } = useText();
  const host = datePersonSummary(date.host, isLao);
  const bill = dateBillLabel(date.bill, isLao);
  const venue = date.venue.replace(/\s*[\r\n]\s*/g, ' ');
  return {
    bill,
    people: `${host} · ${pick(copy[role])}`,
    summary: [venue, host, bill, pick(copy[role])].filter(Boolean).join(' · '),
  };
}

interface EntryCardProps extends EntryProps {
  readonly radius: number;
  readonly style?: ViewStyle[];
  readonly children: ReactNode;
}

function EntryCard({ entry, onNavigate, radius, style, children }: EntryCardProps) {
  const { isLao, pick } = useText();
  const { cardShadow, surface } = useDateTones();
  const { page, hint } = pressTarget(entry);
  return (
    <PressableCard
      testID={`dates-my-item-${entry.date.id}`}
      aria-label={dateTitleLabel(entry.date.title, isLao)}
      accessibilityHint={pick(hint)}
      onPress={() => onNavigate(page, entry.date)}
      style={[warmCard(cardShadow, surface, radius), style]}
    >
      {children}
    </PressableCard>
  );
}

function StatusPill({ entry }: { readonly entry: MyEntry }) {
  return <Pill tone={toneOf(entry)}>{useText().pick(statusLabel(entry))}</Pill>;
}

const Fact = ({ icon, children }: { icon: MaterialSymbolName; children: string }) => (
  <Row>
    <Glyph name={icon} tone="tertiaryText" />
    <DateText tone="secondaryText">{children}</DateText>
  </Row>
);

export function FeaturedCard({ entry, onNavigate }: EntryProps) {
  const { isLao, pick } = useText();
  const { date } = entry;
  const { bill, people, summary } = useFacts(entry);
  const isWithinADay = date.startAt - serverNow() <= DAY_MS;
  const now = useServerClock(
    [date.startAt - DAY_MS, date.startAt],
    isWithinADay ? 60_000 : undefined,
  );
  return (
    <EntryCard entry={entry} onNavigate={onNavigate} radius={20}>
      <Band radius={20}>
        <Row gap={6}>
          <Glyph name="schedule" size={16} tone="coral" />
          <DateText size={13} weight={600} tone="coral">
            {`${pick(countdown(date.startAt - now))} · ${startLabel(date, isLao)}`}
          </DateText>
        </Row>
      </Band>
      <View style={styles.featured}>
        <Row>
          <StatusPill entry={entry} />
        </Row>
        <DateText size={26} lineHeight={34} weight={700}>
          {dateTitleLabel(date.title, isLao)}
        </DateText>
        <View testID={`dates-my-summary-${date.id}`} aria-label={summary} style={styles.facts}>
          <Fact icon="location_on">{date.venue}</Fact>
          <Fact icon="person">{people}</Fact>
          <Fact icon="payments">{bill}</Fact>
        </View>
        {needsYou(entry) && (
          <>
            <Hairline />
            <Row wrap spread>
              <DateText size={13} tone="secondaryText">
                {pick(copy.confirmToBind)}
              </DateText>
              <Pill tone="accent">{pick(copy.goConfirm)}</Pill>
            </Row>
          </>
        )}
      </View>
    </EntryCard>
  );
}

export function CompactCard({ entry, onNavigate, history }: EntryProps & { history: boolean }) {
  const { isLao } = useText();
  const { coralSoft, endedSoft } = useDateTones();
  const { date } = entry;
  const { summary } = useFacts(entry);
  const { day, month } = dayParts(date, isLao);
  const tone = history ? 'tertiaryText' : 'coral';
  return (
    <EntryCard
      entry={entry}
      onNavigate={onNavigate}
      radius={16}
      style={[styles.compact, { opacity: history ? 0.88 : 1 }]}
    >
      <View style={[styles.day, { backgroundColor: history ? endedSoft : coralSoft }]}>
        <DateText tabular size={22} weight={700} tone={tone} style={styles.dayNumber}>
          {day}
        </DateText>
        <DateText size={12} weight={500} tone={tone}>
          {month}
        </DateText>
      </View>
      <View style={styles.words}>
        <DateText size={16} weight={600}>
          {dateTitleLabel(date.title, isLao)}
        </DateText>
        <DateText
          testID={`dates-my-summary-${date.id}`}
          size={13}
          lineHeight={18}
          tone="secondaryText"
          numberOfLines={isLao ? 2 : 1}
        >
          {summary}
        </DateText>
        <Row wrap gap={6} style={styles.status}>
          <StatusPill entry={entry} />
          <DateText size={12} tone="tertiaryText">
            {startLabel(date, isLao)}
          </DateText>
        </Row>
      </View>
      <Glyph name="chevron_right" size={20} tone="tertiaryText" />
    </EntryCard>
  );
}

const styles = StyleSheet.create({
  featured: { padding: 16, gap: 12 },
  facts: { gap: 8 },
  compact: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, paddingRight: 8 },
  day: { minWidth: 54, alignItems: 'center', borderRadius: 14, padding: 8 },
  dayNumber: { lineHeight: 26 },
  words: { flex: 1, gap: 2 },
  status: { marginTop: 4 },
});

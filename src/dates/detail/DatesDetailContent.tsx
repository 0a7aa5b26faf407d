import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAO_ZONE } from '../../social/dates/dateDays';
import { dateBillLabel, dateConditionLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import { dateScheduleText } from '../../social/dates/dateTimes';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { DateText, useDateTones } from '../page/DateText';
import type { DatePageProps } from '../page/pageContext';
import { ageRange, genderWord, startLabel, years } from '../page/pageRules';
import { Band, Glyph, Hairline, Pill, Row, WarmCard } from '../page/surfaces';
import { detailCopy as copy } from './detailCopy';
import { Initial } from './Initial';

/** A 1v1 date: what, when and where, with whom. */
export function DatesDetailContent({ date }: DatePageProps) {
  const { isLao, pick } = useText();
  const { range, duration } = dateScheduleText(date, isLao);
  // The range is in the date's own zone; called Lao time, one in China would be an hour off.
  const zone = date.timeZone === LAO_ZONE ? copy.laoTime : copy.localTime;
  const bill = date.bill === 'AA 制' ? pick(copy.splitBill) : dateBillLabel(date.bill, isLao);
  return (
    <View testID="dates-detail-content" style={styles.stack}>
      <WarmCard radius={20} testID="dates-detail-hero" style={styles.hero}>
        <Band radius={20}>
          <Row gap={6}>
            <Glyph name="schedule" variant="detail" size={16} tone="coral" />
            <DateText weight={600} tone="coral">
              {startLabel(date, isLao)}
            </DateText>
          </Row>
          <Pill tone="surface" icon="group" iconVariant="detailFilled">
            {date.format}
          </Pill>
        </Band>
        <DateText role="heading" size={26} lineHeight={34} weight={700} style={styles.title}>
          {dateTitleLabel(date.title, isLao)}
        </DateText>
      </WarmCard>
      <WarmCard style={styles.stack}>
        <Row wrap spread>
          <DateText role="heading" size={15} weight={700}>
            {pick(copy.plan)}
          </DateText>
          <Pill tone="positive" icon="verified" iconVariant="detailFilled">
            {pick(copy.safety)}
          </Pill>
        </Row>
        <Hairline />
        <Fact icon="calendar_today" caption={pick(zone)} value={range} aside={duration} />
        <Fact icon="location_on" caption={pick(copy.meetingPoint)} value={date.venue} />
        <Fact icon="account_balance_wallet" caption={pick(copy.bill)} value={bill} />
      </WarmCard>
      <HostCard date={date} />
      <Row style={styles.safety}>
        <Glyph name="shield" variant="detail" size={16} tone="positive" />
        <DateText size={12} lineHeight={18} tone="tertiaryText">
          {pick(copy.meetInPublic)}
        </DateText>
      </Row>
    </View>
  );
}

interface FactProps {
  readonly icon: MaterialSymbolName;
  readonly caption: string;
  readonly value: string;
  readonly aside?: string;
}

function Fact({ icon, caption, value, aside }: FactProps) {
  const { coralSoft } = useDateTones();
  const variant = icon === 'location_on' ? 'detailFilled' : 'detail';
  return (
    <Row gap={12}>
      <View style={[styles.tile, { backgroundColor: coralSoft }]}>
        <Glyph name={icon} variant={variant} size={20} tone="coral" />
      </View>
      <View style={styles.fill}>
        <Row wrap spread gap={0}>
          <DateText size={12} tone="tertiaryText">
            {caption}
          </DateText>
          {aside ? (
            <DateText size={12} tone="tertiaryText">
              {aside}
            </DateText>
          ) : null}
        </Row>
        <DateText size={15} weight={600}>
          {value}
        </DateText>
      </View>
    </Row>
  );
}

function hostFacts({ gender, age }: DateListing['host'], isLao: boolean): string {
  const word = genderWord(gender === 'other' ? null : gender, isLao);
  return age === null ? word : `${word} · ${years(age, isLao)}`;
}

function HostCard({ date }: DatePageProps) {
  const { isLao, pick, text } = useText();
  const { canvas } = useDateTones();
  const { name, completed, noShows } = date.host;
  return (
    <WarmCard style={styles.stack}>
      <Row gap={12}>
        <Initial square name={name} />
        <Row wrap style={styles.fill}>
          <DateText size={18} weight={700}>
            {name}
          </DateText>
          <Pill>{hostFacts(date.host, isLao)}</Pill>
        </Row>
      </Row>
      <Row wrap spread style={[styles.record, { backgroundColor: canvas }]}>
        <Topic icon="verified_user">{pick(copy.record)}</Topic>
        {completed === undefined || noShows === undefined ? (
          <DateText size={12} tone="tertiaryText">
            {pick(copy.unsettled)}
          </DateText>
        ) : (
          <Row wrap gap={6}>
            <Pill tone="positive">{text(`履约 ${completed} 次`, `ສຳເລັດ ${completed}`)}</Pill>
            <Pill>{text(`爽约 ${noShows} 次`, `ບໍ່ມາ ${noShows}`)}</Pill>
          </Row>
        )}
      </Row>
      <Hairline />
      <Row wrap spread>
        <Topic icon="filter_alt">{pick(copy.conditions)}</Topic>
        <Pill tone="action">{`${dateConditionLabel(date, isLao)} · ${ageRange(date, isLao)}`}</Pill>
      </Row>
    </WarmCard>
  );
}

const Topic = ({ icon, children }: { icon: MaterialSymbolName; children: string }) => (
  <Row gap={6}>
    <Glyph name={icon} variant="detail" size={16} />
    <DateText size={13} weight={500} tone="secondaryText">
      {children}
    </DateText>
  </Row>
);

const styles = StyleSheet.create({
  stack: { gap: 14 },
  fill: { flex: 1 },
  hero: { padding: 0 },
  title: { margin: 16, marginBottom: 18 },
  tile: { width: 36, height: 36, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  record: { borderRadius: 12, padding: 10 },
  safety: { paddingHorizontal: 4 },
});

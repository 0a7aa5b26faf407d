import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFontScale } from '../../design/typography/useFontScale';
import { dateBillLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import { dateScheduleText } from '../../social/dates/dateTimes';
import { DateText, useDateTones } from '../page/DateText';
import type { DatePageProps } from '../page/pageContext';
import { Glyph, Hairline, Pill, Row, WarmCard } from '../page/surfaces';
import { cancelledCopy as copy } from './detailCopy';

interface DatesCancelledContentProps extends DatePageProps {
  readonly viewerIsHost: boolean;
}

/** A cancelled date, for its host and whoever has applied. Only the host can make a new one of it. */
export function DatesCancelledContent({ date, viewerIsHost }: DatesCancelledContentProps) {
  const { isLao, pick, text } = useText();
  const { coralSoft } = useDateTones();
  return (
    <>
      <WarmCard radius={20} style={styles.status}>
        <Pill tone="ended">{pick(copy.cancelled)}</Pill>
        <DateText role="heading" size={24} weight={700}>
          {text(`${date.title}已取消`, `${dateTitleLabel(date.title, true)} · ຍົກເລີກແລ້ວ`)}
        </DateText>
        <DateText size={13.5} tone="secondaryText">
          {pick(copy.recordKept)}
        </DateText>
      </WarmCard>
      <WarmCard style={styles.facts}>
        <Fact label={pick(copy.time)} value={dateScheduleText(date, isLao).range} />
        <Fact label={pick(copy.venue)} value={date.venue} />
        <Fact label={pick(copy.bill)} value={dateBillLabel(date.bill, isLao)} />
        <Hairline />
        <DateText weight={600}>{pick(copy.readOnly)}</DateText>
      </WarmCard>
      {viewerIsHost && (
        <View style={[styles.notice, { backgroundColor: coralSoft }]}>
          <Row>
            <Glyph name="info" variant="cancelledDetail" size={19} tone="coral" />
            <DateText size={15} weight={700} tone="coral">
              {pick(copy.rearrange)}
            </DateText>
          </Row>
          <DateText tone="secondaryText">{pick(copy.rearrangeBody)}</DateText>
        </View>
      )}
    </>
  );
}

function Fact({ label, value }: { readonly label: string; readonly value: string }) {
  // Large letters would break up in the label's column: they stand above the value.
  const beside = useFontScale() <= 1.2;
  return (
    <View style={beside && styles.beside}>
      <DateText tone="tertiaryText" style={beside && styles.label}>
        {label}
      </DateText>
      <DateText size={15} weight={600}>
        {value}
      </DateText>
    </View>
  );
}

const styles = StyleSheet.create({
  status: { alignItems: 'flex-start', gap: 8, padding: 20 },
  facts: { gap: 12 },
  beside: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  label: { width: 72, flexShrink: 0 },
  notice: { borderRadius: 16, padding: 16, gap: 6 },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { dateBillLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { detailPageOf } from '../common/flowContract';
import { dateTimeText, hourText } from '../common/timeTexts';
import { useDatesPage } from './pageContext';
import { hasMapPoint } from './pageRules';
import { MapLink, Txt, usePageTones } from './pieces';
import { Glyph, Hairline, Row } from './surfaces';

interface PlanDetailsCardProps {
  readonly date: DateListing;
  readonly compact?: boolean;
}

/** When, where and who pays. */
export function PlanDetailsCard({ date, compact = false }: PlanDetailsCardProps) {
  const { model, isLao, text, go } = useDatesPage();
  const { surface, container, outline } = usePageTones();
  const { startAt, endAt, timeZone } = date;
  const tile = compact ? 32 : 40;
  const row = (icon: MaterialSymbolName, value: string, below?: ReactNode) => (
    <Row gap={12}>
      <View style={[styles.tile, { width: tile, height: tile, backgroundColor: container }]}>
        <Glyph name={icon} size={compact ? 18 : 20} tone="coral" />
      </View>
      <View style={styles.value}>
        <Txt size={14} weight={600}>
          {value}
        </Txt>
        {below}
      </View>
    </Row>
  );
  return (
    <View
      style={[
        styles.card,
        compact && styles.compact,
        { backgroundColor: surface, borderColor: outline },
      ]}
    >
      {row(
        'calendar_today',
        `${dateTimeText(startAt, timeZone, isLao)}–${hourText(endAt, timeZone)}`,
      )}
      <Hairline />
      {row(
        'location_on',
        date.venue,
        model.page === 'finalConfirm' && hasMapPoint(date) && (
          <MapLink
            label={text('查看地图指引 →', 'ເບິ່ງແຜນທີ່ →')}
            onPress={() => go(detailPageOf(date), date)}
          />
        ),
      )}
      <Hairline />
      {row('account_balance_wallet', dateBillLabel(date.bill, isLao))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 22, padding: 16, gap: 14 },
  compact: { borderRadius: 16, borderWidth: 1, padding: 14, gap: 10 },
  tile: { borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  value: { flex: 1 },
});

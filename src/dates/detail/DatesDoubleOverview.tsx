import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { dateBillLabel, dateConditionLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import { dayText } from '../common/timeTexts';
import { DateText } from '../page/DateText';
import type { DatePageProps } from '../page/pageContext';
import { startLabel } from '../page/pageRules';
import { Card } from '../page/pieces';
import { Glyph, Hairline, Pill, Row } from '../page/surfaces';
import { detailCopy as copy } from './detailCopy';
import { Initial } from './Initial';

interface DatesDoubleOverviewProps extends DatePageProps {
  readonly hostLine: string;
  readonly guestLine: string;
}

/** A 2v2 date, and the pair that invites to it. */
export function DatesDoubleOverview({ date, hostLine, guestLine }: DatesDoubleOverviewProps) {
  const { isLao, pick } = useText();
  const { hero, heading, ink, muted, accent } = useTheme().colors.semantic.stitchDatesDouble;
  const facts = [
    date.venue,
    dayText(date.startAt, date.timeZone, isLao),
    dateBillLabel(date.bill, isLao),
    pick(copy.publicPlace),
  ];
  return (
    <>
      <Card background={hero} paddingVertical={20}>
        <Row wrap spread>
          <Pill tone="accent">{startLabel(date, isLao)}</Pill>
          <DateText size={16} weight={800} color={accent}>
            2v2
          </DateText>
        </Row>
        <DateText
          role="heading"
          size={24}
          color={heading}
          style={{ fontWeight: '900', letterSpacing: isLao ? 0 : -0.6 }}
        >
          {dateTitleLabel(date.title, isLao)}
        </DateText>
        <DateText color={ink}>{facts.filter(Boolean).join(' · ')}</DateText>
      </Card>
      <Card>
        <Row gap={12}>
          <Initial name={date.host.name} />
          <View style={styles.lines}>
            <DateText size={16} weight={700} color={heading}>
              {hostLine}
            </DateText>
            <DateText size={12} color={muted}>
              {guestLine}
            </DateText>
          </View>
        </Row>
        <Hairline />
        <Row>
          <Glyph name="group" size={20} color={accent} />
          <DateText size={16} weight={700} color={heading}>
            {`${pick(copy.wish)}：${dateConditionLabel(date, isLao)}`}
          </DateText>
        </Row>
      </Card>
    </>
  );
}

const styles = StyleSheet.create({ lines: { flex: 1, gap: 2 } });

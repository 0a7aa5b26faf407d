import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { dateBillLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import { dateScheduleText } from '../../social/dates/dateTimes';
import { AppPressable } from '../../ui';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { currentLateCancelRule } from '../common/lateCancel';
import { DateText, type DateTextProps } from '../page/DateText';
import { Glyph, Hairline, Row, WarmCard } from '../page/surfaces';
import { CONFIRM_COPY as COPY, CONFIRM_LINES as LINES } from './confirmCopy';
import { confirmHeading } from './confirmHeading';
import { StatePill } from './StatePill';

const NARROW_WINDOW = 320;
const SPLIT_BILL = 'AA 制';
const LINK_SLOP = { top: 10, bottom: 10 };

interface DatesConfirmContentProps {
  readonly date: DateListing;
  readonly onMap: () => void;
}

const Small = (text: DateTextProps) => <DateText size={12} tone="secondaryText" {...text} />;

/** What an accepted applicant commits to: the host's record, the rules, the date's facts. */
export function DatesConfirmContent({ date, onMap }: DatesConfirmContentProps) {
  const { pick, isLao } = useText();
  const { stitchDatesConfirm: tones, map } = useTheme().colors.semantic;
  const isNarrow = useWindowDimensions().width < NARROW_WINDOW;
  const { completed, noShows, lateCancels } = date.host;
  const rule = date.lifecycleRule;
  const lateCancel = currentLateCancelRule(date);
  return (
    <View style={styles.stack}>
      {completed !== undefined && noShows !== undefined && (
        <Small>{pick(LINES.hostRecord(completed, noShows, lateCancels ?? '—'))}</Small>
      )}
      {rule && (
        <WarmCard style={styles.lines}>
          <DateText role="heading" weight={700}>
            {pick(COPY.rulesHeading)}
          </DateText>
          <Small>{pick(LINES.postponement(rule.postpone_max_seconds))}</Small>
          <Small>
            {pick(LINES.noShow(rule.no_show_grace_seconds, rule.no_show_report_seconds))}
          </Small>
          <Small>
            {pick(LINES.defence(rule.no_show_defense_seconds, rule.no_show_appeal_seconds))}
          </Small>
        </WarmCard>
      )}
      {rule === null && <Small>{pick(COPY.rulesIncomplete)}</Small>}

      <WarmCard
        testID="dates-confirm-hero"
        radius={20}
        style={[styles.hero, { padding: isNarrow ? 16 : 20 }]}
      >
        <StatePill
          label={pick(COPY.awaitsYou)}
          ink="coral"
          background="coralSoft"
          dot={6}
          size={13}
          lineHeight={18}
        />
        <DateText
          role="heading"
          weight={700}
          {...(isNarrow ? { size: 19 } : { size: 24, lineHeight: 33 })}
        >
          {confirmHeading(date, isLao)}
        </DateText>
        <Small size={13}>{pick(COPY.checkFacts)}</Small>
      </WarmCard>

      <WarmCard testID="dates-confirm-facts" style={styles.stack}>
        <Fact icon="calendar_today" size={20} title={dateScheduleText(date, isLao).range}>
          <Small tone="tertiaryText">{pick(COPY.beOnTime)}</Small>
        </Fact>
        <Hairline />
        <Fact icon="location_on" size={21} title={pick(LINES.venue(date.venue))}>
          <AppPressable
            role="button"
            hitSlop={LINK_SLOP}
            onPress={onMap}
            style={[styles.link, { minHeight: isLao ? 28 : 24 }]}
          >
            <Small weight={700} color={map.text}>
              {pick(COPY.mapLink)}
            </Small>
          </AppPressable>
        </Fact>
        <Hairline />
        <Fact icon="payments" size={20} title={dateBillLabel(date.bill, isLao)}>
          {date.bill === SPLIT_BILL && <Small tone="tertiaryText">{pick(COPY.eachPays)}</Small>}
        </Fact>
      </WarmCard>

      <WarmCard
        testID="dates-confirm-commitment"
        style={{ backgroundColor: tones.commitmentSurface }}
      >
        <Row gap={12} style={styles.row}>
          <Glyph name="verified_user" size={20} color={tones.commitmentIcon} />
          <View style={styles.texts}>
            <DateText weight={700} color={tones.commitmentHeading}>
              {pick(COPY.commitment)}
            </DateText>
            <Small lineHeight={19.5}>{pick(COPY.commitmentBody)}</Small>
          </View>
        </Row>
      </WarmCard>

      {lateCancel && (
        <View testID="dates-confirm-late-cancel" style={styles.lines}>
          <Small weight={700} tone="primaryText">
            {pick(LINES.lateCancel(lateCancel.windowSeconds, lateCancel.policyVersion))}
          </Small>
          <Small>{pick(COPY.lockedOnConfirming)}</Small>
        </View>
      )}
    </View>
  );
}

interface FactProps {
  readonly icon: MaterialSymbolName;
  readonly size: number;
  readonly title: string;
  readonly children: ReactNode;
}

function Fact({ icon, size, title, children }: FactProps) {
  return (
    <Row gap={12} style={styles.row}>
      <View aria-hidden style={styles.icon}>
        <Glyph name={icon} size={size} />
      </View>
      <View style={styles.texts}>
        <DateText size={15} weight={700}>
          {title}
        </DateText>
        {children}
      </View>
    </Row>
  );
}

const styles = StyleSheet.create({
  stack: { gap: 14 },
  lines: { gap: 6 },
  hero: { alignItems: 'flex-start', gap: 10 },
  row: { alignItems: 'flex-start' },
  icon: { width: 24, alignItems: 'center', paddingTop: 2 },
  texts: { flex: 1, gap: 2 },
  link: { alignSelf: 'flex-start', justifyContent: 'center' },
});

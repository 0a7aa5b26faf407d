import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { DateSlotQuota } from '../../social/dates/dateRecords';
import { AppButton, AppPressable } from '../../ui';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import type { DateHistoryCounts, DatesCoreModel, NavigateDates } from '../common/flowContract';
import { levelName, slotShare } from '../common/quota';
import { DateText, useDateTones } from '../page/DateText';
import { Glyph, Pill, Row, WarmCard } from '../page/surfaces';
import { CompactCard, FeaturedCard } from './entryCards';
import { mineCopy as copy } from './mineCopy';
import { FadeIn, Segmented } from './motion';
import { myEntries } from './myEntries';

const MISSING = '—';

interface DatesMyContentProps {
  readonly model: DatesCoreModel;
  /** Which half is shown: the ended dates, or those ahead. */
  readonly history: boolean;
  readonly onHistory: (history: boolean) => void;
  readonly onNavigate: NavigateDates;
  readonly onDiscover: () => void;
}

export function DatesMyContent(props: DatesMyContentProps) {
  const { model, history, onHistory, onNavigate, onDiscover } = props;
  const { pick } = useText();
  const entries = myEntries(model, history);
  const featured = history ? undefined : entries[0];
  const others = featured ? entries.slice(1) : entries;
  return (
    <View style={styles.content}>
      <Quota level={model.level} />
      <Segmented value={history} onChange={onHistory} />
      <FadeIn trigger={history}>
        {featured && (
          <>
            <SectionLabel>{pick(copy.next)}</SectionLabel>
            <FeaturedCard entry={featured} onNavigate={onNavigate} />
            {others.length > 0 && <SectionLabel>{pick(copy.later)}</SectionLabel>}
          </>
        )}
        {others.map((entry) => (
          <CompactCard
            key={`${entry.role} ${entry.date.id}`}
            entry={entry}
            history={history}
            onNavigate={onNavigate}
          />
        ))}
        {entries.length === 0 && <Empty history={history} onDiscover={onDiscover} />}
        {history && <SettledRecord counts={model.history} />}
      </FadeIn>
    </View>
  );
}

const SectionLabel = ({ children }: { readonly children: string }) => (
  <DateText role="heading" size={13} weight={600} tone="tertiaryText" style={styles.section}>
    {children}
  </DateText>
);

function Quota({ level }: { readonly level: DateSlotQuota | undefined }) {
  const { pick } = useText();
  const { alert } = useFeedbackAlert();
  const slots = level
    ? [
        `${pick(copy.atOnce)} ${slotShare(level.concurrentUsed, level.concurrentLimit)}`,
        `${pick(copy.today)} ${slotShare(level.dailyUsed, level.dailyLimit)}`,
      ].join(' · ')
    : pick(copy.noQuota);
  const name = level && pick(levelName(level.name));
  return (
    <AppPressable
      role="button"
      testID="dates-my-quota"
      aria-label={pick(copy.quotaLabel)}
      accessibilityHint={slots}
      onPress={() => alert(pick(copy.quotaTitle), pick(copy.quotaRule))}
      style={styles.quota}
    >
      <Row wrap style={styles.fill}>
        {name ? <Pill tone="action">{name}</Pill> : null}
        <DateText size={13} tone="secondaryText">
          {slots}
        </DateText>
      </Row>
      <Glyph name="info" tone="tertiaryText" />
    </AppPressable>
  );
}

function Empty({ history, onDiscover }: Pick<DatesMyContentProps, 'history' | 'onDiscover'>) {
  const { pick } = useText();
  const { coralSoft } = useDateTones();
  return (
    <WarmCard radius={20} style={styles.empty}>
      <View style={[styles.emptyBadge, { backgroundColor: coralSoft }]}>
        <Glyph name="calendar_today" size={28} tone="coral" />
      </View>
      <DateText center size={16} weight={600}>
        {pick(history ? copy.noHistory : copy.noUpcoming)}
      </DateText>
      <DateText center size={13} tone="secondaryText">
        {pick(history ? copy.noHistoryBody : copy.noUpcomingBody)}
      </DateText>
      {!history && (
        <AppButton
          context="dating"
          title={pick(copy.discover)}
          onPress={onDiscover}
          style={styles.discover}
        />
      )}
    </WarmCard>
  );
}

function SettledRecord({ counts }: { readonly counts: DateHistoryCounts | undefined }) {
  const { pick } = useText();
  return (
    <WarmCard testID="dates-my-record" style={styles.record}>
      <DateText role="heading" size={15} weight={600}>
        {pick(copy.record)}
      </DateText>
      <View style={styles.columns}>
        {(['completed', 'noShows', 'lateCancels'] as const).map((kind) => (
          <View key={kind} accessible style={styles.fill}>
            <DateText center tabular size={24} weight={700} style={styles.count}>
              {counts?.[kind] ?? MISSING}
            </DateText>
            <DateText center size={12} tone="secondaryText">
              {pick(copy[kind])}
            </DateText>
          </View>
        ))}
      </View>
      {!counts && (
        <DateText center size={12} tone="tertiaryText">
          {pick(copy.noRecord)}
        </DateText>
      )}
    </WarmCard>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, marginTop: -8 },
  fill: { flex: 1 },
  section: { marginTop: 4 },
  quota: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8, borderRadius: 12 },
  empty: { alignItems: 'center', gap: 6, paddingVertical: 32, paddingHorizontal: 24 },
  emptyBadge: {
    width: 64,
    height: 64,
    borderRadius: 32,
    marginBottom: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  discover: { marginTop: 12 },
  record: { gap: 12 },
  columns: { flexDirection: 'row', gap: 8 },
  count: { lineHeight: 30 },
});

import Sparkles from 'lucide-react-native/icons/sparkles';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppText } from '../../ui';
import type { RoundSummary } from '../api/readingRecords';
import type { ReviewRound } from '../api/reviewRecords';
import { Copy, ReadingButton } from '../frame/controls';
import { Notice } from '../frame/Notice';
import { styles } from '../frame/styles';
import { useView } from '../frame/useView';
import { entryFor } from '../workbooks/entries';
import { ReadingNextActions } from '../workbooks/ReadingNextActions';

type Finished = RoundSummary | ReviewRound;

const COUNTS = ['known', 'unsure', 'unknown', 'skipped', 'unavailable', 'unprocessed'] as const;

/** The end of a first-version round. */
export function Summary({ summary }: { summary: RoundSummary }) {
  const { copy, palette } = useView();
  const withdrawn = summary.end_reason === 'workbook_withdrawn';
  return (
    <View style={styles.group}>
      <SummaryCard round={summary} notice={withdrawn && <Notice text={copy.withdrawn} />}>
        <View style={[styles.results, { borderColor: palette.outline }]}>
          {COUNTS.map((name) => (
            <View key={name} accessible style={styles.resultRow}>
              <Copy color={palette.secondary} style={styles.fill}>
                {copy[name === 'unavailable' ? 'unavailableCount' : name]}
              </Copy>
              <AppText bold isNum>
                {summary.counts[name]}
              </AppText>
            </View>
          ))}
        </View>
      </SummaryCard>
      {!withdrawn && <NextRound after={summary} />}
      <ChooseAnother variant="ghost" />
    </View>
  );
}

export function ReviewSummary({ round }: { round: ReviewRound }) {
  const { copy, reviewCopy, palette } = useView();
  const { passed, deferred, skipped } = round.counts;
  const figures = [
    {
      label: reviewCopy.passed,
      value: `${passed} / ${round.selected_size}`,
      color: palette.primary,
    },
    { label: reviewCopy.deferred, value: deferred, color: palette.letterIcon },
    { label: copy.skipped, value: skipped, color: palette.secondary },
  ];
  return (
    <View style={styles.group}>
      <SummaryCard round={round}>
        <View style={[styles.summaryStatGrid, { borderColor: palette.outline }]}>
          {figures.map(({ label, value, color }) => (
            <View key={label} accessible style={styles.summaryStatBox}>
              <AppText variant="h2" isNum center style={{ color }}>
                {value}
              </AppText>
              <Copy variant="caption" center color={palette.muted}>
                {label}
              </Copy>
            </View>
          ))}
        </View>
      </SummaryCard>
      <NextRound after={round} />
      <ChooseAnother variant="secondary" />
    </View>
  );
}

function SummaryCard({
  round,
  notice,
  children,
}: {
  round: Finished;
  notice?: ReactNode;
  children: ReactNode;
}) {
  const { copy, entryCopy, palette } = useView();
  const end = round.status === 'completed' ? 'Completed' : 'Ended';
  return (
    <View style={[styles.summaryCard, { borderColor: palette.outline }]}>
      <View style={[styles.summaryBadge, { backgroundColor: palette.primaryContainer }]}>
        <Sparkles size={28} color={palette.primary} />
      </View>
      <Copy variant="h2" center accessibilityRole="header" color={palette.ink}>
        {entryCopy[`${entryFor(round.mode)}${end}`]}
      </Copy>
      {notice}
      <Copy variant="caption" center color={palette.muted}>
        {copy.selfAssessment}
      </Copy>
      {children}
    </View>
  );
}

/** The next round takes this screen's place, so that back does not lead to a finished one. */
function NextRound({ after }: { after: Finished }) {
  const { navigation } = useView();
  return (
    <ReadingNextActions
      workbookId={after.workbook_id}
      mode={after.mode}
      onOpen={(roundId, protocol) => navigation.replace('ReadingRound', { roundId, protocol })}
    />
  );
}

export function ChooseAnother({ variant }: { variant?: 'ghost' | 'secondary' }) {
  const { copy, navigation } = useView();
  return (
    <ReadingButton
      variant={variant}
      fullWidth
      title={copy.chooseAnother}
      onPress={() => navigation.navigate('ReadingWorkbooks', undefined, { pop: true, merge: true })}
    />
  );
}

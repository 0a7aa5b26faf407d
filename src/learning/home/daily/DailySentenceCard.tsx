/*
 * Draws the daily sentence card: a decorative gradient behind, and in front the sentence, a
 * skeleton or a short note, depending on the state of the read. The query is owned by the caller,
 * and this code only reads it and passes on its refetch.
 */
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../../core/i18n/context';
import { isReadWaiting, isSettledFailure } from '../../../core/network/readErrors';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { useFontScale } from '../../../design/typography/useFontScale';
import { AppGradient } from '../../../ui/gradient/AppGradient';
import { LearningSkeleton } from '../../content/LearningSkeleton';
import { HomeText, OwnScalingContext } from '../HomeText';
import { useCardStyle } from '../homeLook';
import { dailyCopy } from './dailyCopy';
import { SentenceBody } from './SentenceBody';
import type { DailySentenceRead } from './useDailySentence';

interface DailySentenceCardProps {
  readonly query: DailySentenceRead;
  /** The hero form at the top of a tab, with its two shapes. */
  readonly emphasized?: boolean;
}

export function DailySentenceCard({ query, emphasized = false }: DailySentenceCardProps) {
  const palette = useTheme().colors.semantic.learningHome;
  // The scenery comes first and so lies beneath the content. It is hidden from screen readers and
  // lets touches through.
  return (
    <View testID="daily-sentence-card" style={[useCardStyle(), styles.card]}>
      <View aria-hidden style={styles.scenery}>
        <AppGradient
          start={palette.dailyStart}
          middle={palette.dailyMiddle}
          end={palette.dailyEnd}
        />
        {emphasized && <View style={[styles.sun, { backgroundColor: palette.dailySun }]} />}
        {emphasized && <View style={[styles.hill, { backgroundColor: palette.dailyHill }]} />}
      </View>
      <DailyContent query={query} />
    </View>
  );
}

function DailyContent({ query }: Pick<DailySentenceCardProps, 'query'>) {
  const palette = useTheme().colors.semantic.learningHome;
  const copy = dailyCopy[useI18n().lang];
  const fontScale = useFontScale();
  const { data, error } = query;
  // With data in hand only a settled failure counts, so a passing error keeps the sentence on
  // screen. Without data any error counts.
  const failed = data ? isSettledFailure(error) : Boolean(error);

  if (data?.sentence && !failed) {
    // These make up the key: a new date, sentence or revision mounts the body afresh and drops its
    // state, while a refetch that returns the same three keeps it.
    const { date, sentence } = data;
    return (
      <SentenceBody
        // A new link to the sound is no new sentence.
        key={`${date}:${sentence.id}:${sentence.revisionId}`}
        sentence={sentence}
        date={date}
        refresh={() => void query.refetch()}
        refreshing={query.isFetching}
      />
    );
  }
  // Reached without a sentence or after a failure. The heading waits until the read is no longer
  // pending. The note scales itself from 1.2 upwards: at 1.5 its size of 16 becomes 24. Below that
  // the system does the scaling.
  return (
    <>
      {!query.isPending && (
        <HomeText role="heading" bold size={13} color={palette.greenInk}>
          {copy.heading}
        </HomeText>
      )}
      {!data && isReadWaiting(query) ? (
        <LearningSkeleton />
      ) : (
        <OwnScalingContext value={fontScale >= 1.2}>
          <HomeText
            role={failed ? 'alert' : undefined}
            size={16}
            color={palette.dailySecondary}
            style={styles.note}
          >
            {failed ? copy.failed : copy.empty}
          </HomeText>
        </OwnScalingContext>
      )}
    </>
  );
}

/**
 * Both shapes are circles, their radius being half their side, pushed past the edges and clipped
 * by the scenery. Of the sun's 132, a part 104 wide and 88 high stays inside; of the hill's 200,
 * 150 by 80.
 */
const styles = StyleSheet.create({
  card: { gap: 6, padding: 16, borderRadius: 24 },
  scenery: {
    ...StyleSheet.absoluteFill,
    borderRadius: 24,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  sun: { position: 'absolute', top: -44, right: -28, width: 132, height: 132, borderRadius: 66 },
  hill: {
    position: 'absolute',
    bottom: -120,
    right: -50,
    width: 200,
    height: 200,
    borderRadius: 100,
  },
  note: { paddingVertical: 24 },
});

/*
 * Shows how a finished round went: the totals, a legend, and one tile for each letter's first try,
 * which plays the letter when pressed. The counts and the results that need work come from
 * summarize; markOf turns a result into a mark, and MARKS gives that mark its icon and colours.
 * The buttons below ask the controller for a next round or leave the screen.
 */
import Check from 'lucide-react-native/icons/check';
import Minus from 'lucide-react-native/icons/minus';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { ArgonReveal } from '../../games/kit/ArgonReveal';
import { AText } from '../../games/kit/AText';
import { layout, useCoursePalette } from '../../games/kit/look';
import { AppButton, AppPressable, AppScrollView, LaoText } from '../../ui';
import { practiceGlyph } from '../round/questions';
import { type PracticeResult, type PracticeSummary, summarize } from '../round/session';
import { firstTriesText, practiceCopy, secondTriesText } from './practiceCopy';
import { Remark, RoundNotices, type RoundViewProps, roundStyles, Trouble } from './roundParts';

/**
 * The order of the keys is the order of the legend. Each key is also looked up in practiceCopy, so
 * a new mark needs a text there. The fill and ink entries are names in the palette, resolved on
 * drawing, so that the marks follow the current colours.
 */
const MARKS = {
  firstCorrect: { Icon: Check, fill: 'success', ink: 'onSuccess' },
  corrected: { Icon: RotateCcw, fill: 'success', ink: 'onSuccess' },
  needsWork: { Icon: X, fill: 'error', ink: 'onError' },
  skipped: { Icon: Minus, fill: 'disabled', ink: 'pathLabel' },
} as const;

type Mark = keyof typeof MARKS;

function markOf(result: PracticeResult, { needsWork }: PracticeSummary): Mark {
  if (result.outcome === 'skipped') return 'skipped';
  if (result.outcome === 'correct') return 'firstCorrect';
  // What arrives here is neither skipped nor correct at the first go, and counts as corrected
  // unless it is listed. The lookup compares by identity: needsWork must hold the very objects of
  // the session's results, because an equal copy would not be found.
  return needsWork.includes(result) ? 'needsWork' : 'corrected';
}

export function ResultsView(props: RoundViewProps & { readonly onLeave: () => void }) {
  const { state, sound, round } = props;
  const { pick } = useText();
  const { colors } = useTheme();
  const palette = useCoursePalette();
  const summary = summarize(state.session);
  // Repeats are dropped first, then a letter that occurs twice keeps its earliest result. For
  // first tries of A, B, A the third is found at index 0, not at its own index 2, and goes. This
  // also keeps the tiles' keys unique, as they are the letters' ids.
  const firstTries = state.session.results
    .filter(({ repeat }) => !repeat)
    .filter(({ letter }, at, all) => all.findIndex((one) => one.letter.id === letter.id) === at);
  // Decides whether the review button is there and how restart looks beside it: secondary when
  // there is something to review, primary when not.
  const needsWork = summary.needsWork.length > 0;
  const button = { fullWidth: true };
  // Shared by both buttons that start a round, so a preparation begun with one shows the other as
  // loading too. Their calls to startNext are not awaited; progress and failure are read from
  // state.preparation instead.
  const preparing = state.preparation === 'running';

  return (
    <AppScrollView contentContainerStyle={roundStyles.column}>
      <ArgonReveal style={[layout.centred, styles.seal, { backgroundColor: palette.success }]}>
        <Check size={40} strokeWidth={3} color={palette.primary} />
      </ArgonReveal>
      <AText center role="heading" size={24} weight="700">
        {pick(practiceCopy.finished)}
      </AText>
      <RoundNotices state={state} />
      <View>
        <AText center size={15} weight="600">
          {pick(firstTriesText(summary))}
        </AText>
        <Remark text={secondTriesText(summary)} />
      </View>
      <Remark text={practiceCopy.replayHint} />
      <View style={[layout.wrap, layout.centred, styles.legend]}>
        {(Object.keys(MARKS) as Mark[]).map((mark) => {
          // The legend takes the ink alone, since its icons have no filled tile behind them.
          const { Icon, ink } = MARKS[mark];
          return (
            <View key={mark} style={styles.key}>
              <Icon size={14} color={palette[ink]} />
              <AText weight="400" color={palette.pathLabel}>
                {pick(practiceCopy[mark])}
              </AText>
            </View>
          );
        })}
      </View>
      <View style={[layout.wrap, layout.centred]}>
        {firstTries.map((result) => {
          const { id, unicodeChar } = result.letter;
          const mark = markOf(result, summary);
          const { Icon, fill, ink } = MARKS[mark];
          const glyph = practiceGlyph(unicodeChar);
          // A skipped letter has one wording in the legend and another, wasSkipped, in a tile's
          // label; the other marks use the same text in both places.
          const status = pick(practiceCopy[mark === 'skipped' ? 'wasSkipped' : mark]);
          return (
            <AppPressable
              key={id}
              role="button"
              accessibilityLabel={`${glyph}，${status}，${pick(practiceCopy.play)}`}
              testID={`alphabet-result-${id}`}
              onPress={() => round.play(id)}
              style={[layout.centred, styles.tile, { backgroundColor: palette[fill] }]}
            >
              <LaoText variant="laoBig" style={{ color: palette[ink] }}>
                {glyph}
              </LaoText>
              <Icon size={14} strokeWidth={3} color={palette[ink]} />
            </AppPressable>
          );
        })}
      </View>
      {sound.failure && <Trouble text={practiceCopy.audioFailed} />}
      {state.preparation === 'failed' && <Trouble text={practiceCopy.prepareFailed} />}
      {needsWork && (
        <AppButton
          {...button}
          title={pick(practiceCopy.review)}
          loading={preparing}
          testID="alphabet-practice-review"
          onPress={() => void round.startNext(true)}
        />
      )}
      <AppButton
        {...button}
        variant={needsWork ? 'secondary' : 'primary'}
        title={pick(practiceCopy.restart)}
        leadingIcon={<RotateCcw size={18} color={needsWork ? colors.primary : colors.onPrimary} />}
        loading={preparing}
        testID="alphabet-practice-restart"
        onPress={() => void round.startNext(false)}
      />
      <AppButton
        {...button}
        variant="ghost"
        title={pick(practiceCopy.leave)}
        onPress={props.onLeave}
      />
    </AppScrollView>
  );
}

const styles = StyleSheet.create({
  seal: { alignSelf: 'center', width: 80, height: 80, borderRadius: 40 },
  legend: { columnGap: 14, rowGap: 4 },
  key: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  tile: { minWidth: 72, minHeight: 64, padding: 8, borderRadius: 16 },
});

/*
 * Matches items of a left and a right list, one pair at a time. A tap goes through `choose`, which
 * remembers one id per side and sends the pair when both are present and free; the host then
 * returns the growing `matchedPairs` with the question. In L02 the left side consists of clips, so
 * its items are chosen through the audio controls, and the right side stays locked until the
 * chosen clip has been heard. Each side is split into pages of its own.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useFontScale } from '../../../design/typography/useFontScale';
import type { GameQuestionItem } from '../../api/questionRecords';
import { GameAudioControls } from '../../audio/GameAudioControls';
import { useGameAudioController, useGameSelectionAudio } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard } from '../../kit/surfaces';
import { Hint } from '../notes';
import { QuestionAction } from '../QuestionAction';
import { pronunciationOf } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';
import { PAGE_SIZE, PairButton, PairPages, PairTile, pageCount } from './pairParts';

/**
 * These names are also used to build the keys `leftId` and `rightId` of a matched pair.
 */
type Side = 'left' | 'right';
type Chosen = Partial<Record<Side, string>>;

/** Pairs go out one by one, as soon as an item of each side is chosen. */
export function PairQuestion(props: QuestionViewProps) {
  const { question, locale, disabled, fullExperience: full } = props;
  const [left, right] = [question.left ?? [], question.right ?? []];
  const matchedPairs = question.matchedPairs ?? [];
  const { muted } = useCoursePalette();
  const copy = gameRendererCopy[locale];
  const controller = useGameAudioController();
  const say = useGameSelectionAudio(props.onSelectionAudioChange);
  const [chosen, setChosen] = useState<Chosen>({});
  const [pages, setPages] = useState({ left: 0, right: 0 });
  const { width } = useWindowDimensions();
  // Larger text stacks the two sides. Outside the full experience, a window narrower than 360 does
  // so as well.
  const sideBySide = useFontScale() <= 1.3 && (full || width >= 360);
  const clips = question.kind === 'L02';
  const Item = full ? PairTile : PairButton;

  const isMatched = (side: Side, id: string) =>
    matchedPairs.some((pair) => pair[`${side}Id`] === id);
  // Narrows the id to a string for `choose`. A left item qualifies when it is still unmatched and,
  // in L02, when the controller reports its clip as ready.
  const canPair = (id?: string): id is string =>
    id !== undefined && !isMatched('left', id) && (!clips || controller.ready(id));
  // Numbers the clip by its place in the whole left list, not on its page, so the first clip of
  // the second page is number 5.
  const clipName = (item: GameQuestionItem) => `${copy.audio} ${left.indexOf(item) + 1}`;

  async function choose(side: Side, item: GameQuestionItem) {
    // The merged choice is kept in a local because `chosen` doesn't change until the next render.
    // Tapping left `a` gives `{left: a}` and stops below; tapping right `x` then gives both ids
    // and sends the pair. A second tap on the same side replaces the first.
    const next = { ...chosen, [side]: item.id };
    setChosen(next);
    say(item);
    const { left: leftId, right: rightId } = next;
    if (disabled || !canPair(leftId) || rightId === undefined || isMatched('right', rightId))
      return;
    try {
      await props.onAnswer({ type: 'pair', leftId, rightId });
    } finally {
      // Clears both sides whether the answer succeeded or failed, so the next pair starts from
      // nothing.
      setChosen({});
    }
  }

  function itemView(side: Side, item: GameQuestionItem) {
    const { id } = item;
    const text = item.text ?? '';
    const state = { matched: isMatched(side, id), selected: chosen[side] === id };
    // Selecting a clip replaces the whole choice with `{ left: id }`, which also drops a right
    // item picked earlier.
    return clips && side === 'left' ? (
      <GameAudioControls
        key={id}
        {...{ ...state, id, locale, controller }}
        audio={item.audio}
        label={clipName(item)}
        argonPair={full}
        disabled={props.audioDisabled}
        onSelect={() => !disabled && setChosen({ left: id })}
      />
    ) : (
      <Item
        key={id}
        {...state}
        text={text}
        label={state.matched ? `${text} · ${copy.matched}` : text}
        pronunciation={state.matched ? undefined : pronunciationOf(props, text)}
        minHeight={clips ? 68 : 60}
        disabled={disabled || (clips && !canPair(chosen.left))}
        onPress={() => void choose(side, item)}
      />
    );
  }

  function group(side: Side, items: GameQuestionItem[], label: string) {
    // Clamps the stored page in case the list has become shorter: with 6 items there are 2 pages,
    // so a stored 3 becomes index 1.
    const page = Math.min(pages[side], pageCount(items.length) - 1);
    const shown = items.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE);
    // A choice survives turning the page. When its item is on another page, a hint above the list
    // names it, so the learner still knows what is selected.
    const away = items.find((item) => item.id === chosen[side] && !shown.includes(item));
    return (
      <View testID={`game-pairs-${side}`} style={[styles.group, sideBySide && layout.fill]}>
        {away && (
          <Hint>{`${copy.selected} · ${clips && side === 'left' ? clipName(away) : (away.text ?? '')}`}</Hint>
        )}
        {shown.map((item) => itemView(side, item))}
        <PairPages
          {...{ side, label, page, disabled, locale }}
          count={items.length}
          onChange={(to) => setPages({ ...pages, [side]: to })}
        />
      </View>
    );
  }

  return (
    <>
      {!full && (
        <Hint aria-live="polite">{`${copy.matched} ${matchedPairs.length}/${left.length}`}</Hint>
      )}
      <View style={sideBySide ? styles.beside : styles.stacked}>
        {group('left', left, clips ? copy.audioOptions : copy.words)}
        {group('right', right, clips ? copy.textOptions : copy.meanings)}
      </View>
      {full && (
        <QuestionAction actionKey={`${question.id}:pairs`}>
          <ACard style={layout.panel}>
            <AText center color={muted}>
              点击左右两侧卡片完成全部配对
            </AText>
          </ACard>
        </QuestionAction>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  beside: { flexDirection: 'row', gap: 12 },
  stacked: { gap: 28 },
  group: { gap: 10 },
});

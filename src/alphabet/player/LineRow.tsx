/*
 * Joins one line of the lesson to its card: it turns the record into card props, the card's
 * presses into actions that carry the line, and the mounted view into an entry of the shared map.
 * The anchor around the card ties the line to its section for reading progress. The favourite
 * control is either the default star or whatever renderFavorite returns.
 */
import Star from 'lucide-react-native/icons/star';
import { memo, type ReactNode } from 'react';
import { StyleSheet, type View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { ProgressAnchor } from '../../courses/progress/ProgressAnchor';
import { AppPressable } from '../../ui';
import { DialogueSentenceCard } from './DialogueSentenceCard';
import { DIALOGUE_ACTIONS, type DialogueAction, type OnDialogueAction } from './dialogueActions';
import type { DialogueLineItem } from './dialogueRecords';
import { type LineState, playerCopy } from './playerCopy';

interface Props {
  readonly line: DialogueLineItem;
  readonly index: number;
  readonly sectionId: string | undefined;
  readonly sectionStart: boolean;
  /** The views of all lines by id, for whoever follows the run. */
  readonly views: Map<string, View>;
  readonly state: LineState;
  readonly saved: boolean;
  readonly language: LanguageCode;
  readonly conversation: boolean;
  readonly showTranslation: boolean;
  readonly reducedMotion: boolean;
  /**
   * Compared by identity in the memo, as onAction is, so a function created anew on each render of
   * the parent would make every row draw again.
   */
  readonly renderFavorite: ((line: DialogueLineItem) => ReactNode) | undefined;
  readonly onAction: OnDialogueAction | undefined;
}

/** Memoised: the player reports its position five times a second, which is nothing to a line. */
export const LineRow = memo(function LineRow(props: Props) {
  // What remains in card is index, state, language, conversation, showTranslation and
  // reducedMotion, and it is spread onto the sentence card. A prop added to this row goes there
  // too unless it is taken out here.
  const { line, sectionId, sectionStart, views, saved, renderFavorite, onAction, ...card } = props;
  const { pick } = textsFor(card.language);
  const { primary, onSurfaceVariant } = useScenarioDialogueColors();
  // Returns a handler for the given action name, so nothing is reported until the press. The line
  // travels as item and values stays empty.
  const report = (name: DialogueAction['name']) => () =>
    onAction?.({ name, values: [], item: line });

  // The test is on the function and not on its result, so a renderFavorite that returns null
  // leaves the card without a star.
  const favorite = renderFavorite ? (
    renderFavorite(line)
  ) : (
    <AppPressable
      role="button"
      aria-selected={saved}
      accessibilityLabel={`${pick(saved ? playerCopy.unsave : playerCopy.save)} ${line.lao}`}
      onPress={report(DIALOGUE_ACTIONS.favorite)}
      style={styles.star}
    >
      <Star size={24} color={saved ? primary : onSurfaceVariant} fill={saved ? primary : 'none'} />
    </AppPressable>
  );

  return (
    <ProgressAnchor
      itemId={line.id}
      sectionId={sectionId}
      sectionStart={sectionStart}
      ref={(view) => {
        // Keeps the map in step with what is mounted: React calls the ref with the view on mount
        // and with null on removal. The map is changed in place, which causes no render. Ids must
        // be unique, or one line would replace or remove the entry of another.
        if (view) views.set(line.id, view);
        else views.delete(line.id);
      }}
    >
      <DialogueSentenceCard
        {...card}
        id={line.id}
        role={line.roleLabel ?? pick(playerCopy.speaker)}
        roleMarker={line.roleMarker}
        right={line.right}
        original={line.lao}
        translation={line.chinese}
        phonetic={line.phonetic}
        onPlay={report(DIALOGUE_ACTIONS.play)}
        onKnowledge={line.canDecompose ? report(DIALOGUE_ACTIONS.decompose) : undefined}
        favorite={favorite}
      />
    </ProgressAnchor>
  );
});

const styles = StyleSheet.create({
  star: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
});

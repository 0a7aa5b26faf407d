/*
 * Draws the choices above a lesson: tabs for dialogue and expressions, a notice where a lesson has
 * no dialogue, and chips for picking one of several dialogues. It keeps no state of its own. The
 * shape says what exists and what is shown, and a press only reports the choice to the parent,
 * whose next shape moves the selection.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { AppPressable, AppScrollView } from '../../ui';
import { DialogueText } from '../player/DialogueText';
import type { LessonMode, LessonShape } from './dialogueSources';
import { lessonCopy } from './lessonCopy';

interface Props {
  readonly shape: LessonShape;
  readonly dialogueIndex: number;
  readonly onMode: (mode: LessonMode) => void;
  readonly onDialogue: (index: number) => void;
}

/**
 * Memo compares the props by identity, so the parent has to pass the same shape and callbacks for
 * a redraw to be skipped.
 */
export const LessonTabs = memo(function LessonTabs(props: Props) {
  const { dialogues, noDialogue, hasExpressions, forced, expressionView } = props.shape;
  const { pick } = useText();
  const colors = useScenarioDialogueColors();
  const inkOf = (selected: boolean) => (selected ? colors.outline : colors.onSurface);

  function tab(mode: LessonMode, label: string) {
    // Follows the view that is really shown, not the last press: with expressionView false the
    // 'dialogue' tab is selected, as false equals false.
    const selected = expressionView === (mode === 'expressions');
    return (
      <AppPressable
        role="tab"
        aria-selected={selected}
        onPress={() => props.onMode(mode)}
        style={[
          styles.tab,
          { borderBottomColor: selected ? colors.primary : colors.outlineVariant },
        ]}
      >
        <DialogueText center bold={selected} color={inkOf(selected)}>
          {label}
        </DialogueText>
      </AppPressable>
    );
  }

  // A forced view has no tabs, and neither has a lesson without both dialogue and expressions. The
  // notice appears only on the first tab and only when there are expressions to turn to. A single
  // dialogue gets no chip, as there is nothing to choose.
  return (
    <View>
      {!forced && (!noDialogue || hasExpressions) && (
        <View role="tablist" style={styles.tabs}>
          {tab('dialogue', pick(noDialogue ? lessonCopy.sceneExpressions : lessonCopy.dialogue))}
          {tab('expressions', pick(lessonCopy.expressions))}
        </View>
      )}
      {noDialogue && hasExpressions && !expressionView && (
        <DialogueText variant="caption" colorVariant="secondary" style={styles.notice}>
          {pick(lessonCopy.noDialogue)}
        </DialogueText>
      )}
      {!expressionView && dialogues.length > 1 && (
        <AppScrollView horizontal contentContainerStyle={styles.chips}>
          {dialogues.map(({ id, title }, index) => {
            const selected = index === props.dialogueIndex;
            // Counted from one for the reader, so index 0 becomes number 1, while `onDialogue`
            // gets the index itself.
            const name = `${pick(lessonCopy.dialogue)} ${index + 1}`;
            return (
              <AppPressable
                key={id}
                role="button"
                aria-selected={selected}
                onPress={() => props.onDialogue(index)}
                style={[
                  styles.chip,
                  selected && { backgroundColor: colors.surfaceContainer },
                  { borderColor: selected ? colors.primary : colors.outlineVariant },
                ]}
              >
                <DialogueText color={inkOf(selected)}>
                  {title ? `${name} · ${title}` : name}
                </DialogueText>
              </AppPressable>
            );
          })}
        </AppScrollView>
      )}
    </View>
  );
});

/**
 * The 48 is a minimum, so a tab or chip can still grow with larger text.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row' },
  tab: {
    flex: 1,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 2,
  },
  notice: { paddingHorizontal: 16, paddingVertical: 8 },
  chips: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  chip: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 16,
  },
});

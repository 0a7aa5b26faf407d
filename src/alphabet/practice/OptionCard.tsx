/*
 * Draws one answer tile of a practice question and its reaction to a choice. OptionCard derives
 * colours, mark and lock from the picked id, from whether this letter is the answer, and from
 * whether the sound was heard. AnswerMotion adds the movement: a pulse for a right choice, a shake
 * for a wrong one. The tile keeps no answer of its own; a press reports the letter's id to the
 * parent, and the new props redraw it.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { BACKGROUND_ANIMATION, usePlaybackMotion } from '../../design/playback/playbackMotion';
import { ArgonReveal } from '../../games/kit/ArgonReveal';
import { Tile } from '../../games/kit/buttons';
import { layout, useCoursePalette } from '../../games/kit/look';
import { LaoText } from '../../ui';
import type { AlphabetLetter } from '../letters/letterRecords';
import { practiceGlyph } from '../round/questions';

interface MotionProps {
  readonly right: boolean;
  readonly wrong: boolean;
  readonly children: ReactNode;
}

function AnswerMotion({ right, wrong, children }: MotionProps) {
  const still = usePlaybackMotion();
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!right || still) return undefined;
    const pulse = Animated.sequence([
      Animated.timing(scale, { ...BACKGROUND_ANIMATION, toValue: 1.035, duration: 110 }),
      Animated.timing(scale, { ...BACKGROUND_ANIMATION, toValue: 1, duration: 140 }),
    ]);
    pulse.start();
    // A pulse cut short could leave the tile anywhere between 1 and 1.035, so the cleanup also
    // puts the scale back to 1.
    return () => {
      pulse.stop();
      scale.setValue(1);
    };
  }, [right, still, scale]);
  return (
    <ArgonReveal shake={wrong} style={layout.fill}>
      <Animated.View style={{ transform: [{ scale }] }}>{children}</Animated.View>
    </ArgonReveal>
  );
}

interface Props {
  readonly letter: AlphabetLetter;
  readonly isAnswer: boolean;
  readonly picked: string | null;
  readonly heard: boolean;
  readonly onChoose: (id: string) => void;
}

export function OptionCard({ letter, isAnswer, picked, heard, onChoose }: Props) {
  const palette = useCoursePalette();
  const glyph = practiceGlyph(letter.unicodeChar);
  const answered = picked !== null;
  const selected = picked === letter.id;
  // The answer is marked after any pick, but a wrong mark goes only to the tile that was chosen.
  // With answer A and pick B among A to D, A takes the success colours, B the error colours, and C
  // and D fade to 0.45.
  const right = answered && isAnswer;
  const wrong = selected && !isAnswer;
  // Governs the colours only. A press needs more: the sound heard and no answer given yet, so a
  // second choice cannot follow the first.
  const unlocked = heard || answered;
  let [fill, edge, ink]: [string, string, string] = unlocked
    ? [palette.surface, palette.outline, palette.ink]
    : [palette.disabled, palette.outline, palette.muted];
  if (right) [fill, edge, ink] = [palette.success, palette.onSuccess, palette.onSuccess];
  if (wrong) [fill, edge, ink] = [palette.error, palette.onError, palette.onError];
  const Mark = right ? Check : X;
  const opacity = answered && !right && !wrong ? 0.45 : 1;
  // Only a correct choice pulses; an answer that is merely revealed after a miss stays still.
  return (
    <AnswerMotion right={right && selected} wrong={wrong}>
      <Tile
        accessibilityLabel={glyph}
        aria-selected={selected}
        disabled={!heard || answered}
        interactionSound={false}
        testID={`alphabet-practice-option-${letter.id}`}
        onPress={() => onChoose(letter.id)}
        style={[styles.card, { backgroundColor: fill, borderColor: edge, opacity }]}
      >
        <LaoText variant="laoDisplay" center style={{ color: ink }}>
          {glyph}
        </LaoText>
        {(right || wrong) && (
          <View style={styles.mark}>
            <Mark size={18} strokeWidth={3} color={ink} />
          </View>
        )}
      </Tile>
    </AnswerMotion>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 96, borderRadius: 20 },
  mark: { position: 'absolute', top: 8, right: 8 },
});

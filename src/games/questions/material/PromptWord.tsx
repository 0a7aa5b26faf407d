/*
 * Shows the word a question asks about, with its reading and a speaker button that swells while
 * the clip plays. The audio controller supplies the playback state under the `prompt` key;
 * `PromptWord` reduces it to what the button should show, and `useSwell` turns the playing flag
 * into an animated scale.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { PLAYBACK_MOTION, usePlaybackMotion } from '../../../design/playback';
import { BACKGROUND_ANIMATION } from '../../../design/playback/playbackMotion';
import { isActiveState, isAvailable } from '../../audio/gamePlayer';
import { SpeakerButton } from '../../audio/SpeakerButton';
import { useGameAudioController } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard } from '../../kit/surfaces';
import { Pronunciation } from '../notes';
import { pronunciationOf } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';

function useSwell(playing: boolean): Animated.Value {
  const still = usePlaybackMotion();
  // The initialiser runs once, so the same animated value lives across renders and a new animation
  // starts from the current size.
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    // When `still` is set, the scale jumps to 1 and no animation starts, so there is nothing to
    // clean up.
    if (still) return scale.setValue(1);
    const motion = Animated.timing(scale, {
      ...BACKGROUND_ANIMATION,
      toValue: playing ? 1.05 : 1,
      duration: playing ? PLAYBACK_MOTION.pressIn : PLAYBACK_MOTION.pressOut,
    });
    motion.start();
    // Stops the running animation before the next one starts or the component goes away.
    return () => motion.stop();
  }, [playing, still, scale]);
  return scale;
}

export function PromptWord(
  props: Pick<QuestionViewProps, 'question' | 'showPhonetics' | 'disabled'>,
) {
  const { prompt, promptAudio } = props.question;
  const palette = useCoursePalette();
  const controller = useGameAudioController();
  const off = props.disabled || !isAvailable(promptAudio);
  const actual = controller.state('prompt', 1);
  // Shows active states alone; others, such as a failure, appear as idle. A disabled button
  // doesn't show playing either, so it won't swell while it can't be pressed.
  const state = isActiveState(actual) && !(off && actual === 'playing') ? actual : 'idle';
  const scale = useSwell(state === 'playing');
  // An empty reading is passed on as it is, which avoids showing a bare pair of slashes.
  const reading = pronunciationOf(props, prompt);
  return (
    <ACard style={[layout.row, styles.card]}>
      <View style={[layout.fill, styles.word]}>
        <View style={[styles.badge, { backgroundColor: palette.selected }]}>
          <AText size={10} color={palette.primary}>
            老挝语词汇
          </AText>
        </View>
        <AText size={30}>{prompt}</AText>
        <Pronunciation size={12}>{reading && `/${reading}/`}</Pronunciation>
      </View>
      <Animated.View style={{ transform: [{ scale }] }}>
        <SpeakerButton
          filled
          size={48}
          label="播放单词发音"
          state={state}
          disabled={off}
          onPress={() => void controller.play('prompt', promptAudio, 1)}
        />
      </Animated.View>
    </ACard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16 },
  word: { alignItems: 'flex-start', gap: 4 },
  badge: { borderRadius: 6, paddingHorizontal: 8, paddingVertical: 2 },
});

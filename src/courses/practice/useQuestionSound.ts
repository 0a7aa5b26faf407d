import { useEffect } from 'react';
import { useReadVisibility } from '../../core/query';
import { useLatest } from '../../core/state/useLatest';
import { isLinkExpired, playbackOf } from '../../learning/data/audioLink';
import { hasSound, type PlayProps, stateOf } from '../material/playProps';
import { type Attempt, type QuestionView, questionView } from './attempt';

/** The sound of the question on screen. An address that has run out is renewed before it plays. */
export function useQuestionSound(
  view: QuestionView,
  attempt: Attempt,
  play: PlayProps,
  key: string,
) {
  const visible = useLatest(useReadVisibility());
  const state = hasSound(view.sound) ? stateOf(play, key) : 'unavailable';
  const latest = useLatest(play);

  // What is still heard, or begins only now, would be taken for the next question's sound.
  useEffect(
    () => () => {
      if (latest.current.playingKey === key) latest.current.onRelease();
    },
    [key],
  );

  async function press(): Promise<void> {
    let { sound } = view;
    const hasExpired = () => {
      const link = playbackOf(sound.audio);
      return link !== null && isLinkExpired(link);
    };
    if (state !== 'playing' && hasExpired()) {
      await attempt.renewSounds();
      sound = questionView(attempt.getSnapshot())?.sound ?? sound;
      if (hasExpired() || !visible.current) return;
    }
    play.onPlay(sound, key);
  }

  return { state, press };
}

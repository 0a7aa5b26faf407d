// A discovery card and the chat that it opens stand on different screens, and slide as one: both
// follow the same `progress`. A token keeps a screen of an earlier transition from moving it.
import { Animated, Easing } from 'react-native';
import { createStore, type Observable } from '../../core/state/store';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';

export const DISCOVERY_CHAT_DURATION = 320;

interface Slide {
  readonly target: 0 | 1;
  readonly done: (() => void) | undefined;
}

export type DiscoveryChatTransition = ReturnType<typeof createChatTransition>;

export function createChatTransition(mayAnimate: () => boolean) {
  const progress = new Animated.Value(0);
  const source = createStore('');
  let count = 0;
  let current: string | null = null;
  /** The slide whose end is awaited. One that was replaced or dropped never calls its `done`. */
  let pending: Slide | null = null;

  function drop(): void {
    pending = null;
    progress.stopAnimation();
  }

  /** Takes a slide that is under way to its end at once. */
  function finish(): void {
    const slide = pending;
    if (!slide) return;
    drop();
    progress.setValue(slide.target);
    slide.done?.();
  }

  function reset(): void {
    drop();
    current = null;
    progress.setValue(0);
    source.set('');
  }

  return {
    /** 0: the card in place. 1: the chat in place. */
    progress,
    /** The source id of the card that the transition belongs to; empty without one. */
    source: source as Observable<string>,
    finish,
    reset,

    /** None while another transition runs. */
    prepare(sourceId: string): string | undefined {
      if (current !== null) return undefined;
      count += 1;
      const token = `${sourceId}:${count}`;
      current = token;
      progress.setValue(0);
      source.set(sourceId);
      return token;
    },

    isCurrent: (token: string): boolean => token === current,

    animate(token: string, target: 0 | 1, done?: () => void): void {
      if (token !== current) return;
      drop();
      const slide = { target, done };
      pending = slide;
      if (!mayAnimate()) {
        finish();
        return;
      }
      Animated.timing(progress, {
        ...BACKGROUND_ANIMATION,
        toValue: target,
        duration: DISCOVERY_CHAT_DURATION,
        easing: Easing.out(Easing.cubic),
      }).start(() => {
        // Also when a detached view has stopped it: the chat's held "back" must still go through.
        if (pending === slide) finish();
      });
    },

    clear(token: string): void {
      if (token === current) reset();
    },
  };
}

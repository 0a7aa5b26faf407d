import { createStore } from '../../core/state/store';
import type { StrokeCommand, StrokeEvent } from './detailStrokeHtml';

export interface StageState {
  /** The page's last word; the stage follows it, never the commands it sent. */
  readonly event: StrokeEvent;
  /** The page is visible in place of the printed character. */
  readonly shown: boolean;
  readonly slow: boolean;
  readonly stepsOpen: boolean;
  readonly retries: number;
  readonly received: boolean;
  readonly startedByUser: boolean;
}

const AT_REST = { event: { state: 'ready', stroke: 0 }, shown: false } as const;

export function stagePlayback({ received, event, startedByUser, shown }: StageState) {
  if (!received) return 'loading';
  if (event.state === 'error') return startedByUser ? 'error' : 'unavailable';
  return event.state === 'ready' && shown ? 'ended' : event.state;
}

/** The controls of one page text. */
export function createStrokeStage(send: (command: StrokeCommand) => void) {
  const { getSnapshot, subscribe, update } = createStore<StageState>({
    ...AT_REST,
    slow: false,
    stepsOpen: false,
    retries: 0,
    received: false,
    startedByUser: false,
  });

  return {
    getSnapshot,
    subscribe,
    take(event: StrokeEvent) {
      const { received, slow, shown } = getSnapshot();
      // A new page begins at normal speed and whole, whatever was asked while it was loading.
      update({ event, received: true, shown: received && shown });
      if (!received && slow && event.state !== 'error') send({ type: 'speed', slow });
    },
    play() {
      const { event, startedByUser, retries } = getSnapshot();
      if (event.state === 'error') {
        if (startedByUser) update({ ...AT_REST, received: false, retries: retries + 1 });
        return;
      }
      update({ startedByUser: true, shown: true });
      send({ type: ({ playing: 'pause', paused: 'resume', ready: 'play' } as const)[event.state] });
    },
    setSlow(slow: boolean) {
      // A page that is gone answers nothing: its failure, and with it the retry, must stay.
      update(getSnapshot().event.state === 'error' ? { slow, shown: false } : { ...AT_REST, slow });
      send({ type: 'speed', slow });
    },
    step(index: number) {
      update({ shown: true });
      send({ type: 'step', index });
    },
    toggleSteps: () => update({ stepsOpen: !getSnapshot().stepsOpen }),
  };
}

export type StrokeStage = ReturnType<typeof createStrokeStage>;

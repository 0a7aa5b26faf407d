import { createStore } from '../../core/state/store';
import type { HandwritingRecogniser } from '../../platform/recogniser/recogniserTypes';
import { HANDWRITING_START, HandwritingFlow, type HandwritingState } from './HandwritingFlow';
import type { InkStroke } from './ink';

interface HandwritingLookupState extends HandwritingState {
  readonly selected: string | null;
  /** A recognition of this very ink was asked for, and not dropped. */
  readonly requested: boolean;
  readonly drawing: boolean;
}

export const isBusy = ({ phase }: HandwritingState): boolean =>
  phase === 'checking' || phase === 'downloading' || phase === 'recognizing';

export const foundNothing = (state: HandwritingLookupState): boolean =>
  state.requested && !isBusy(state) && !state.issue && state.candidates.length === 0;

/** One visit of the handwriting screen: the flow, and what the person has chosen of its answer. */
export function createHandwritingLookup(native: HandwritingRecogniser) {
  const { getSnapshot, subscribe, update } = createStore<HandwritingLookupState>({
    ...HANDWRITING_START,
    selected: null,
    requested: false,
    drawing: false,
  });
  let flow: HandwritingFlow | undefined;

  function edited(): HandwritingFlow | undefined {
    update({ selected: null, requested: false });
    return flow;
  }

  /** Nothing can be done with the ink until a check of the model has answered. */
  function recheck(): void {
    if (getSnapshot().modelReady === null) void flow?.check();
  }

  return {
    getSnapshot,
    subscribe,
    activate() {
      flow = new HandwritingFlow(native, update);
      void flow.check();
    },
    dispose: () => flow?.dispose(),
    recheck,
    setDrawing(drawing: boolean) {
      update({ drawing });
      if (drawing) edited()?.beginStroke();
    },
    addStroke(stroke: InkStroke) {
      edited()?.addStroke(stroke);
      recheck();
    },
    undo: () => edited()?.undo(),
    clear: () => edited()?.clear(),
    download: () => void flow?.download(),
    recognize() {
      update({ selected: null, requested: true });
      void flow?.recognize();
    },
    select: (selected: string) => update({ selected }),
    /** The screen or the app was left. A dropped answer is not an empty one. */
    leave() {
      if (getSnapshot().phase === 'recognizing') update({ requested: false });
      flow?.invalidatePending();
    },
  };
}

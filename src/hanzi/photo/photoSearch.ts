/*
 * Holds the state of one visit: what the photo flow reports, plus the chosen symbol and the open
 * panel. `activate` makes a flow and starts the first pick, and `dispose` ends it. Each report
 * passes through `follow`, which also drops a choice that no longer fits the photo.
 */
import { createStore } from '../../core/state/store';
import type { PickerSource } from '../../platform/pictureTypes';
import type {
  PhotoRecogniser,
  PhotoRect,
  RecognizedSymbol,
} from '../../platform/recogniser/recogniserTypes';
import { NO_PHOTO, PhotoFlow, type PhotoFlowState, PhotoPermissionError } from './PhotoFlow';

interface PhotoSearchPorts {
  readonly native: PhotoRecogniser;
  requestAccess(kind: PickerSource): Promise<{ readonly granted: boolean }>;
  pick(kind: PickerSource): Promise<readonly { readonly uri: string }[] | null>;
  releaseSource(uri: string): Promise<void>;
}

export interface PhotoSearchState extends PhotoFlowState {
  readonly selected: RecognizedSymbol | null;
  readonly panel: 'help' | 'confirm' | null;
}

/**
 * Compares by value: equal text at equal bounds is the same symbol, even in a new object.
 */
const placeOf = ({ text, bounds }: RecognizedSymbol) =>
  [text, bounds?.x, bounds?.y, bounds?.width, bounds?.height].join();

export type PhotoSearch = ReturnType<typeof createPhotoSearch>;

/** One visit of the photo screen; it begins with a pick of `firstKind`, where photos can be read. */
export function createPhotoSearch(firstKind: PickerSource, ports: PhotoSearchPorts | null) {
  const { getSnapshot, subscribe, update } = createStore<PhotoSearchState>({
    ...NO_PHOTO,
    selected: null,
    panel: null,
  });
  // Null before `activate`, after `dispose`, and when there are no ports; photo actions then do
  // nothing.
  let flow: PhotoFlow | null = null;

  function follow(next: PhotoFlowState): void {
    const { image, crop } = getSnapshot();
    // Must look at the old state before the update. Another photo, another crop or a new reading
    // makes the selection and its panel stale, while a mere failure leaves them.
    const isOther = next.image !== image || next.crop !== crop || next.phase === 'recognizing';
    update(isOther ? { ...next, selected: null, panel: null } : next);
  }

  /** A new photo is read at once, whole. */
  async function select(kind: PickerSource): Promise<void> {
    const own = flow;
    if (!own || !ports) return;
    const before = own.state.image;
    await own.pick(async () => {
      const { granted } = await ports.requestAccess(kind);
      // The visit may have ended while permission was being asked; no picker should open then.
      if (flow !== own) return null;
      if (!granted) throw new PhotoPermissionError();
      return (await ports.pick(kind))?.[0]?.uri ?? null;
    });
    // A cancelled or failed pick leaves the image as it was, so the old photo is not read again.
    if (own.state.image !== before) await own.recognize();
  }

  /** Choosing the chosen symbol again lets go of it. */
  function choose(symbol: RecognizedSymbol): void {
    const { selected } = getSnapshot();
    update({ selected: selected && placeOf(selected) === placeOf(symbol) ? null : symbol });
  }

  return {
    getSnapshot,
    subscribe,
    activate() {
      flow = ports && new PhotoFlow(ports.native, follow, ports.releaseSource);
      void select(firstKind);
    },
    dispose() {
      flow?.dispose();
      flow = null;
    },
    select,
    choose,
    chooseCharacter(text: string) {
      // Prefers the first symbol with a known place, so the excerpt can show it; otherwise the
      // character is chosen without bounds.
      const placed = getSnapshot().result?.symbols.find((one) => one.text === text && one.bounds);
      choose(placed ?? { text, bounds: null });
    },
    setCrop: (crop: PhotoRect | null) => flow?.setCrop(crop),
    recognize: () => void flow?.recognize(),
    show: (panel: PhotoSearchState['panel']) => update({ panel }),
  };
}

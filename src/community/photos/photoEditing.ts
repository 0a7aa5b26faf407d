/*
 * Runs the editing of one photo as a store with methods around it. Quick changes to frame and
 * ratio go through a guard that ignores them during processing, while turning and cropping run one
 * at a time through an asynchronous step that makes a new file. Each such file is recorded as
 * owned until it is handed over, and disposing discards those that are left.
 */
import { createStore } from '../../core/state/store';
import type { manipulateImage } from '../../platform/imageManipulator';
import type { ImageAction } from '../../platform/pictureTypes';
import { cropGeometry, type Offset, type Size } from './cropGeometry';
import type { PhotoImage, PostPhotosPorts } from './postPhotos';

const CENTRE: Offset = { x: 0, y: 0 };
/**
 * One step is a twentieth of the shown picture's width or height.
 */
const NUDGES_ACROSS = 20;

export interface PhotoEditingState {
  readonly image: PhotoImage;
  readonly cropping: boolean;
  readonly ratio: number | null;
  readonly offset: Offset;
  readonly stage: Size;
  readonly processing: boolean;
  readonly failed: boolean;
}

export const geometryOf = ({ image, stage, ratio, offset }: PhotoEditingState) =>
  cropGeometry(image, stage, ratio, offset);

interface PhotoEditingPorts extends Pick<PostPhotosPorts, 'discardFile'> {
  readonly manipulate: typeof manipulateImage;
}

/** Turns and crops one photo. Of the files that it makes, only the one it hands over outlives it. */
export function createPhotoEditing(
  { uri, width, height }: PhotoImage,
  { manipulate, discardFile }: PhotoEditingPorts,
) {
  // Also what restore goes back to; the opening file is not owned here, so it is not discarded.
  const opening = { image: { uri, width, height }, cropping: false, ratio: null, offset: CENTRE };
  const store = createStore<PhotoEditingState>({
    ...opening,
    stage: { width: 1, height: 1 },
    processing: false,
    failed: false,
  });
  const state = store.getSnapshot;
  const ownFiles = new Set<string>();
  let alive = true;

  function change(next: Partial<PhotoEditingState>): void {
    if (!state().processing) store.update(next);
  }

  async function apply(action: ImageAction, use: (image: PhotoImage) => void): Promise<void> {
    // The flag is set before the first await, so a second call in the meantime finds it and does
    // nothing.
    if (state().processing) return;
    store.update({ processing: true, failed: false });
    try {
      const made = await manipulate(state().image.uri, [action], { format: 'jpeg', quality: 0.95 });
      // Disposal has already emptied the set by now, so a file that arrives late must be discarded
      // here.
      if (!alive) return discardFile(made.uri);
      ownFiles.add(made.uri);
      use({ uri: made.uri, width: made.width, height: made.height });
    } catch {
      store.update({ failed: true });
    } finally {
      store.update({ processing: false });
    }
  }

  // Stores the limited offset, so pushing past the edge builds up no distance to be undone later.
  const moveTo = (offset: Offset) => change({ offset: geometryOf({ ...state(), offset }).offset });

  return {
    getSnapshot: state,
    subscribe: store.subscribe,
    activate(): void {
      // Lets an instance that was disposed be used again.
      alive = true;
    },
    dispose(): void {
      alive = false;
      for (const file of ownFiles) discardFile(file);
      ownFiles.clear();
    },

    setStage: (stage: Size) => store.update({ stage }),
    toggleCrop: () => change({ cropping: !state().cropping }),
    chooseRatio: (ratio: number | null) => change({ ratio, offset: CENTRE }),
    restore: () => change(opening),
    moveTo,
    nudge(across: number, down: number): void {
      const { offset, shown } = geometryOf(state());
      moveTo({
        x: offset.x + (across * shown.width) / NUDGES_ACROSS,
        y: offset.y + (down * shown.height) / NUDGES_ACROSS,
      });
    },
    rotate: () => apply({ rotate: 90 }, (image) => store.update({ image, offset: CENTRE })),

    async finish(save: (image: PhotoImage) => void): Promise<void> {
      const handOver = (image: PhotoImage) => {
        // Must leave the set before saving, or disposal would delete the file just handed over.
        ownFiles.delete(image.uri);
        save(image);
      };
      // Only an open crop makes another file; otherwise the current image goes out as it is.
      if (state().cropping) await apply({ crop: geometryOf(state()).area }, handOver);
      else if (!state().processing) handOver(state().image);
    },
  };
}

export type PhotoEditing = ReturnType<typeof createPhotoEditing>;

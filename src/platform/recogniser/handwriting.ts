import { type InkModel, readModel } from './inkModel';
import { matchInk } from './matchInk';
import type { HandwritingRecogniser } from './recogniserTypes';

export interface ModelStore {
  /** The model as it ships with the app. */
  fetch(): Promise<Uint8Array>;
  keep(bytes: Uint8Array): Promise<void>;
  /** Null while none is kept. */
  kept(): Promise<Uint8Array | null>;
}

/** `size` tells a whole model from one that was cut short, or from an error page. */
export function createHandwriting(store: ModelStore, size: number): HandwritingRecogniser {
  let model: InkModel | null = null;

  async function keptModel(): Promise<InkModel | null> {
    if (model) return model;
    const bytes = await store.kept();
    if (bytes?.length === size) model = readModel(bytes);
    return model;
  }

  return {
    isHandwritingModelDownloadedAsync: async () => (await keptModel()) !== null,
    async downloadHandwritingModelAsync() {
      const bytes = await store.fetch();
      if (bytes.length !== size) throw new Error('The handwriting model did not arrive whole.');
      await store.keep(bytes);
    },
    async recognizeHandwritingAsync(ink) {
      const loaded = await keptModel();
      if (!loaded) throw new Error('The handwriting model is not on this phone.');
      const lines = ink.map((stroke) => stroke.map(({ x, y }) => [x, y] as const));
      return { candidates: await matchInk(loaded, lines) };
    },
  };
}

import { createLatest } from '../../core/async/latest';
import type { HandwritingRecogniser } from '../../platform/recogniser/recogniserTypes';
import { isHanzi } from '../letters/hanLetters';
import { copyStroke, INK_SIZE, type InkStroke, takesStroke } from './ink';

const MOST_CANDIDATES = 20;

export interface HandwritingState {
  readonly phase: 'checking' | 'needsModel' | 'downloading' | 'ready' | 'recognizing' | 'error';
  /** Null before the first check has answered. */
  readonly modelReady: boolean | null;
  readonly strokes: readonly InkStroke[];
  readonly candidates: readonly string[];
  readonly issue: 'check' | 'download' | 'limit' | 'recognize' | null;
}

export const HANDWRITING_START: HandwritingState = {
  phase: 'checking',
  modelReady: null,
  strokes: [],
  candidates: [],
  issue: null,
};

/** Holds the ink, and ties each answer of the recogniser to the ink that it was asked about. */
export class HandwritingFlow {
  private state = HANDWRITING_START;
  private disposed = false;
  private busy = false;
  private readonly ink = createLatest();

  constructor(
    private readonly native: HandwritingRecogniser,
    private readonly changed: (state: HandwritingState) => void,
  ) {}

  check(): Promise<void> {
    return this.ask('checking', 'check', async () => {
      const modelReady = await this.native.isHandwritingModelDownloadedAsync();
      return { modelReady, phase: modelReady ? 'ready' : 'needsModel' };
    });
  }

  async download(): Promise<void> {
    if (this.state.modelReady) return;
    await this.ask('downloading', 'download', async () => {
      await this.native.downloadHandwritingModelAsync();
      return (await this.native.isHandwritingModelDownloadedAsync())
        ? { modelReady: true, phase: 'ready' }
        : { phase: 'error', issue: 'download' };
    });
  }

  async recognize(): Promise<void> {
    const { modelReady, strokes } = this.state;
    if (!modelReady || strokes.length === 0) return;
    await this.ask('recognizing', 'recognize', async () => {
      let candidates: string[] = [];
      const applies = await this.ink.run(async () => {
        const ink = strokes.map(copyStroke);
        const answer = await this.native.recognizeHandwritingAsync(ink, INK_SIZE, INK_SIZE);
        candidates = [...new Set(answer.candidates.filter(isHanzi))].slice(0, MOST_CANDIDATES);
      });
      return { phase: 'ready', candidates: applies ? candidates : [] };
    });
  }

  addStroke(points: InkStroke): void {
    if (points.length === 0) return;
    const { strokes } = this.state;
    if (takesStroke(strokes, points)) this.edit([...strokes, copyStroke(points)]);
    else this.update({ issue: 'limit' });
  }

  undo(): void {
    this.edit(this.state.strokes.slice(0, -1));
  }

  clear(): void {
    this.edit([]);
  }

  beginStroke(): void {
    this.edit(this.state.strokes);
  }

  /** Drops the answer of a running recognition. */
  invalidatePending(): void {
    this.ink.cancel();
  }

  dispose(): void {
    this.disposed = true;
    this.ink.cancel();
  }

  private edit(strokes: readonly InkStroke[]): void {
    this.ink.cancel();
    this.update({ strokes, candidates: [], issue: null });
  }

  /** One call of the recogniser at a time; its failure becomes `issue`. */
  private async ask(
    phase: HandwritingState['phase'],
    issue: HandwritingState['issue'],
    call: () => Promise<Partial<HandwritingState>>,
  ): Promise<void> {
    if (this.busy || this.disposed) return;
    this.busy = true;
    this.update({ phase, candidates: [], issue: null });
    const outcome = await call().catch(() => ({ phase: 'error' as const, issue }));
    this.busy = false;
    this.update(outcome);
  }

  private update(change: Partial<HandwritingState>): void {
    if (this.disposed) return;
    this.state = { ...this.state, ...change };
    this.changed(this.state);
  }
}

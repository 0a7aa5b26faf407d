import { preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import type { ReadVisibilitySource } from '../../core/query/visibilitySources';
import { createListeners } from '../../core/state/store';
import { preparationAllowed } from './quietMoment';

/** How long nothing must have changed before a scene is drawn ahead. */
const REST_MS = 300;

interface SurfaceCalls<View> {
  /** The native number of a view, or null while it has none. */
  tagOf(view: View): number | null;
  /** Draws the view ahead; false when that was not possible. */
  prepare(tag: number): Promise<boolean>;
  release(tag: number): void;
}

/** Keeps the scene of a hidden tab drawn in a native surface for as long as the phone can afford it. */
export class PreparedSurface<View extends object> {
  private view: View | null = null;
  private tag: number | null = null;
  private size = '';
  private ready = false;
  private following = false;
  /** Goes up whenever a preparation still under way has become worthless. */
  private generation = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private readonly listeners = createListeners();

  constructor(
    private readonly native: SurfaceCalls<View>,
    private readonly visibility: ReadVisibilitySource,
    /** The readiness key of the tab, which may change with its section. */
    private readonly target: () => string,
  ) {}

  readonly subscribe = this.listeners.subscribe;

  readonly isReady = (): boolean => this.ready;

  readonly setView = (view: View | null): void => {
    if (view === this.view) return;
    this.view = view;
    this.size = '';
    this.release();
  };

  laidOut(width: number, height: number): void {
    const size = `${width}:${height}`;
    if (size !== this.size) {
      this.size = size;
      this.release();
    }
    this.attempt();
  }

  /** Begins to prepare and to watch for the right moments. Ends with the returned function. */
  follow(): () => void {
    let actions = preloadRuntime.foregroundActions();
    const stops = [
      this.visibility.subscribe(() => this.attempt()),
      networkState.subscribe(() => {
        if (!preparationAllowed(networkState.getSnapshot())) this.release();
        this.attempt();
      }),
      preloadRuntime.subscribe(() => {
        const now = preloadRuntime.foregroundActions();
        if (now === actions) return;
        actions = now;
        this.attempt();
      }),
    ];
    this.following = true;
    this.attempt();
    return () => {
      for (const stop of stops) stop();
      this.following = false;
      this.release();
    };
  }

  private isWanted(): boolean {
    return (
      this.following &&
      !this.ready &&
      !this.visibility.getSnapshot() &&
      preparationAllowed(networkState.getSnapshot()) &&
      preloadRuntime.foregroundActions() === 0
    );
  }

  private attempt(): void {
    clearTimeout(this.timer);
    const { view } = this;
    if (!view || !this.isWanted()) return;
    this.timer = setTimeout(() => {
      if (this.isWanted()) void this.prepare(view);
    }, REST_MS);
  }

  private async prepare(view: View): Promise<void> {
    const tag = this.native.tagOf(view);
    if (tag === null) return;
    const { generation } = this;
    this.tag = tag;
    const ready = await this.native.prepare(tag);
    if (generation !== this.generation) return;
    this.setReady(ready);
    const result = ready ? 'surface-ready' : 'surface-unavailable';
    preloadRuntime.record({ event: `${result}:${this.target()}` });
  }

  private release(): void {
    clearTimeout(this.timer);
    this.generation += 1;
    if (this.tag !== null) this.native.release(this.tag);
    this.tag = null;
    this.setReady(false);
  }

  private setReady(ready: boolean): void {
    if (ready === this.ready) return;
    this.ready = ready;
    this.listeners.notify();
  }
}

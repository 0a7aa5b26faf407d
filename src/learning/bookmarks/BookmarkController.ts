// One item's bookmark. The controller never trusts its own write: it reads the state back, and a
// write whose effect it could not see counts as uncertain until a read has settled it.
import { createListeners, createStore, type Listeners } from '../../core/state/store';
import type { learningApi } from '../data/learningApi';
import { type LearningScope, scoped } from '../data/learningScope';
import { serial } from '../data/serial';

interface BookmarkState {
  /** What the server last confirmed; null while unknown. */
  readonly value: boolean | null;
  /** What the person wants. */
  readonly desired: boolean | null;
  readonly busy: boolean;
  /** What became of the last write. */
  readonly error: unknown;
  /** Why the bookmark could not be read, until a read succeeds. Nobody pressed anything for it. */
  readonly readError: unknown;
}

type BookmarkClient = Pick<typeof learningApi, 'bookmarked' | 'setBookmark'>;

const UNKNOWN: BookmarkState = {
  value: null,
  desired: null,
  busy: false,
  error: null,
  readError: null,
};

/** The live controllers of each item, which tell each other of confirmed changes. */
const groups = new Map<string, Listeners<[value: boolean]>>();

function join(item: string, receiver: (value: boolean) => void): () => void {
  const group = groups.get(item) ?? createListeners<[value: boolean]>();
  groups.set(item, group);
  const stop = group.subscribe(receiver);
  return () => {
    stop();
    if (group.count() === 0) groups.delete(item);
  };
}

const notConfirmed = () =>
  Object.assign(new Error('Bookmark was not confirmed'), { code: 'LEARNING_PROGRESS_CONFLICT' });

export class BookmarkController {
  private readonly store = createStore(UNKNOWN);
  readonly getSnapshot = this.store.getSnapshot;
  readonly subscribe = this.store.subscribe;

  private readonly item: string;
  private stopped = false;
  private pending = false;
  private needsReconcile = false;
  private leave: (() => void) | null = null;

  constructor(
    private readonly scope: LearningScope,
    private readonly contentId: string,
    private readonly client: BookmarkClient,
    private readonly initial?: boolean,
  ) {
    this.item = `${scope.key}:${contentId}`;
    this.takeInitial();
  }

  get state(): BookmarkState {
    return this.getSnapshot();
  }

  /** A write was sent, and nobody has seen what became of it. */
  get uncertain(): boolean {
    return this.needsReconcile && this.state.error !== null;
  }

  activate(): void {
    this.stopped = false;
    this.takeInitial();
    this.leave ??= join(this.item, (value) => {
      if (!this.pending) this.confirm(value);
    });
  }

  dispose(): void {
    this.leave?.();
    this.leave = null;
    this.stopped = true;
    this.store.set(UNKNOWN);
  }

  readonly load = async (): Promise<void> => {
    if (!this.scope.canSend()) return;
    await this.exclusively(async () => {
      try {
        const value = await serial(this.item, this.read);
        // A wish that failed is still one: only its retry, or its coming true, ends it.
        const { error, desired } = this.state;
        if (error === null || value === desired) this.confirm(value);
        else this.publish({ value, readError: null });
      } catch (readError) {
        this.publish({ readError });
      }
    });
  };

  readonly toggle = async (): Promise<void> => {
    const { desired } = this.state;
    if (desired !== null) await this.setDesired(!desired);
  };

  readonly setDesired = async (desired: boolean): Promise<void> => {
    if (!this.scope.canSend()) return;
    this.publish({ desired, error: null });
    await this.exclusively(() => this.writeUntilAgreed());
  };

  readonly retry = async (): Promise<void> => {
    if (this.state.value === null) return this.load();
    this.publish({ error: null });
    await this.exclusively(() => this.writeUntilAgreed());
  };

  /** A wish that changes during a write is written in the next pass. */
  private async writeUntilAgreed(): Promise<void> {
    if (this.needsReconcile) this.publish({ value: await serial(this.item, this.read) });
    while (this.isCurrent()) {
      const { value: held, desired } = this.state;
      if (desired === null || desired === held) return;
      const { value, error } = await serial(this.item, () => this.writeAndReadBack(desired));
      this.publish({ value, error });
      if (error !== null) return;
      if (this.isCurrent()) groups.get(this.item)?.notify(value);
    }
  }

  private async writeAndReadBack(target: boolean) {
    this.needsReconcile = true;
    const [write] = await Promise.allSettled([
      scoped(this.scope, () => this.client.setBookmark(this.contentId, target)),
    ]);
    const value = await this.read();
    if (value === target) return { value, error: null };
    const error: unknown = write.status === 'rejected' ? write.reason : notConfirmed();
    return { value, error };
  }

  private readonly read = async (): Promise<boolean> => {
    const value = await scoped(this.scope, () => this.client.bookmarked(this.contentId));
    this.needsReconcile = false;
    return value;
  };

  private async exclusively(work: () => Promise<void>): Promise<void> {
    if (this.pending || !this.isCurrent()) return;
    this.pending = true;
    this.publish({ busy: true });
    try {
      await work();
    } catch (error) {
      this.publish({ error });
    } finally {
      this.pending = false;
      this.publish({ busy: false });
    }
  }

  private confirm(value: boolean): void {
    this.needsReconcile = false;
    this.publish({ value, desired: value, error: null, readError: null });
  }

  private takeInitial(): void {
    if (this.initial === undefined || this.state.value !== null) return;
    this.store.update({ value: this.initial, desired: this.initial });
  }

  private isCurrent(): boolean {
    return !this.stopped && this.scope.current();
  }

  private publish(change: Partial<BookmarkState>): void {
    if (this.isCurrent()) this.store.update(change);
  }
}

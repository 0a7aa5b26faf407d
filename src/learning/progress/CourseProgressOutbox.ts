// Positions and completions are stored first and sent later, oldest first, each under the key that
// it was queued with. So a dead network or a closed app neither loses a record nor counts it twice.
import { SerialQueue } from '../../core/async/SerialQueue';
import { isRefusal } from '../../core/errors/outcome';
import { logFailure } from '../../core/logging/logger';
import type { TextStore } from '../../platform/textStores';
import type { LessonCompletion, LessonPosition, OutboxItem } from './progressRecords';

/** Sends one record, and gives the server's answer to a completion. */
type OutboxWrite = (item: OutboxItem) => Promise<LessonCompletion | undefined>;

/**
 * A refused place that was accepted some day would take the learner back from a later one. The end of
 * a lesson is kept while its session has more to send: no completion is accepted without it.
 */
function isOvertaken(item: OutboxItem, later: readonly OutboxItem[]): boolean {
  if (item.kind !== 'position' || !item.refused) return false;
  const { courseId, sessionId, reachedEnd } = item.body;
  if (reachedEnd && later.some(({ body }) => body.sessionId === sessionId)) return false;
  return later.some(({ kind, body }) => kind === 'position' && body.courseId === courseId);
}

function withoutOvertaken(queue: readonly OutboxItem[]): readonly OutboxItem[] {
  const newestFirst: OutboxItem[] = [];
  for (const item of [...queue].reverse()) {
    if (!isOvertaken(item, newestFirst)) newestFirst.push(item);
  }
  return newestFirst.reverse();
}

export class CourseProgressOutbox {
  readonly key: string;
  /** Oldest first. */
  pending: readonly OutboxItem[] = [];
  /** The answers to completions sent in this run, by their keys. */
  readonly results = new Map<string, LessonCompletion>();
  /** Where each course was last read on this phone: what is queued, and what this run has sent. */
  readonly places = new Map<string, LessonPosition>();

  private loaded = false;
  private readonly changes = new SerialQueue();
  private flight: Promise<void> | null = null;

  constructor(
    owner: string,
    private readonly storage: Pick<TextStore, 'getItem' | 'setItem'>,
  ) {
    this.key = `course-progress:v1:${owner}`;
  }

  load(): Promise<void> {
    return this.changes.run(() => this.readOnce());
  }

  enqueue(item: OutboxItem): Promise<void> {
    return this.changes.run(async () => {
      // What an earlier run has left must not be written over.
      await this.readOnce();
      await this.store(this.appended(item));
      this.notePlace(item);
    });
  }

  /** A second flush waits for the running one, and shares its failure. */
  async flush(isCurrent: () => boolean, write: OutboxWrite): Promise<void> {
    while (this.flight) await this.flight;
    this.flight = this.sendAll(isCurrent, write).finally(() => {
      this.flight = null;
    });
    await this.flight;
  }

  private async sendAll(isCurrent: () => boolean, write: OutboxWrite): Promise<void> {
    await this.load();
    let refusal: unknown;
    for (const item of this.pending) {
      if (!isCurrent()) return;
      if (!this.pending.includes(item)) continue;
      let completion: LessonCompletion | undefined;
      try {
        completion = await write(item);
      } catch (failure) {
        // The server has judged this very record; the ones behind it need not wait.
        if (!isRefusal(failure)) throw failure;
        refusal ??= failure;
        await this.changes.run(() => this.noteRefusal(item)).catch(logFailure);
        continue;
      }
      if (!isCurrent()) return;
      await this.changes.run(async () => {
        await this.store(this.pending.filter(({ key }) => key !== item.key));
        if (item.kind === 'complete' && completion) this.results.set(item.key, completion);
      });
    }
    if (refusal) throw refusal;
  }

  /** A position takes the place of the session's last one, unless that may be on the wire. */
  private appended(item: OutboxItem): OutboxItem[] {
    const { pending } = this;
    const last = pending.at(-1);
    const replaces =
      item.kind === 'position' &&
      last?.kind === 'position' &&
      last.body.sessionId === item.body.sessionId &&
      last.body.courseId === item.body.courseId &&
      !(this.flight && pending.length === 1);
    if (!replaces) return [...pending, item];
    const reachedEnd = item.body.reachedEnd || last.body.reachedEnd;
    return [...pending.slice(0, -1), { ...item, body: { ...item.body, reachedEnd } }];
  }

  private async noteRefusal(item: OutboxItem): Promise<void> {
    if (item.kind !== 'position' || item.refused) return;
    const { courseId } = item.body;
    const isPlace = ({ kind, body }: OutboxItem) =>
      kind === 'position' && body.courseId === courseId;
    if (this.pending.findLast(isPlace) === item) this.places.delete(courseId);
    // Known from now on, even if it cannot be stored.
    this.pending = this.pending.map((one) => (one === item ? { ...item, refused: true } : one));
    await this.store(this.pending);
  }

  private notePlace(item: OutboxItem): void {
    if (item.kind !== 'position' || item.refused) return;
    const { courseId, sectionId, itemId } = item.body;
    this.places.set(courseId, { lessonId: item.lessonId, sectionId, itemId });
  }

  private async readOnce(): Promise<void> {
    if (this.loaded) return;
    const text = await this.storage.getItem(this.key);
    if (text) {
      const stored: unknown = JSON.parse(text);
      if (!Array.isArray(stored)) throw new Error('学习同步记录损坏');
      this.pending = stored;
      for (const item of this.pending) this.notePlace(item);
    }
    this.loaded = true;
  }

  private async store(queue: readonly OutboxItem[]): Promise<void> {
    const due = withoutOvertaken(queue);
    await this.storage.setItem(this.key, JSON.stringify(due));
    this.pending = due;
  }
}

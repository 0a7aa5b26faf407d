import { MAX_ANCHOR_ID_LENGTH, MAX_ANCHOR_OFFSET, MAX_ANCHORS } from './types';

/** Where lists stand: an item's id and an offset in pixels, by the hash of the list's query key. */
export class ListAnchors {
  private ids = new Map<string, string>();
  private offsets = new Map<string, number>();

  id(hash: string): string | undefined {
    return this.ids.get(hash);
  }

  offset(hash: string, id: string): number {
    return this.ids.get(hash) === id ? (this.offsets.get(hash) ?? 0) : 0;
  }

  /** Tells whether that changed anything. The anchors set last are kept. */
  set(hash: string, id: string, offset: number): boolean {
    if (id === '' || id.length > MAX_ANCHOR_ID_LENGTH) return false;
    const whole = Number.isFinite(offset) ? Math.round(offset) : 0;
    const held = Math.max(-MAX_ANCHOR_OFFSET, Math.min(MAX_ANCHOR_OFFSET, whole));
    if (this.ids.get(hash) === id && this.offset(hash, id) === held) return false;
    this.ids.delete(hash);
    this.ids.set(hash, id);
    this.offsets.set(hash, held);
    for (const oldest of [...this.ids.keys()].slice(0, -MAX_ANCHORS)) this.remove(oldest);
    return true;
  }

  remove(hash: string): boolean {
    this.offsets.delete(hash);
    return this.ids.delete(hash);
  }

  replace(ids: ReadonlyMap<string, string>, offsets: ReadonlyMap<string, number>): void {
    this.ids = new Map(ids);
    this.offsets = new Map(offsets);
  }

  /** As the snapshot stores them. */
  get record() {
    return {
      anchors: Object.fromEntries(this.ids),
      anchorOffsets: Object.fromEntries(this.offsets),
    };
  }
}

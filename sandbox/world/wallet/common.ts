import { Failure } from '../../answers';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export const stale = () =>
  new Failure('STALE_VERSION_CONFLICT', 'The price or the rules have changed.');

/** Records that belong to one account each, newest first. For anybody else they do not exist. */
export class Owned<Item extends { id: string }> {
  private readonly byOwner = new Map<string, Item[]>();

  of(owner: string): Item[] {
    return this.byOwner.get(owner) ?? [];
  }

  add(owner: string, item: Item): Item {
    this.byOwner.set(owner, [item, ...this.of(owner)]);
    return item;
  }

  find(owner: string, id: string): Item {
    const item = this.of(owner).find((each) => each.id === id);
    if (!item) throw new Failure('NOT_FOUND', 'No such record.');
    return item;
  }
}

/*
 * Holds pictures between the request for a slot and their use in an appeal. A slot is allocated
 * empty, filled by its owner, and then claimed once for the decision and appeal it was allocated
 * for, which turns it into evidence.
 */
import { randomUUID } from 'node:crypto';
import { Failure } from '../../answers';
import { checkedPicture, type UploadedPicture } from '../../media/uploads';
import type { Decision, Evidence } from './cases';

interface Slot {
  decision: Decision;
  /** Null for an image of the appeal that is yet to be filed. */
  appealId: string | null;
  picture: UploadedPicture | null;
  used: boolean;
}

export class Uploads {
  private readonly slots = new Map<string, Slot>();

  allocate(decision: Decision, appealId: string | null): string {
    const id = randomUUID();
    this.slots.set(id, { decision, appealId, picture: null, used: false });
    return id;
  }

  own(accountId: string, id: string): Slot {
    const slot = this.slots.get(id);
    // An unknown id gives undefined here, so it fails in the same way as another person's.
    if (slot?.decision.accountId !== accountId) throw new Failure('NOT_FOUND', 'No such upload.');
    return slot;
  }

  fill(accountId: string, id: string, base64: string, largest: number): void {
    const slot = this.own(accountId, id);
    const picture = checkedPicture(base64, largest);
    // Sending the same bytes again succeeds, so an upload can be repeated; different bytes are
    // refused.
    if (slot.picture && Buffer.compare(slot.picture.bytes, picture.bytes) !== 0) {
      throw new Failure('CONFLICT', 'The upload holds another picture.');
    }
    slot.picture = picture;
  }

  /** Takes all of them or none. */
  claim(decision: Decision, appealId: string | null, ids: readonly string[]): Evidence[] {
    const claimed = ids.map((id, index) => {
      const slot = this.own(decision.accountId, id);
      const { picture } = slot;
      // For ids a, a the second has first index 0 but place 1, so a repeated id is refused.
      const isFree = !slot.used && ids.indexOf(id) === index;
      if (!picture || !isFree || slot.decision !== decision || slot.appealId !== appealId) {
        throw new Failure('VALIDATION_ERROR', 'An image is empty, used, or for another case.');
      }
      return { slot, picture };
    });
    // Marking waits until all have passed, so that one bad image leaves the rest free.
    for (const { slot } of claimed) slot.used = true;
    return claimed.map(({ picture }) => ({ id: randomUUID(), content: () => picture }));
  }
}

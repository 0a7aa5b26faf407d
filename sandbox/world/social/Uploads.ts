/*
 * Keeps the pictures that accounts send in one list in memory, each as a record that passes
 * through three steps. `reserve` makes it without content, `fill` gives it a checked picture, and
 * `attach` marks it used, after which `fill` refuses it. The steps hand out the stored records
 * themselves, so a later step shows in a record that an earlier one returned.
 */
import { randomUUID } from 'node:crypto';
import type { UploadPurpose } from '../../../src/social/api/profileRecords';
import { Failure } from '../../answers';
import { checkedPicture, type UploadedPicture } from '../../media/uploads';

export interface Asset {
  id: string;
  uploadId: string;
  accountId: string;
  purpose: UploadPurpose;
  /** Its name for `imageUrls`. */
  picture: string;
  /**
   * Null from `reserve` until `fill`; `attach` refuses a record that still has none.
   */
  content: UploadedPicture | null;
  used: boolean;
}

export const UPLOADED_PREFIX = 'upload-';

/** Pictures that people send: a slot is reserved, filled, and attached once. */
export class Uploads {
  private readonly assets: Asset[] = [];

  reserve(accountId: string, purpose: UploadPurpose): Asset {
    const id = randomUUID();
    const asset = { id, uploadId: randomUUID(), accountId, purpose, picture: UPLOADED_PREFIX + id };
    this.assets.push({ ...asset, content: null, used: false });
    // The pushed object is a copy of `asset`, so the stored one is returned.
    return this.assets.at(-1) as Asset;
  }

  fill(accountId: string, uploadId: string, base64: string): Asset {
    const asset = this.assets.find((own) => own.uploadId === uploadId);
    // An unknown id leaves `asset` undefined, so it fails just like somebody else's upload.
    if (asset?.accountId !== accountId) throw new Failure('NOT_FOUND', 'No such upload.');
    if (asset.used) throw new Failure('CONFLICT', 'The picture is in use already.');
    asset.content = checkedPicture(base64);
    return asset;
  }

  /** Takes all of the assets or none: call it after every other check of a write. */
  attach(accountId: string, assetIds: readonly string[], purpose: UploadPurpose): Asset[] {
    const assets = assetIds.map((id, index) => {
      const asset = this.assets.find((own) => own.id === id && own.accountId === accountId);
      // A repeated id fails at its second place: for ['a', 'a'] `indexOf` gives 0 at index 1.
      const isFree = asset && !asset.used && assetIds.indexOf(id) === index;
      if (isFree && asset.content && asset.purpose === purpose) return asset;
      throw new Failure('VALIDATION_ERROR', 'This picture cannot be used here.');
    });
    // Marked only once the whole `map` has passed, so a throw above leaves every flag as it was.
    for (const asset of assets) asset.used = true;
    return assets;
  }

  contentOf(picture: string): UploadedPicture | null {
    return this.assets.find((asset) => asset.picture === picture)?.content ?? null;
  }
}

// What several recipes have in common.
import {
  publicSocialImageUrl,
  type SocialImageItem,
  socialImageQueryKey,
  socialImageUrl,
} from '../../../core/images/socialImages';
import { queryByKey } from '../../../core/query/queryByKey';
import {
  type Feature,
  featureAccessKey,
  readFeatureAccess,
} from '../../../navigation/features/readFeatureAccess';
import type { SocialPostMedia, SocialPostRecord } from '../../../social/api/postRecords';
import { socialApi } from '../../../social/api/socialApi';
import { socialKey } from '../../../social/queries/socialKeys';
import type { PreloadTask } from '../task/PreloadTask';
import { GRID_PICTURES, LISTED_PICTURE_HEIGHT } from './geometry';
import type { PreloadContext } from './PreloadContext';

/**
 * Everything that a task fetches after a feature check is held to the check's remaining time. If a
 * profile arrives 3 seconds after it, the profile stays warm for 12 seconds, not for the 60 of
 * `SOCIAL_WARM_MS`.
 */
const FEATURE_WARM_MS = 15_000;
export const SOCIAL_WARM_MS = 60_000;

/**
 * Reads the answer without acting on it, for recipes that only want it in the cache.
 */
export const readFeature = (task: PreloadTask, feature: Feature): Promise<boolean> =>
  task.query(
    featureAccessKey(feature),
    (signal) => readFeatureAccess(feature, signal),
    FEATURE_WARM_MS,
  );

/**
 * Ends the recipe by throwing when the feature is off, so callers need no check of their own.
 */
export async function requireFeature(task: PreloadTask, feature: Feature): Promise<void> {
  if (!(await readFeature(task, feature))) task.skip('feature-disabled');
}

/**
 * Asks the context anew at each call, so a recipe can repeat it after an await.
 */
export function requireLocation(task: PreloadTask, context: PreloadContext): void {
  if (!context.partnerLocationAllowed()) task.skip('location-unavailable');
}

/** The reads below the account's social key. */
export function socialSteps(task: PreloadTask, { account }: PreloadContext) {
  // The account leads every key, which keeps the entries of two accounts apart.
  const read = <Data>(tail: readonly unknown[], load: (signal: AbortSignal) => Promise<Data>) =>
    task.query(socialKey(account, ...tail), load, SOCIAL_WARM_MS);

  /** A view reads a picture's address as a query of its own, so that is prepared as well. */
  async function image(
    item: SocialImageItem | null | undefined,
    variant: 'feed' | 'avatar',
    version?: number,
  ): Promise<void> {
    // Without a path there is nothing to show, and neither a query nor a download is made.
    const path = socialImageUrl(item, variant);
    if (!path) return;
    const tail = socialImageQueryKey(path, version);
    // An inspection can derive a public address without its query being cached. If that query
    // holds an error, the shortcut is not taken and the read below decides.
    const isPlain =
      task.inspectOnly && !queryByKey(task.client, socialKey(account, ...tail))?.state.error;
    const known = isPlain ? publicSocialImageUrl(path) : undefined;
    // Only the address is awaited. The download itself is handed to the task and goes on in the
    // background.
    task.image(known ?? (await read(tail, (signal) => socialApi.image(path, signal))));
  }

  return {
    read,
    image,
    ownProfile: async () => (await read(['me'], socialApi.me)).profile,
    capabilities: () => read(['capabilities'], socialApi.capabilities),
    relationship: (id: string) =>
      read(['relationship', id], (signal) => socialApi.relationship(id, signal)),
    // One address after the other, in the order given, so the first pictures are also the first to
    // be queued.
    async pictures(media: readonly SocialPostMedia[]): Promise<void> {
      for (const picture of media) await image(picture, 'feed');
    },
  };
}

/**
 * Sorts a copy, because `sort` works in place and the post's own array must keep its order.
 */
export const orderedMedia = ({ media }: SocialPostRecord): SocialPostMedia[] =>
  [...(media ?? [])].sort((one, other) => one.position - other.position);

/** The pictures of a post that its card shows within a space. */
export function cardMedia(post: SocialPostRecord, space: number): SocialPostMedia[] {
  const isList = post.media_layout === 'list';
  // A picture that is partly visible counts as a whole one: a space of two and a half picture
  // heights gives 3.
  const count = isList ? Math.ceil(space / LISTED_PICTURE_HEIGHT) : GRID_PICTURES;
  return orderedMedia(post).slice(0, count);
}

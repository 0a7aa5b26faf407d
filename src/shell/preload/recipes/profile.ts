/*
 * Prepares the person's own profile: their pictures, account number and verification, then what
 * the server's capabilities allow. With `community` their posts follow, and with `follow` the
 * first pages of both relationship lists. The reads run one after the other, while the pictures
 * they lead to download alongside.
 */
import { accountApi } from '../../../account/reads/accountApi';
import { accountReadKey } from '../../../account/reads/accountReadKey';
import { primaryPhoto } from '../../../social/api/items';
import type { SocialPostRecord } from '../../../social/api/postRecords';
import type { SocialProfileRecord } from '../../../social/api/profileRecords';
import { socialApi } from '../../../social/api/socialApi';
import { trustApi } from '../../../social/api/trustApi';
import { nextSocialCursor, socialKey } from '../../../social/queries/socialKeys';
import type { PreloadTask } from '../task/PreloadTask';
import { firstScreenOf } from './fillFirstScreen';
import { communityCardHeight, contentHeight, gridTiles, profileActivitySpace } from './geometry';
import type { PreloadContext } from './PreloadContext';
import { cardMedia, orderedMedia, SOCIAL_WARM_MS, socialSteps } from './steps';

/**
 * A deleted post fills no tile, so it weighs nothing when the grid is measured.
 */
const tilesOf = (post: SocialPostRecord) => (post.deleted ? [] : orderedMedia(post));

/** The person's own posts, both as cards and as a grid of photos. */
async function prepareActivity(
  task: PreloadTask,
  context: PreloadContext,
  own: SocialProfileRecord | null | undefined,
): Promise<void> {
  const { viewport } = context;
  const social = socialSteps(task, context);
  const key = socialKey(context.account, 'my-posts');
  // The page read under the `profile-stat-posts` key is handed over as `beginning`, so the list
  // need not ask the server for its first page again.
  const list = {
    key,
    read: socialApi.myPosts,
    next: nextSocialCursor,
    warmMs: SOCIAL_WARM_MS,
    beginning: await social.read(['profile-stat-posts'], (signal) =>
      socialApi.myPosts(undefined, signal),
    ),
  };
  const anchor = context.anchor(key);
  // At least 1, so that a header taller than the screen never leaves a target of zero or less.
  const space = Math.max(1, anchor ? contentHeight(viewport) : profileActivitySpace(viewport, own));

  const cards = await firstScreenOf(task, list, {
    anchor,
    weightOf: (post) => communityCardHeight(post, viewport),
    target: space,
  });
  await social.pictures(cards.flatMap((post) => cardMedia(post, space)));

  // The grid is measured on the same list but by photos instead of height. Posts without pictures
  // add nothing to it, so it can need more posts than the cards did.
  const tiles = gridTiles(viewport, space);
  const tiled = await firstScreenOf(task, list, {
    anchor,
    weightOf: (post) => tilesOf(post).length,
    target: tiles,
  });
  // The last post may bring more photos than there is room for: with 9 tiles and posts of 4, 4 and
  // 4 photos, the 12 are cut to 9.
  await social.pictures(tiled.flatMap(tilesOf).slice(0, tiles));
}

export async function prepareProfile(task: PreloadTask, context: PreloadContext): Promise<void> {
  const social = socialSteps(task, context);
  const own = await social.ownProfile();
  await social.image(primaryPhoto(own), 'avatar');
  await social.image(own?.cover, 'feed');
  const numberKey = accountReadKey(context.account, context.generation, 'number');
  await task.query(numberKey, accountApi.read, SOCIAL_WARM_MS);
  await social.read(['verification'], trustApi.verification);

  const { community, follow } = await social.capabilities();
  // Only an explicit `true` opens either part; an absent capability counts as a no.
  if (community === true) await prepareActivity(task, context, own);
  if (follow !== true) return;
  for (const kind of ['following', 'followers'] as const) {
    await social.read([`profile-stat-${kind}`], (signal) =>
      socialApi.relationships(kind, undefined, signal),
    );
  }
}

/*
 * Prepares the community tab in the order its data depends on: feature switch, capabilities, own
 * profile, then enough posts to fill the screen, and last what each post shows. Posts are weighed
 * by estimated height, so a few tall cards can do where many short ones would be needed.
 */
import { avatarPhoto } from '../../../discovery/posts/postRules';
import { primaryPhoto } from '../../../social/api/items';
import { socialApi } from '../../../social/api/socialApi';
import { nextSocialCursor, socialKey } from '../../../social/queries/socialKeys';
import type { PreloadTask } from '../task/PreloadTask';
import { firstScreenOf } from './fillFirstScreen';
import { communityCardHeight, contentHeight } from './geometry';
import type { PreloadContext } from './PreloadContext';
import { cardMedia, requireFeature, SOCIAL_WARM_MS, socialSteps } from './steps';

/** The posts that the feed opens with. */
export async function prepareCommunity(task: PreloadTask, context: PreloadContext): Promise<void> {
  const social = socialSteps(task, context);
  await requireFeature(task, 'community');
  if ((await social.capabilities()).community !== true) task.skip('community-disabled');
  const own = await social.ownProfile();
  await social.image(primaryPhoto(own), 'avatar');

  const key = socialKey(context.account, 'feed');
  const space = contentHeight(context.viewport);
  const posts = await firstScreenOf(
    task,
    { key, read: socialApi.feed, next: nextSocialCursor, warmMs: SOCIAL_WARM_MS },
    {
      anchor: context.anchor(key),
      // On a 360 by 800 screen with 654 dp of content, two one-photo cards of 392 dp are enough.
      weightOf: (post) => communityCardHeight(post, context.viewport),
      target: space,
    },
  );
  for (const post of posts) {
    const { author } = post;
    // Without an own profile there is no telling one's own posts apart, so no relationship is
    // read.
    if (own && author && author.id !== own.id) await social.relationship(author.id);
    await social.image(avatarPhoto(author), 'avatar');
    // A deleted post still has its author's avatar prepared, but not its pictures.
    if (!post.deleted) await social.pictures(cardMedia(post, space));
  }
}

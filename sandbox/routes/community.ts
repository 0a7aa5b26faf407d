/*
 * Serves posts, comments and replies, and registers switches that moderate, delete or mass-produce
 * them. Handlers resolve the caller first and pass that account's id to world.community, which can
 * then answer for this viewer. Lists are chosen in full, cut to a page, and only then turned into
 * their wire form. The switches work on the same world.community, but without a viewer.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { SOCIAL_PATH } from '../../src/social/api/socialRequests';
import { bodyOf, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';
import { socialPage } from '../paging';
import { textOf } from '../requests';
import { MODERATIONS, newestFirst, oldestFirst, type Post } from '../world/community/post';

const POST = `${SOCIAL_PATH}/posts/:id`;
const COMMENT = `${SOCIAL_PATH}/comments/:id`;

const longText = textOf(2000).nullable();

/**
 * A post needs a text or at least one photo: null content with an empty media_ids is refused.
 * Details may be given for some of the photos only, but each must name an asset listed in
 * media_ids. The location name may not contain control characters.
 */
const newPost = z
  .strictObject({
    content: longText,
    visibility: z.enum(['public', 'followers']),
    media_ids: z.array(z.guid()).max(9),
    location_name: textOf(100)
      .regex(/^\P{Cc}*$/u)
      .exactOptional(),
    media_layout: z.literal('list').exactOptional(),
    media_details: z
      .array(z.strictObject({ asset_id: z.guid(), caption: longText, alt_text: longText }))
      .exactOptional(),
  })
  .refine((post) => post.content !== null || post.media_ids.length > 0, 'A text or a photo')
  .refine(
    ({ media_ids, media_details = [] }) =>
      media_details.every(({ asset_id }) => media_ids.includes(asset_id)),
    'Details of a photo that is not in the post',
  );

const newComment = z.strictObject({
  content: textOf(500),
  reply_to_comment_id: z.guid().optional(),
});

export function communityRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const viewerOf = (c: Context) => callerOf(backend, c).account.id;
  /** The caller, and the id in the path. */
  const asked = (c: Context) => [viewerOf(c), c.req.param('id') ?? ''] as const;

  // The common path of the three post lists, which differ only in what choose picks. The view is
  // built for the posts of the page alone, and for this viewer.
  function posts(c: Context, choose: (viewer: string) => Post[]): Response {
    const viewer = viewerOf(c);
    const page = socialPage(c, choose(viewer), newestFirst);
    return ok(c, { ...page, items: page.items.map((post) => world.community.view(viewer, post)) });
  }

  app.get(`${SOCIAL_PATH}/feed`, (c) => posts(c, (viewer) => world.community.feed(viewer)));
  app.get(`${SOCIAL_PATH}/me/posts`, (c) => posts(c, (viewer) => world.community.own(viewer)));
  // The path names a profile, not an account, so accountBehind translates it before the posts are
  // chosen.
  app.get(`${SOCIAL_PATH}/profiles/:id/posts`, (c) =>
    posts(c, (viewer) => world.community.shownBy(viewer, world.social.accountBehind(...asked(c)))),
  );
  app.get(POST, (c) => ok(c, world.community.view(viewerOf(c), world.community.post(...asked(c)))));

  app.post(`${SOCIAL_PATH}/posts`, async (c) => {
    const viewer = viewerOf(c);
    const post = world.community.publish(viewer, await bodyOf(c, newPost));
    return ok(c, world.community.view(viewer, post));
  });
  app.post(`${POST}/delete`, (c) => ok(c, world.community.delete(...asked(c))));
  // Like and unlike share one method, and the last argument is the state wanted afterwards.
  app.post(`${POST}/like`, (c) => ok(c, world.community.like(...asked(c), true)));
  app.post(`${POST}/like/delete`, (c) => ok(c, world.community.like(...asked(c), false)));

  // One handler serves both lists. The middle entry is the name of a method on comments, and the
  // orders differ: comments on a post come newest first, replies to a comment oldest first, as a
  // conversation reads.
  for (const [path, list, order] of [
    [`${POST}/comments`, 'onPost', newestFirst],
    [`${COMMENT}/replies`, 'repliesTo', oldestFirst],
  ] as const) {
    app.get(path, (c) => {
      const { comments } = world.community;
      const page = socialPage(c, comments[list](...asked(c)), order);
      return ok(c, { ...page, items: page.items.map((comment) => comments.view(comment)) });
    });
  }
  app.post(`${POST}/comments`, async (c) => {
    // The caller is resolved before the body is awaited, so an unknown caller is turned away
    // without the comment being read.
    const [viewer, postId] = asked(c);
    // Without reply_to_comment_id the value passed on is undefined, and the comment answers the
    // post itself.
    const { content, reply_to_comment_id } = await bodyOf(c, newComment);
    const { comments } = world.community;
    return ok(c, comments.view(comments.write(viewer, postId, content, reply_to_comment_id)));
  });
  app.post(`${COMMENT}/delete`, (c) => ok(c, world.community.comments.delete(...asked(c))));

  const id = z.guid();
  addSwitch(app, 'community/hold-next', z.strictObject({}), () => {
    world.community.holdsNext = true;
  });
  addSwitch(
    app,
    'community/moderate',
    z.strictObject({ id, status: z.enum(MODERATIONS) }),
    (body) => {
      // Sets the status directly on the entry. No viewer takes part, unlike in the routes above.
      world.community.entry(body.id).moderation = body.status;
    },
  );
  addSwitch(app, 'community/delete', z.strictObject({ id }), (body) => {
    // Marks the entry and leaves it in place, without going through the delete method that the
    // phone's route calls with a viewer.
    world.community.entry(body.id).deleted = true;
  });
  addSwitch(app, 'community/fill', z.strictObject({ posts: z.int().min(1).max(5000) }), (body) =>
    world.community.fill(body.posts),
  );
}

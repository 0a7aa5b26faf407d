/*
 * Serves what the caller may see of, and do to, a person named by profile id. `pairOf` turns the
 * request into two account ids, which the routes hand to `world.social`. After a follow or block
 * action the relationship is read again and sent back. The lists share one function that pages the
 * ties first and builds profile views just for that page.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import type { RelationshipKind } from '../../../src/social/api/profileRecords';
import { SOCIAL_PATH } from '../../../src/social/api/socialRequests';
import { checked, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { socialPage } from '../../paging';

const PROFILE = `${SOCIAL_PATH}/profiles/:id`;

/** Other people's profiles, and what is between them and the caller. */
export function otherPeopleRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;

  /** The caller and the person of the path, who must be there for the caller unless `orBlocked`. */
  function pairOf(c: Context, orBlocked = false): [viewer: string, other: string] {
    const { profiles, relationships } = world.social;
    const viewer = callerOf(backend, c).account.id;
    const profileId = c.req.param('id') ?? '';
    const other = profiles.byId(profileId)?.accountId;
    // Returns before `accountBehind`, whose check a blocked person need not pass. An unknown
    // profile has no `other` and goes on to that check.
    if (orBlocked && other && relationships.hasBlocked(viewer, other)) return [viewer, other];
    return [viewer, world.social.accountBehind(viewer, profileId)];
  }

  app.get(PROFILE, (c) => ok(c, world.social.view(...pairOf(c))));
  app.get(`${PROFILE}/relationship`, (c) =>
    ok(c, world.social.relationships.record(...pairOf(c, true))),
  );

  // Pairs a path with the method it calls on `relationships`; `follow/delete`, for example, runs
  // `unfollow`.
  for (const [path, action] of [
    ['follow', 'follow'],
    ['follow/delete', 'unfollow'],
    ['block', 'block'],
    ['block/delete', 'unblock'],
  ] as const) {
    app.post(`${PROFILE}/${path}`, (c) => {
      const [viewer, other] = pairOf(c, action === 'unblock');
      world.social.relationships[action](viewer, other);
      return ok(c, world.social.relationships.record(viewer, other));
    });
  }

  app.post(`${PROFILE}/greeting`, (c) => {
    const [viewer, other] = pairOf(c);
    world.social.relationships.greet(viewer, other);
    return ok(c, { peer_user_id: other });
  });

  function list(c: Context, kind: RelationshipKind): Response {
    const { social } = world;
    const viewer = callerOf(backend, c).account.id;
    // The two follow lists need the `follow` capability; blocks and matches do not.
    if (kind === 'following' || kind === 'followers') social.assertCapability('follow');
    const ties = social.relationships.list(viewer, kind);
    // Negating `at` puts later ties first in ascending order, and `accountId` gives ties of the
    // same moment a fixed order.
    const page = socialPage(c, ties, ({ at, accountId }) => [-at, accountId]);
    return ok(c, { ...page, items: page.items.map((tie) => social.view(viewer, tie.accountId)) });
  }

  app.get(`${SOCIAL_PATH}/blocks`, (c) => list(c, 'blocks'));
  // `blocks` is refused as a kind here because it has a path of its own, and a request without
  // `kind` fails the enum.
  app.get(`${SOCIAL_PATH}/relationships`, (c) =>
    list(c, checked(z.enum(['following', 'followers', 'matches']), c.req.query('kind'))),
  );
}

/*
 * Puts the social routes together and adds the switches that change social state directly:
 * capabilities, policy, and what a named person does. Each switch pairs a strict schema with a
 * handler that works on `world.social`. People are named by `who`, which `idOf` turns into an
 * account id. Switches that write to a profile read its current version first and pass it along,
 * because profile writes have to name one.
 */
import { z } from 'zod';
import { accountOf, type Backend, type Routes } from '../../backend';
import { addSwitch } from '../../control';
import { otherPeopleRoutes } from './otherPeople';
import { ownProfileRoutes } from './ownProfile';
import { verificationRoutes } from './verification';
import { position, whereaboutsRoutes } from './whereabouts';

/**
 * Such a key may be left out but may not be `undefined`. That matters for `Object.assign` below,
 * which would copy an `undefined` over the current value; `{ follow: false }` changes `follow` and
 * leaves the other capabilities alone.
 */
const flag = z.boolean().exactOptional();
const minimum = z.int().min(0).max(100).exactOptional();
/** The key of a sample person, or an account's id. */
const who = z.string();

/**
 * `action` selects the branch, and the branch decides which extra key is required: `whom` between
 * two people, `to` for a move.
 */
const act = z.discriminatedUnion('action', [
  z.strictObject({ who, action: z.enum(['follow', 'unfollow', 'block', 'unblock']), whom: who }),
  z.strictObject({ who, action: z.enum(['publish', 'pause', 'resume', 'close', 'reopen']) }),
  z.strictObject({ who, action: z.literal('move'), to: z.strictObject(position).nullable() }),
]);

export function socialRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const idOf = (named: string) => accountOf(backend, named).id;

  ownProfileRoutes(app, backend);
  otherPeopleRoutes(app, backend);
  whereaboutsRoutes(app, backend);
  verificationRoutes(app, backend);

  const capabilities = z.strictObject({ profile: flag, community: flag, follow: flag });
  addSwitch(app, 'social/capabilities', capabilities, (body) =>
    Object.assign(world.social.capabilities, body),
  );
  const policy = z.strictObject({ minimum_age: minimum, minimum_completeness: minimum });
  addSwitch(app, 'social/policy', policy, (body) => Object.assign(world.social.policy, body));
  addSwitch(app, 'social/greetings', z.strictObject({ available: z.boolean() }), (body) => {
    world.social.relationships.greetingPolicy = body.available;
  });
  addSwitch(app, 'social/restrict', z.strictObject({ who, restricted: z.boolean() }), (body) =>
    world.social.restrict(idOf(body.who), body.restricted),
  );
  // As if on another device: the phone is not told.
  const edit = z.strictObject({ who, display_name: z.string().exactOptional() });
  addSwitch(app, 'social/edit-elsewhere', edit, ({ who: named, ...fields }) => {
    const accountId = idOf(named);
    const { profiles } = world.social;
    profiles.patch({ accountId, version: profiles.of(accountId)?.version ?? 0 }, fields);
  });
  addSwitch(app, 'social/act', act, (body) => {
    const { profiles, relationships, locations } = world.social;
    const accountId = idOf(body.who);
    // The branch is chosen by which key is present, not by its value, so a move with `to: null`
    // still reaches `place`. What remains are the actions on the person's own profile.
    if ('whom' in body) relationships[body.action](accountId, idOf(body.whom));
    else if ('to' in body) locations.place(accountId, body.to);
    else profiles.move({ accountId, version: profiles.of(accountId)?.version ?? 0 }, body.action);
  });
}

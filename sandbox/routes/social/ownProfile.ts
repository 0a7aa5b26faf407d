/*
 * Serves the caller's profile, the capabilities and catalog that go with it, and the uploads
 * behind its pictures. Changes to an existing profile run through `write`, which separates the
 * version from the body, checks the rest and answers with the profile as it is afterwards. A
 * picture takes two calls, one to reserve an asset and one to fill it; cover and photo writes then
 * refer to the asset id. The account is that of the caller and is not read from the body.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { SOCIAL_PATH } from '../../../src/social/api/socialRequests';
import { bodyOf, checked, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { imageUrls } from '../../pictures/library';
import { INTERESTS, PROMPT_TEMPLATES } from '../../world/social/catalog';
import type { Edit } from '../../world/social/Profiles';
import { profileFields, textUpTo } from './profileBodies';

const action = z.enum(['publish', 'pause', 'resume', 'close', 'reopen']);
/**
 * Loose so that the other keys survive this first parse; `write` then holds them against a strict
 * schema.
 */
const versioned = z.looseObject({ expected_version: z.int() });

/** The caller's own profile, its writes, and the pictures that go into it. */
export function ownProfileRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const callerId = (c: Context) => callerOf(backend, c).account.id;
  // An account without a profile gets `null` and no error, as `view` is called only when there is
  // one. The caller is both the viewer and the person viewed.
  const me = (id: string) => ({
    profile: world.social.profiles.of(id) ? world.social.view(id, id) : null,
  });

  app.get(`${SOCIAL_PATH}/me`, (c) => ok(c, me(callerId(c))));

  app.get(`${SOCIAL_PATH}/capabilities`, (c) => {
    callerId(c);
    return ok(c, world.social.capabilities);
  });

  app.get(`${SOCIAL_PATH}/catalog`, (c) => {
    callerId(c);
    const { policy } = world.social;
    return ok(c, { interests: INTERESTS, prompt_templates: PROMPT_TEMPLATES, policy });
  });

  app.post(`${SOCIAL_PATH}/profiles`, async (c) => {
    const id = callerId(c);
    world.social.profiles.create(id, await bodyOf(c, z.strictObject(profileFields)));
    return ok(c, me(id));
  });

  /** A write that names the version it changes; `apply` also gets the `:id` of the path. */
  function write<Shape extends z.ZodRawShape>(
    path: string,
    shape: Shape,
    apply: (edit: Edit, body: z.infer<z.ZodObject<Shape, z.core.$strict>>, id: string) => unknown,
  ): void {
    app.post(`${SOCIAL_PATH}/me/${path}`, async (c) => {
      const accountId = callerId(c);
      // The body is checked in two passes. For `cover`, `{ expected_version: 4, asset_id: 'a' }`
      // splits into version 4 and `{ asset_id: 'a' }`, and a key that `shape` does not know is
      // refused.
      const { expected_version: version, ...rest } = await bodyOf(c, versioned);
      // The result of `apply` is not awaited, so it has to finish its change synchronously: the
      // next line already reads the profile for the answer.
      apply({ accountId, version }, checked(z.strictObject(shape), rest), c.req.param('id') ?? '');
      return ok(c, me(accountId));
    });
  }

  write('profile', profileFields, (edit, fields) => world.social.profiles.patch(edit, fields));
  // The path segment is the action, so `profile/pause` passes `pause`, and a word outside the enum
  // fails before `move` runs. With an empty shape the body may hold nothing but the version.
  write('profile/:id', {}, (edit, _, id) => world.social.profiles.move(edit, checked(action, id)));
  write('cover', { asset_id: z.string() }, (edit, { asset_id }) =>
    world.social.profiles.setCover(edit, asset_id),
  );
  write('photos', { asset_id: z.string() }, (edit, { asset_id }) =>
    world.social.profiles.addPhoto(edit, asset_id),
  );
  write('photos/order', { photo_ids: z.array(z.string()) }, (edit, { photo_ids }) =>
    world.social.profiles.orderPhotos(edit, photo_ids),
  );
  write('photos/:id/delete', {}, (edit, _, id) => world.social.profiles.deletePhoto(edit, id));
  // The answer is trimmed before its length is tested, so blanks alone are refused and surrounding
  // spaces do not count towards the 300.
  write(
    'prompts/:id',
    { answer: z.string().trim().min(1).pipe(textUpTo(300)), position: z.int().min(1).max(3) },
    (edit, { answer, position }, code) =>
      world.social.profiles.savePrompt(edit, code, answer, position),
  );
  write('prompts/:id/delete', {}, (edit, _, id) => world.social.profiles.deletePrompt(edit, id));

  app.post(`${SOCIAL_PATH}/uploads`, async (c) => {
    const id = callerId(c);
    const purposes = z.enum(['profile_photo', 'profile_cover', 'post_image']);
    const { purpose } = await bodyOf(c, z.strictObject({ purpose: purposes }));
    // `asset_id` is the id that cover and photo writes take; the fill call below answers with it
    // again.
    const asset = world.social.uploads.reserve(id, purpose);
    return ok(c, { upload_id: asset.uploadId, asset_id: asset.id });
  });

  app.post(`${SOCIAL_PATH}/uploads/:id`, async (c) => {
    const id = callerId(c);
    const body = await bodyOf(c, z.strictObject({ content_base64: z.string() }));
    const asset = world.social.uploads.fill(id, c.req.param('id'), body.content_base64);
    return ok(c, { asset_id: asset.id, image_urls: imageUrls(asset.picture) });
  });
}

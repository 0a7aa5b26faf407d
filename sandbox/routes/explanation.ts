/*
 * Serves two features under the learning API: explanations of words and translations of images. In
 * both, small helpers find the caller and then look up a job or result with the account id and the
 * id in the path, and the world object changes it. Stored objects are turned into their wire form
 * just before the answer. The switches at the end of each function set the same world state that
 * the routes read.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { bodyOf, checked, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addReading, addSwitch, CONTROL_PATH } from '../control';
import { sendBytes } from '../media/sendBytes';
import { uploadedBytes } from '../media/uploads';
import { camelPage, snakePage } from '../paging';
import { textOf } from '../requests';
import { explanationFate, LONGEST_INPUT } from '../world/explanation/Explanations';
import { imageFate } from '../world/explanation/ImageTranslations';
import { SAMPLE_NAMES, samplePhoto } from '../world/explanation/samplePhotos';

const BASE = '/api/v1/learning';
const WORDS = `${BASE}/word-explanations`;
const JOBS = `${BASE}/image-translation-jobs`;
const RESULTS = `${BASE}/image-translations`;

const language = z.enum(['zh', 'lo']);
const side = z.enum(['source', 'target']);
const nothing = z.strictObject({});
/**
 * Describes the image before its bytes arrive: declaring creates the job, and the image route then
 * uploads to it. The hash must be 64 hex digits in lower case.
 */
const declaration = z.strictObject({
  source_language: language,
  image_sha256: z.string().regex(/^[0-9a-f]{64}$/),
  byte_length: z.int().positive(),
  content_type: z.string(),
});

export function wordExplanationRoutes(app: Routes, backend: Backend): void {
  // A function rather than a constant, so each use reads the object that the world holds at that
  // moment.
  const words = () => backend.world.explanations;
  const caller = (c: Context) => callerOf(backend, c).account.id;
  // The fallback is there for the types: a plain Context does not know that the path has an id.
  const explanationOf = (c: Context) => words().get(caller(c), c.req.param('id') ?? '');
  const jobOf = (c: Context) => words().job(caller(c), c.req.param('id') ?? '');

  app.get(`${WORDS}/configuration`, (c) => {
    // The result is unused. The call puts this route through the same caller lookup as the others.
    caller(c);
    return ok(c, { available: words().available, maxInputCodepoints: LONGEST_INPUT });
  });
  app.post(WORDS, async (c) => {
    const accountId = caller(c);
    const body = await bodyOf(
      c,
      z.strictObject({ text: textOf(LONGEST_INPUT), sourceLanguage: language }),
    );
    return ok(c, words().jobOnWire(words().submit(accountId, body.text, body.sourceLanguage)));
  });
  // Must be registered before the route with jobs/:id, as Hono tries routes in order and would
  // otherwise take recent for an id.
  app.get(`${WORDS}/jobs/recent`, (c) =>
    ok(c, {
      items: words()
        .recent(caller(c))
        .map((job) => words().jobOnWire(job)),
    }),
  );
  app.get(`${WORDS}/jobs/:id`, (c) => ok(c, words().jobOnWire(jobOf(c))));
  app.post(`${WORDS}/jobs/:id/cancel`, (c) => ok(c, words().cancel(jobOf(c))));
  app.get(`${WORDS}/history`, (c) => {
    // The sort key negates the time, so later jobs have smaller keys: times 2000 and 1000 give
    // -2000 and -1000. The id separates jobs with equal times.
    const page = camelPage(c, words().history(caller(c)), ({ at, id }) => [-at, id]);
    return ok(c, { ...page, items: page.items.map((job) => words().onWire(job.explanation)) });
  });
  app.get(`${WORDS}/favorites`, (c) => {
    const all = words().favorites(caller(c), c.req.query('q'));
    // Higher bookmark numbers give smaller keys, as with the times of the history. An item without
    // a bookmark counts as 0.
    const page = camelPage(c, all, ({ bookmark }) => [-(bookmark?.number ?? 0)]);
    return ok(c, { ...page, items: page.items.map((item) => words().onWire(item)) });
  });
  app.post(`${WORDS}/favorites/:id/remove`, (c) => {
    // The id from the path goes straight to removeFavorite, without the explanationOf lookup that
    // adding a favorite uses.
    words().removeFavorite(caller(c), c.req.param('id'));
    return ok(c, { id: null, bookmarked: false });
  });
  // Has to stay below configuration, history and favorites, which it would otherwise match as ids.
  app.get(`${WORDS}/:id`, (c) => ok(c, words().onWire(explanationOf(c))));
  app.post(`${WORDS}/:id/favorite`, (c) =>
    ok(c, { id: words().favorite(explanationOf(c)), bookmarked: true }),
  );
  app.post(`${WORDS}/:id/report`, async (c) => {
    // Looked up before the body is read, so a report is filed only for an explanation that the
    // caller's lookup returns.
    const explanationId = explanationOf(c).id;
    const { detail } = await bodyOf(c, z.strictObject({ detail: textOf(1000) }));
    // Appends to the very list that the explanation/reports reading shows.
    words().reports.push({ explanationId, detail });
    return ok(c);
  });

  addSwitch(app, 'explanation/next-job', z.strictObject({ fate: explanationFate }), ({ fate }) => {
    words().next = fate;
  });
  addSwitch(app, 'explanation/release', nothing, () => words().release());
  addSwitch(app, 'explanation/available', z.strictObject({ available: z.boolean() }), (body) => {
    words().available = body.available;
  });
  addReading(app, 'explanation/reports', () => words().reports);
}

export function imageTranslationRoutes(app: Routes, backend: Backend): void {
  const images = () => backend.world.imageTranslations;
  const caller = (c: Context) => callerOf(backend, c).account.id;
  const jobOf = (c: Context) => images().job(caller(c), c.req.param('id') ?? '');
  const resultOf = (c: Context) => images().result(caller(c), c.req.param('id') ?? '');

  app.get(`${BASE}/image-translation-rules`, (c) => {
    caller(c);
    return ok(c, images().rules());
  });
  // The caller is found before the body is read, since arguments are evaluated from left to right.
  app.post(JOBS, async (c) =>
    ok(c, images().jobOnWire(images().declare(caller(c), await bodyOf(c, declaration)))),
  );
  app.get(JOBS, (c) => {
    const page = snakePage(c, images().jobsOf(caller(c)), ({ at, id }) => [-at, id]);
    return ok(c, { ...page, items: page.items.map((job) => images().jobOnWire(job)) });
  });
  app.get(`${JOBS}/:id`, (c) => ok(c, images().jobOnWire(jobOf(c))));
  app.post(`${JOBS}/:id/image`, async (c) => {
    const job = jobOf(c);
    const { base64 } = await bodyOf(c, z.strictObject({ base64: z.string() }));
    // The bytes come as base64 inside JSON and are decoded by uploadedBytes. The job is rendered
    // only afterwards, so the answer can show what the upload changed.
    images().upload(job, uploadedBytes(base64));
    return ok(c, images().jobOnWire(job));
  });
  app.post(`${JOBS}/:id/audio-retry`, async (c) => {
    const job = jobOf(c);
    images().retrySpeech(job, (await bodyOf(c, z.strictObject({ side }))).side);
    return ok(c, images().jobOnWire(job));
  });

  // Registered ahead of the route for a single result, so that history is not read as an id.
  app.get(`${RESULTS}/history`, (c) => {
    const page = snakePage(c, images().history(caller(c)), ({ at, id }) => [-at, id]);
    return ok(c, { ...page, items: page.items.map((job) => images().historyItem(job)) });
  });
  app.post(`${RESULTS}/history/clear`, (c) => {
    // Nothing is deleted here: each upload is only marked, with the same flag that the removal of
    // a single result sets.
    for (const { upload } of images().history(caller(c))) upload.removed = true;
    return ok(c);
  });
  app.get(`${RESULTS}/:id`, (c) => ok(c, images().recordOnWire(resultOf(c))));
  app.get(`${RESULTS}/:id/image`, (c) => ok(c, images().photo(resultOf(c))));
  app.post(`${RESULTS}/:id/remove`, (c) => {
    resultOf(c).upload.removed = true;
    return ok(c);
  });
  app.post(`${RESULTS}/:id/bookmarks`, async (c) => {
    const { regions } = resultOf(c).upload;
    const wish = await bodyOf(
      c,
      z.strictObject({ region_id: z.string(), side, bookmarked: z.boolean() }),
    );
    // The search covers only the regions of this result, so a region id from another image ends in
    // NOT_FOUND.
    const region = regions.find(({ id }) => id === wish.region_id);
    if (!region) throw new Failure('NOT_FOUND', 'No such region.');
    // The bookmark is kept by world.translations, not by the image translations, so changes to
    // favorites there affect this route too.
    return ok(c, backend.world.translations.setFavorite(region, wish.side, wish.bookmarked));
  });

  app.get(`${CONTROL_PATH}/photos/:file`, (c) => {
    // The ending is cut off before the check, and only a name listed in SAMPLE_NAMES reaches
    // samplePhoto. Without the ending the path works as well.
    const name = checked(z.enum(SAMPLE_NAMES), c.req.param('file').replace(/\.png$/, ''));
    return sendBytes(c, samplePhoto(name).png(), 'image/png');
  });
  // The whole body is the fate here, whereas the switch for explanations wraps it in a field.
  addSwitch(app, 'image-translation/next-job', imageFate, (fate) => {
    images().next = fate;
  });
  addSwitch(app, 'image-translation/release', nothing, () => images().release());
  addSwitch(
    app,
    'image-translation/off',
    z.strictObject({ reason: z.string().nullable() }),
    (body) => {
      // A null reason is accepted and stored like a text, so the same switch can set a reason and
      // take it back.
      images().off = body.reason;
    },
  );
}

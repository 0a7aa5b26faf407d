/*
 * Connects the translation endpoints to two stores: `translationJobs`, where work is submitted and
 * followed, and `translations`, which keeps history, bookmarks and playback. Handlers check the
 * input, find the caller's account id and leave the rest to the store; jobs pass through
 * `jobs.shown` before they go out. Free speech is answered from `VOICES` and `backend.media`
 * without a job. The switches at the end steer the jobs by setting the fate of the next one,
 * releasing, or changing the rules.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { jobIsActive } from '../../src/translation/jobs/jobRules';
import { bodyOf, checked, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';
import { camelPage } from '../paging';
import { nextJobSwitch } from '../world/translation/jobs';
import { VOICES } from '../world/translation/speech';

const BASE = '/api/v1/learning';
const JOBS = `${BASE}/translation-jobs`;
const TRANSLATIONS = `${BASE}/translations`;
const BOOKMARKS = `${BASE}/translation-bookmarks`;

const language = z.enum(['zh', 'lo']);
/**
 * A missing surface counts as `professional`, in bodies and queries alike. Clearing the history
 * with `{}` therefore clears that surface, while an unknown name is refused.
 */
const surface = z.enum(['professional', 'face_to_face', 'conversation']).default('professional');
const ofSurface = z.strictObject({ surface });
const submission = z.strictObject({
  text: z.string(),
  targetLanguage: language,
  rulesVersion: z.string(),
  surface,
});

/** Translation jobs, their histories, bookmarks and speech. */
export function translationRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;
  const caller = (c: Context) => callerOf(backend, c).account.id;

  app.get(`${BASE}/translation-rules`, (c) => {
    caller(c);
    return ok(c, { items: world.translationJobs.rules() });
  });

  app.post(JOBS, async (c) => {
    const jobs = world.translationJobs;
    // Arguments are evaluated from left to right, so the caller is settled before the body is
    // read.
    return ok(c, jobs.shown(jobs.submit(caller(c), await bodyOf(c, submission))));
  });

  app.get(JOBS, (c) => {
    const jobs = world.translationJobs;
    const all = jobs.list(caller(c), checked(surface, c.req.query('surface')));
    const shown = all.map((job) => jobs.shown(job));
    // Filtered after `shown`, since `jobIsActive` comes from the app and is applied to the shape
    // the app receives. A `scope` other than `active` gives the whole list.
    const wanted = c.req.query('scope') === 'active' ? shown.filter(jobIsActive) : shown;
    // Only the items go out here, whereas the history sends the other fields of its page as well.
    return ok(c, { items: camelPage(c, wanted).items });
  });

  app.get(`${JOBS}/:id`, (c) => {
    const jobs = world.translationJobs;
    return ok(c, jobs.shown(jobs.get(caller(c), c.req.param('id'))));
  });

  // Each path retries the speech of one side. The job is fetched with the caller's id before the
  // retry, and that same job is shown afterwards.
  for (const [path, side] of [
    ['audio-retry', 'target'],
    ['source-audio-retry', 'source'],
  ] as const) {
    app.post(`${JOBS}/:id/${path}`, (c) => {
      const jobs = world.translationJobs;
      const job = jobs.get(caller(c), c.req.param('id'));
      jobs.retrySpeech(job, side);
      return ok(c, jobs.shown(job));
    });
  }

  app.get(`${TRANSLATIONS}/history`, (c) => {
    const all = world.translations.history(caller(c), checked(surface, c.req.query('surface')));
    // Both parts of the key are negated, so later entries come first in ascending order and the
    // higher `number` leads among entries of the same moment.
    const page = camelPage(c, all, ({ at, number }) => [-at, -number]);
    return ok(c, {
      ...page,
      items: page.items.map((item) => world.translations.historyItem(item)),
    });
  });

  app.post(`${TRANSLATIONS}/history/clear`, async (c) =>
    ok(c, world.translations.clear(caller(c), (await bodyOf(c, ofSurface)).surface)),
  );

  app.post(`${TRANSLATIONS}/:id/remove`, async (c) => {
    const accountId = caller(c);
    const body = await bodyOf(c, ofSurface);
    return ok(c, world.translations.remove(accountId, c.req.param('id'), body.surface));
  });

  app.get(`${TRANSLATIONS}/:id/bookmarks`, (c) => {
    const { translations } = world;
    const record = translations.get(caller(c), c.req.param('id'));
    return ok(c, {
      source: translations.favorite(record, 'source'),
      target: translations.favorite(record, 'target'),
    });
  });

  app.post(`${TRANSLATIONS}/:id/bookmarks`, async (c) => {
    const record = world.translations.get(caller(c), c.req.param('id'));
    const wish = z.strictObject({ side: z.enum(['source', 'target']), bookmarked: z.boolean() });
    const { side, bookmarked } = await bodyOf(c, wish);
    return ok(c, world.translations.setFavorite(record, side, bookmarked));
  });

  app.get(BOOKMARKS, (c) => {
    const { translations } = world;
    const all = translations.bookmarksOf(caller(c), c.req.query('q'));
    const page = camelPage(c, all, ({ number }) => [-number]);
    return ok(c, { ...page, items: page.items.map((item) => translations.bookmarkItem(item)) });
  });

  app.post(BOOKMARKS, async (c) => {
    const accountId = caller(c);
    const { requestId } = await bodyOf(c, z.strictObject({ requestId: z.string() }));
    const record = world.translations.get(accountId, requestId);
    // No side is named: `null` stands where the route above passes `source` or `target`. This
    // route can only set a bookmark; removing one has its own path.
    return ok(c, world.translations.setFavorite(record, null, true));
  });

  app.post(`${BOOKMARKS}/:id/remove`, (c) =>
    ok(c, world.translations.removeBookmark(caller(c), c.req.param('id'))),
  );

  app.post(`${BASE}/speech/:id/playback`, (c) =>
    ok(c, world.translations.playback(caller(c), c.req.param('id'))),
  );

  app.get(`${BASE}/tts/voices`, (c) => {
    caller(c);
    // `voice` is held back. Clients choose a preset by its `key`, and the speech route below looks
    // the voice up again.
    return ok(c, { items: VOICES.map(({ voice: _, ...preset }) => preset) });
  });

  app.post(`${BASE}/tts`, async (c) => {
    caller(c);
    const wish = z.strictObject({ text: z.string().trim().min(1), presetKey: z.string() });
    const { text, presetKey } = await bodyOf(c, wish);
    const preset = VOICES.find(({ key }) => key === presetKey);
    if (!preset) throw new Failure('NOT_FOUND', 'No such voice.');
    // Counted in code points of the trimmed text, so an emoji that takes two units in `length`
    // counts as one here. The limit belongs to the preset, which is why the preset has to be found
    // first.
    if ([...text].length > preset.maxCharacters) {
      throw new Failure('INPUT_TOO_LONG', 'This voice reads less.', { status: 422 });
    }
    const { url } = backend.media.speech(text, preset.language, { voice: preset.voice });
    return ok(c, { audioUrl: url });
  });

  // Only stores the fate; no existing job is touched by the switch itself.
  addSwitch(app, 'translation/next-job', nextJobSwitch, (fate) => {
    world.translationJobs.next = fate;
  });
  addSwitch(app, 'translation/release', z.strictObject({}), () => world.translationJobs.release());
  addSwitch(
    app,
    'translation/rules',
    z.strictObject({ closed: z.array(language).optional(), raiseVersion: z.boolean().optional() }),
    ({ closed, raiseVersion }) => {
      const jobs = world.translationJobs;
      // A given list replaces the closed languages as a whole. With `zh` closed, `['lo']` leaves
      // only `lo` closed, `[]` leaves none, and without `closed` nothing changes. The version is
      // raised before `rules` is read, so the answer already reflects both changes.
      if (closed) jobs.closed.clear();
      for (const target of closed ?? []) jobs.closed.add(target);
      if (raiseVersion) jobs.raiseRulesVersion();
      return jobs.rules();
    },
  );
}

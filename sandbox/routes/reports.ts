/*
 * Lets an account file a report on social content and read its own reports back, as a page or one
 * at a time. The routes pass stored reports through `world.reports.view`, so filing and reading
 * show the same shape.
 */
import { z } from 'zod';
import { SOCIAL_PATH } from '../../src/social/api/socialRequests';
import { bodyOf, Failure, ok } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { snakePage } from '../paging';
import { textOf } from '../requests';

/**
 * Checks form alone: `subject_id` has to look like a GUID, and `description` may be left out, in
 * which case `null` is filed.
 */
const report = z.strictObject({
  subject_type: z.enum([
    'social_profile',
    'social_profile_photo',
    'social_profile_prompt',
    'social_post',
    'social_post_comment',
  ]),
  subject_id: z.guid(),
  reason_code: z.enum([
    'spam',
    'harassment',
    'hate',
    'sexual_content',
    'violence',
    'fraud',
    'impersonation',
    'illegal_content',
    'privacy',
    'underage',
    'other',
  ]),
  description: textOf(500).optional(),
});

export function reportRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;

  app.post(`${SOCIAL_PATH}/reports`, async (c) => {
    const reporter = callerOf(backend, c).account.id;
    const body = await bodyOf(c, report);
    const filed = world.reports.file(reporter, {
      type: body.subject_type,
      subjectId: body.subject_id,
      reason: body.reason_code,
      description: body.description ?? null,
    });
    return ok(c, world.reports.view(filed));
  });

  app.get('/api/v1/trust/reports', (c) => {
    const own = world.reports.of(callerOf(backend, c).account.id);
    // The key is the negated `turn`, so in ascending order turn 7 (-7) comes ahead of turn 3 (-3).
    const page = snakePage(c, own, ({ turn }) => [-turn]);
    return ok(c, { ...page, items: page.items.map((each) => world.reports.view(each)) });
  });

  app.get('/api/v1/trust/reports/:id', (c) => {
    const own = world.reports.of(callerOf(backend, c).account.id);
    // Searched among the caller's own reports, so the id of somebody else's report is answered
    // like an unknown one.
    const found = own.find(({ id }) => id === c.req.param('id'));
    if (!found) throw new Failure('NOT_FOUND', 'No such report.');
    return ok(c, world.reports.view(found));
  });
}

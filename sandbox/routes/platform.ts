/*
 * Reads the shared platform state and shapes it for a phone: a verdict on its build, the tab
 * configuration and the feature flags. The handlers only read that state and never assign to it.
 * `judge` combines the switched decision with the build that the phone reports.
 */
import { z } from 'zod';
import type { versionDecisionSchema } from '../../src/startup/version/versionDecision';
import { bodyOf, ok } from '../answers';
import type { Backend, Routes } from '../backend';
import type { VersionSwitch } from '../world/platform';

const PATH = '/api/v1/platform';

const installed = z.strictObject({
  client_platform: z.enum(['android', 'ios']),
  current_version: z.string().min(1).max(32),
  build_number: z.int().positive(),
});

const NOTES = '更快的启动，更清楚的发音。\nເປີດໄວຂຶ້ນ, ສຽງຊັດຂຶ້ນ.';

/**
 * Spread last into the verdict. `unavailable` is unsupported like `required`, but asks for no
 * update.
 */
const DECISIONS = {
  supported: { supported: true, update_policy: 'none' },
  recommended: { supported: true, update_policy: 'optional' },
  required: { supported: false, update_policy: 'required' },
  unavailable: { supported: false, update_policy: 'none' },
};

/** The judgement on an installed build that was switched on for everybody. */
function judge(
  { decision, notes = NOTES }: VersionSwitch,
  build: z.infer<typeof installed>,
): z.infer<typeof versionDecisionSchema> {
  // Build 41 under `recommended` gets latest build 42, version 9.0.0 and the notes; under
  // `supported` its own version and 41 come back, without notes.
  const newer = decision !== 'supported';
  return {
    client_platform: build.client_platform,
    current_version: build.current_version,
    current_build_number: build.build_number,
    update_required: decision === 'required',
    latest_version: newer ? '9.0.0' : build.current_version,
    latest_build_number: build.build_number + (newer ? 1 : 0),
    ...(newer ? { latest_release_notes: notes } : {}),
    ...DECISIONS[decision],
  };
}

/** What is set for all phones alike: supported versions, tabs, feature switches. */
export function platformRoutes(app: Routes, backend: Backend): void {
  const { platform } = backend.world;

  app.post(`${PATH}/app-version/check`, async (c) =>
    ok(c, judge(platform.version, await bodyOf(c, installed))),
  );

  app.get(`${PATH}/app-navigation`, (c) => {
    // A missing version counts as 0. Text that is no number becomes NaN, which equals nothing, so
    // the full configuration is sent.
    const known = Number(c.req.query('known_version') ?? 0);
    const version = platform.tabsVersionFor(known);
    if (version === known) return ok(c, { changed: false, schema_version: 2, version });
    // `version` comes after the spread, so it wins over one inside `tabs`.
    return ok(c, {
      changed: true,
      configuration: { schema_version: 2, ...platform.tabs, version },
    });
  });

  app.post(`${PATH}/features/resolve`, async (c) => {
    const shape = z.object({ keys: z.array(z.string()), client_platform: z.literal('android') });
    const { keys } = await bodyOf(c, shape);
    // A key that the platform does not know is answered as disabled, not refused.
    const features = keys.map((key) => ({ key, enabled: platform.features[key] ?? false }));
    return ok(c, { features });
  });

  app.get('/api/v1/chat/availability', (c) => ok(c, { enabled: platform.features.chat }));
}

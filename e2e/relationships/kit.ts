import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';

/** The id of a sample person's profile. */
export function profileIdOf(sandbox: Sandbox, who: string): string {
  const profile = sandbox.world.social.profiles.of(accountOf(sandbox, who).id);
  if (!profile) throw new Error(`${who} has no profile.`);
  return profile.id;
}

export const listOf = (page: Page) => page.getByTestId('social-relationships-scroll');

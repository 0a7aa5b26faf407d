import { QueryClient } from '@tanstack/react-query';
import { connectSandbox, TEST_TIME } from '../../../sandbox/testing';
import { silentPlayer } from '../speech/testing';
import { FavoriteMutation } from './FavoriteMutation';
import { membershipApi } from './membershipApi';
import { translationKeys } from './translationKeys';

export const JOBS_PATH = '/api/v1/learning/translation-jobs';

/** What each of the three screens is given, over a sandbox whose clock stands still. */
export async function translationGround() {
  const { sandbox, account } = connectSandbox({ at: TEST_TIME });
  const queries = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const sound = silentPlayer();
  async function readRules(): Promise<void> {
    const rules = await membershipApi.translationRules();
    queries.setQueryData(translationKeys.rules, rules);
    queries.setQueryData(translationKeys.accountRules(account.id), rules);
  }
  await readRules();
  return {
    sandbox,
    jobs: sandbox.world.translationJobs,
    sound,
    readRules,
    submits: () => sandbox.switches.callsOf(JOBS_PATH).filter(({ method }) => method === 'POST'),
    loseNextSubmit: () =>
      sandbox.switches.add({ path: JOBS_PATH, method: 'POST', times: 1, drop: 'after' }),
    ports: {
      queries,
      player: sound.player,
      favorites: new FavoriteMutation(account.id),
      subject: account.id,
      scope: {
        account: account.id,
        key: account.id,
        isCurrent: () => true,
        canSend: () => true,
        whenRestored: async () => {},
        whenSignedIn: async () => {},
      },
    },
  };
}

/** Lets requests to the sandbox run until the condition holds. */
export async function until(condition: () => unknown): Promise<void> {
  while (!condition()) await new Promise((done) => setImmediate(done));
}

import { z } from 'zod';
import { isUuid } from '../../core/ids/routeIds';
import { secureStorage } from '../../core/storage';
import { createJournal, type JournalStorage } from './journal';

export interface LifecycleCommandRecord {
  readonly path: string;
  readonly body: Readonly<Record<string, string | number | boolean>>;
  readonly key: string;
  readonly state: 'unknown' | 'succeeded';
}

const ID = '[0-9a-f-]{36}';
const COMMANDS = [
  `social/dates/lifecycle-notifications/${ID}/read`,
  `social/dates/${ID}/postponements(/${ID}/response)?`,
  `social/dates/${ID}/no-show/(report|waive)`,
  `trust/dates/cases/${ID}/defense`,
  `trust/dates/decisions/${ID}/appeal(/materials)?`,
];

const entry = z.object({
  path: z.string().regex(new RegExp(`^/api/v1/(${COMMANDS.join('|')})$`, 'i')),
  body: z.record(z.string(), z.union([z.string(), z.number(), z.boolean()])),
  key: z.string().refine(isUuid),
  state: z.enum(['unknown', 'succeeded']),
});

export function createLifecycleJournal(storage: JournalStorage) {
  const { amend, ...journal } = createJournal<LifecycleCommandRecord, LifecycleCommandRecord>(
    storage,
    {
      name: 'lifecycle',
      entry,
      opening(command) {
        const { data } = entry.safeParse(command);
        return data ? { ...data, state: 'unknown' } : null;
      },
      checksFirst: true,
      isSame: (a, b) =>
        a.key === b.key && a.path === b.path && JSON.stringify(a.body) === JSON.stringify(b.body),
      errors: {
        operation: 'Invalid lifecycle recovery record',
        needsRecovery: 'An original lifecycle operation needs recovery',
        changed: 'Recovery changed',
      },
    },
  );
  return {
    ...journal,
    succeed: (account: string, key: string) =>
      amend(account, key, (stored) => ({ ...stored, state: 'succeeded' })),
  };
}

export type LifecycleJournal = ReturnType<typeof createLifecycleJournal>;

export const lifecycleJournal = createLifecycleJournal(secureStorage);

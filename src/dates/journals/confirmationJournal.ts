import { z } from 'zod';
import { isUuid } from '../../core/ids/routeIds';
import { secureStorage } from '../../core/storage';
import { createJournal, JOURNAL_KEY_PATTERN, type JournalStorage } from './journal';

interface ConfirmationRecoveryRecord {
  readonly dateId: string;
  readonly attending: boolean;
  readonly key: string;
  readonly state: 'unknown' | 'succeeded';
}

type Decision = Omit<ConfirmationRecoveryRecord, 'state'>;

const entry = z.object({
  dateId: z.string().refine(isUuid),
  attending: z.boolean(),
  key: z.string().regex(JOURNAL_KEY_PATTERN),
  state: z.enum(['unknown', 'succeeded']),
});

export function createConfirmationJournal(storage: JournalStorage) {
  const { amend, ...journal } = createJournal<ConfirmationRecoveryRecord, Decision>(storage, {
    name: 'confirmation',
    entry,
    version: 1,
    opening: (decision) => entry.safeParse({ ...decision, state: 'unknown' }).data ?? null,
    checksFirst: false,
    isSame: (a, b) => a.key === b.key && a.dateId === b.dateId && a.attending === b.attending,
    errors: {
      operation: 'Invalid confirmation operation',
      needsRecovery: 'An original confirmation still needs recovery',
      changed: 'Confirmation recovery changed',
    },
  });
  return {
    ...journal,
    succeed: (account: string, key: string) =>
      amend(account, key, (stored) => ({ ...stored, state: 'succeeded' })),
  };
}

export type ConfirmationJournal = ReturnType<typeof createConfirmationJournal>;

export const confirmationJournal = createConfirmationJournal(secureStorage);

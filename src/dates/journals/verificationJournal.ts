import { z } from 'zod';
import { isUuid } from '../../core/ids/routeIds';
import { secureStorage } from '../../core/storage';
import { createJournal, JOURNAL_KEY_PATTERN, type JournalStorage } from './journal';

/** While this is off, a pending verification lives in memory only. */
export const verificationRecoveryEnabled = false;

interface VerificationRecoveryRecord {
  readonly dateId: string;
  readonly peerOtp: string;
  readonly key: string;
  /** The server's answer, once it is known. */
  readonly verified?: boolean | undefined;
}

type Verification = Omit<VerificationRecoveryRecord, 'verified'>;

const verification = z.object({
  dateId: z.string().refine(isUuid),
  peerOtp: z.string().regex(/^\d{6}$/),
  key: z.string().regex(JOURNAL_KEY_PATTERN),
});

export function createVerificationJournal(storage: JournalStorage) {
  const { amend, ...journal } = createJournal<VerificationRecoveryRecord, Verification>(storage, {
    name: 'verification',
    entry: verification.extend({ verified: z.boolean().optional() }),
    version: 1,
    opening: (operation) => verification.safeParse(operation).data ?? null,
    checksFirst: true,
    isSame: (a, b) => a.key === b.key && a.dateId === b.dateId && a.peerOtp === b.peerOtp,
    errors: {
      operation: 'Invalid verification operation',
      needsRecovery: 'An original verification still needs recovery',
      changed: 'Verification recovery changed',
    },
  });
  return {
    ...journal,
    settle: (account: string, key: string, verified: boolean) =>
      amend(account, key, (stored) =>
        stored.verified === !verified ? null : { ...stored, verified },
      ),
  };
}

export const verificationJournal = createVerificationJournal(secureStorage);

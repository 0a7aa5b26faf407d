import type { LearningProfile } from '../identity/schemas';

export interface SessionState {
  readonly status: 'bootstrapping' | 'anonymous' | 'authenticated' | 'retryable';
  readonly reason:
    | 'initial'
    | 'no_stored_credential'
    | 'restored'
    | 'restore_failed'
    /** The phone's secure store does not answer yet, and is asked again. */
    | 'credential_busy'
    | 'credential_unreadable'
    | 'signed_out'
    | 'unauthorized';
  readonly hasStoredCredential: boolean;
  /** The signed-in account's user id; set only while authenticated. */
  readonly subjectId: string | null;
  /** While retryable: who was signed in when the renewal failed, if anybody was in this run. */
  readonly interruptedSubjectId?: string | undefined;
  readonly secureStorageAvailable: boolean;
  readonly learningDirection?: LearningProfile | null;
}

export const INITIAL_SESSION_STATE: SessionState = {
  status: 'bootstrapping',
  reason: 'initial',
  hasStoredCredential: false,
  subjectId: null,
  secureStorageAvailable: false,
};

export const isAuthenticated = ({ status }: SessionState): boolean => status === 'authenticated';
export const isBootstrapping = ({ status }: SessionState): boolean => status === 'bootstrapping';

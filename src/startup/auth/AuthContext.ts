import { createContext, useContext } from 'react';
import type { SessionService } from '../session/SessionService';
import type { SessionState } from '../session/sessionState';

export interface AuthValue {
  readonly session: SessionState;
  readonly service: SessionService;
  readonly isBootstrapping: boolean;
  readonly isAuthenticated: boolean;
  readonly isSecureStorageAvailable: boolean;
  readonly refreshSession: () => Promise<void>;
  /** With `localFeedback` the caller hears of a failure and tells the person itself. */
  readonly signOut: (options?: { localFeedback?: boolean }) => Promise<void>;
}

export const AuthContext = createContext<AuthValue | null>(null);

export function useAuth(): AuthValue {
  const value = useContext(AuthContext);
  if (!value) throw new Error('useAuth must be used inside <AuthProvider>.');
  return value;
}

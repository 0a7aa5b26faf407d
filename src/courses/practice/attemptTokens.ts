import type { SecureStorage } from '../../core/storage/secureStorage';

export type TokenStore = Pick<SecureStorage, 'getItem' | 'setItem' | 'removeItem'>;

/** The one handle on an attempt. It outlives the attempt's completion and a sign-out. */
export const attemptTokenKey = (account: string | null, exerciseId: string): string =>
  `pivra.practice.${account ?? 'guest'}.${exerciseId}`;

/** Beside the token: the key of a start that the server has not answered. */
export const unansweredStartKey = (tokenKey: string): string => `${tokenKey}.start`;

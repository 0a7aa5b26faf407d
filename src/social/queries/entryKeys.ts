import { accountMap } from '../../startup/auth/accountMap';
import { OperationKeys } from '../api/OperationKeys';

const held = accountMap<OperationKeys>();

/** The keys of posts and comments. They outlast a screen, where the same text may be written again. */
export function entryKeys(scopeKey: string): OperationKeys {
  const keys = held.get(scopeKey) ?? new OperationKeys();
  held.set(scopeKey, keys);
  return keys;
}

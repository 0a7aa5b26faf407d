import { registerAccountCleanup } from '../../startup/auth/accountCleanup';

/** By the key of an `AccountScope`: what a screen leaves to its next visit. It goes with the account. */
export function accountMap<Value>(): Map<string, Value> {
  const entries = new Map<string, Value>();
  registerAccountCleanup(() => entries.clear());
  return entries;
}

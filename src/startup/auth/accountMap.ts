import { registerAccountCleanup } from './accountCleanup';

/**
 * The one home of what was typed and not sent, and of whatever else a screen leaves to its next visit:
 * by the key of an `AccountScope`, and by the place where a screen has several. It goes with the account.
 */
export function accountMap<Value>(): Map<string, Value> {
  const entries = new Map<string, Value>();
  registerAccountCleanup(() => entries.clear());
  return entries;
}

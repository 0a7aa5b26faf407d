// A read-through copy in the account's durable cache. Only the latest call for a key stores, and
// only the latest falls back to what is stored.
import { endsAccess } from '../../core/errors/appError';
import { isRecoverableReadError, markRetainedRead } from '../../core/network/readErrors';
import type { AccountCacheLease } from '../../startup/accountCache/AccountCache';
import { cachePresentation } from '../../startup/accountCache/cachePresentation';
import { activeDurableLease } from '../../startup/accountCache/durableAccount';
import { serial } from '../data/serial';

const latestCalls = new Map<string, symbol>();

/** The cache is a convenience: a read neither waits for it nor fails with it. */
const withoutCache = () => undefined;

/** Reads content; while the network or the server fails, gives the last copy, marked as retained. */
export async function readCachedContent<Value>(
  key: string,
  fetch: () => Promise<Value>,
  lease: AccountCacheLease | null = activeDurableLease(),
): Promise<Value> {
  const entry = `content:${key}`;
  const call = Symbol(entry);
  latestCalls.set(entry, call);
  const isCurrent = () => lease?.valid() === true && latestCalls.get(entry) === call;
  // In turn, so that a copy still on its way to the cache cannot outlive a later removal.
  const inTurn = <Result>(work: () => Promise<Result>) => serial(entry, work).catch(withoutCache);

  try {
    const value = await fetch();
    markRetainedRead(value);
    if (lease && isCurrent()) {
      const copy = cachePresentation(value);
      // An open lesson is read again every other second, and seldom another one.
      void inTurn(() => lease.write(entry, copy, { skipEqual: true }));
    }
    return value;
  } catch (failure) {
    if (!lease || !isCurrent()) throw failure;
    if (isRecoverableReadError(failure)) {
      const stored = await inTurn(() => lease.read(entry));
      if (stored?.status === 'ready' && isCurrent()) {
        markRetainedRead(stored.value, failure);
        return stored.value as Value;
      }
    } else if (endsAccess(failure)) {
      await inTurn(() => lease.remove(entry));
    }
    throw failure;
  } finally {
    if (latestCalls.get(entry) === call) latestCalls.delete(entry);
  }
}

import type { Context, Hono } from 'hono';
import { Failure } from './answers';
import type { Codes } from './codes';
import type { Session, Sessions } from './sessions';
import type { Switches } from './switches';
import type { Account } from './world/accounts';
import type { Ground, World } from './world/world';

export interface Backend extends Ground {
  world: World;
  sessions: Sessions;
  switches: Switches;
  codes: Codes;
  now: () => number;
}

export type Routes = Hono;

export interface Caller {
  account: Account;
  session: Session;
}

/** Who is calling. Throws what the backend answers without a good token or to a barred account. */
export function callerOf(backend: Backend, c: Context): Caller {
  const session = backend.sessions.verify(c.req.header('authorization'));
  const account = backend.world.accounts.byId(session.accountId);
  if (!account) throw new Failure('ACCOUNT_CLOSED', 'This account is gone.');
  assertActive(account);
  const device = account.devices.find((item) => item.installation_id === session.installationId);
  if (device) device.last_seen_at = new Date(backend.now()).toISOString();
  return { account, session };
}

/** An account, or the key of a sample person such as "manivanh" or "xiaoyu", or an account's id. */
export type Who = string | Account;

export function accountOf({ world }: Pick<Backend, 'world'>, who: Who): Account {
  if (typeof who !== 'string') return who;
  const account = world.accounts.byId(world.people.find(({ key }) => key === who)?.id ?? who);
  if (!account) throw new Failure('NOT_FOUND', `Nobody is called ${who}.`);
  return account;
}

export function assertActive(account: Account): void {
  if (account.status === 'disabled') throw new Failure('ACCOUNT_DISABLED', 'Account disabled.');
  if (account.status === 'closed') throw new Failure('ACCOUNT_CLOSED', 'Account closed.');
}

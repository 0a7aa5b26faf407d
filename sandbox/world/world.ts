import { Accounts } from './accounts';
import { createPeople, type Person } from './people';
import { Platform } from './platform';
import { Referrals } from './referrals';

/** Everything the backend knows, kept in memory. Each API family adds its own part. */
export interface World {
  people: Person[];
  accounts: Accounts;
  platform: Platform;
  referrals: Referrals;
}

export function createWorld(now: () => number): World {
  const people = createPeople();
  return {
    people,
    accounts: new Accounts(people, now()),
    platform: new Platform(now),
    referrals: new Referrals(people, now),
  };
}

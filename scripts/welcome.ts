import type { Sandbox } from '../sandbox/createSandbox';

/** The app's built-in tabs lack the community. It takes these over at its second start. */
export function showAllTabs({ world }: Sandbox): void {
  world.platform.setTabs({
    tabs: ['learning', 'translate', 'community', 'discover', 'chats', 'profile'],
    default_tab: 'learning',
  });
}

/** Whoever tries the app out sits at a desk, not at the venue. */
export function checkInFromAnywhere({ world }: Sandbox): void {
  world.dates.checksDistance = false;
}

/** Says so when another program has the port, and the links that people know lead there. */
export function tellOtherPort(wanted: number, url: string): void {
  if (!url.endsWith(`:${wanted}`)) {
    console.log(`\nPort ${wanted} is in use, so this took another: ${url}`);
  }
}

function meetUpHints(api: string): string {
  return [
    'Meet-ups: check-in works from anywhere.',
    `  Skip to a confirmed one's start:  curl ${api}/__sandbox/dates/to-start -d '{}'`,
    `  Read the current codes:           curl ${api}/__sandbox/dates/codes`,
    `  Move the clock an hour:           curl ${api}/__sandbox/clock -d '{"advanceSeconds":3600}'`,
    '',
  ].join('\n');
}

export function welcome(address: string, sandbox: Sandbox, api = address): void {
  const accounts = sandbox.world.people
    .filter((person) => person.password)
    .map(
      (person) =>
        `  ${person.accountNumber}  ${person.password}   ${person.name}, learns ${person.learns === 'zh' ? 'Chinese' : 'Lao'}`,
    );
  console.log(
    `\nQuorvelin runs at ${address}\n\nSign in with one of these accounts:\n${accounts.join('\n')}\n\nTo chat between the two, open the same address in a private window and sign in there with the other.\n`,
  );
  console.log(meetUpHints(api));
}

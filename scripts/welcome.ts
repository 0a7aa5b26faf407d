import type { Sandbox } from '../sandbox/createSandbox';

/** The app's built-in tabs lack the community. It takes these over at its second start. */
export function showAllTabs({ world }: Sandbox): void {
  world.platform.setTabs({
    tabs: ['learning', 'translate', 'community', 'discover', 'chats', 'profile'],
    default_tab: 'learning',
  });
}

export function welcome(address: string, sandbox: Sandbox): void {
  const accounts = sandbox.world.people
    .filter((person) => person.password)
    .map(
      (person) =>
        `  ${person.accountNumber}  ${person.password}   ${person.name}, learns ${person.learns === 'zh' ? 'Chinese' : 'Lao'}`,
    );
  console.log(
    `\nQuorvelin runs at ${address}\n\nSign in with one of these accounts:\n${accounts.join('\n')}\n\nTo chat between the two, open the same address in a private window and sign in there with the other.\n`,
  );
}

import type { Sandbox } from '../sandbox/createSandbox';

export function welcome(address: string, sandbox: Sandbox): void {
  const accounts = sandbox.world.people
    .filter((person) => person.password)
    .map(
      (person) =>
        `  ${person.accountNumber}  ${person.password}   ${person.name}, learns ${person.learns === 'zh' ? 'Chinese' : 'Lao'}`,
    );
  console.log(
    `\nQuorvelin runs at ${address}\n\nSign in with one of these accounts:\n${accounts.join('\n')}\n`,
  );
}

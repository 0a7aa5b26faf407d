import { Failure } from '../answers';
import type { Proof, SocialCredential } from '../requests';
import type { Account } from './accounts';

/**
 * The name behind a credential that the browser's sign-in dialog made up, such as
 * `sandbox-google:manivanh`. Anything else was not issued by these stand-ins.
 */
export function identityName(given: SocialCredential): string {
  const prefix = `sandbox-${given.provider}:`;
  const name = given.credential.startsWith(prefix)
    ? given.credential.slice(prefix.length).trim()
    : '';
  if (!name) throw new Failure('INVALID_CREDENTIAL', 'The provider does not know this credential.');
  return name;
}

/** Refuses whoever cannot show that the account is theirs. */
export function assertOwner(account: Account, proof: Proof): void {
  const fits =
    proof.provider === 'password'
      ? account.password !== null && account.password === proof.current_password
      : account.identities[proof.provider] === identityName(proof);
  if (!fits) throw new Failure('INVALID_CREDENTIAL', 'This is not a way into the account.');
}

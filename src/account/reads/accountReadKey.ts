export type AccountReadKind = 'number' | 'credentials' | 'contacts' | 'login-methods';

/** What all records of an account's session lie below. */
export const accountReadsKey = (owner: string | null, generation: number) =>
  ['identity-account', owner, generation] as const;

/** A session restored at start-up has the generation 0, and so has what the phone kept of it. */
export const accountReadKey = (owner: string | null, generation: number, kind: AccountReadKind) =>
  [...accountReadsKey(owner, generation), kind] as const;

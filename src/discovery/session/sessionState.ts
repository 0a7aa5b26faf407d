export type DiscoveryStateKind = 'login' | 'error' | 'loading' | 'ineligible' | 'empty';

interface SessionFacts {
  readonly hasAccount: boolean;
  /** Of a read that has nothing to show. */
  readonly error: unknown;
  /** The own profile or the partner settings have not arrived. */
  readonly preparing: boolean;
  readonly mayDiscover: boolean;
  /** Somebody is there to be shown. */
  readonly hasPerson: boolean;
  /** A page that may bring somebody is still to come. */
  readonly expectsPage: boolean;
}

/** What stands in place of the people; null while they are shown. */
export function discoveryStateKind(facts: SessionFacts): DiscoveryStateKind | null {
  if (!facts.hasAccount) return 'login';
  if (facts.error) return 'error';
  if (facts.preparing) return 'loading';
  if (!facts.mayDiscover) return 'ineligible';
  if (facts.hasPerson) return null;
  return facts.expectsPage ? 'loading' : 'empty';
}

import { useState } from 'react';
import { FavoriteMutation } from './FavoriteMutation';

/** The calling screen's toggler; another account gets a new one, which knows nothing of the old. */
export function useFavoriteMutation(account: string | null): FavoriteMutation {
  const [kept, keep] = useState(() => new FavoriteMutation(account));
  if (kept.account === account) return kept;
  const fresh = new FavoriteMutation(account);
  keep(fresh);
  return fresh;
}

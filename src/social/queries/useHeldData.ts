import { useState } from 'react';
import { keepsContent } from './socialKeys';
import type { SocialQuery } from './useSocialQuery';

/**
 * The last data stays while it is read again after a reset, or a form would lose its input and the
 * refusal that caused the reset. For one account: key the caller by it.
 */
export function useHeldData<Data>({ data, error }: SocialQuery<Data>): Data | undefined {
  const [held, setHeld] = useState(data);
  const current = data ?? (keepsContent(error) ? held : undefined);
  if (current !== held) setHeld(current);
  return current;
}

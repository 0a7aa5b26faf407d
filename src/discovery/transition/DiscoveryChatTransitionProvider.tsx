import type { ReactNode } from 'react';

/** Lets a chat slide in over the discovery card that it was opened from. */
export function DiscoveryChatTransitionProvider({ children }: { readonly children?: ReactNode }) {
  return children;
}

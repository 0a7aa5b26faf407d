import { type ReactNode, useState } from 'react';

/** Follows how long a person stays in the translation part of the app. */
export interface AdvertisingVisitScope {
  selectTab(selected: boolean): void;
}

/** One scope for the life of the calling component. */
export function useCreateAdvertisingVisitScope(): AdvertisingVisitScope {
  const [scope] = useState<AdvertisingVisitScope>(() => ({ selectTab() {} }));
  return scope;
}

interface AdvertisingVisitProviderProps {
  readonly scope: AdvertisingVisitScope;
  readonly children?: ReactNode;
}

export function AdvertisingVisitProvider({ children }: AdvertisingVisitProviderProps) {
  return children;
}

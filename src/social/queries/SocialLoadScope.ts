import { createContext, use } from 'react';

export type LoadPriority = 'critical' | 'visible' | 'prefetch';

export interface SocialLoad {
  /** Off, the social reads below stop, and keep showing what they have. */
  readonly enabled: boolean;
  readonly priority: LoadPriority;
}

/** What an image view calls each priority. */
export const IMAGE_PRIORITY = { critical: 'high', visible: 'normal', prefetch: 'low' } as const;

export const SocialLoadScope = createContext<SocialLoad>({ enabled: true, priority: 'visible' });

export const useSocialLoadScope = (): SocialLoad => use(SocialLoadScope);

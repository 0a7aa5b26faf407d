import { hashKey, type QueryKey } from '@tanstack/react-query';
import { useEffect, useMemo, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { startupCache } from '../../startup/startupCacheInstance';
import { createScrollAnchor } from './scrollAnchor';

export interface EnabledSource {
  readonly isEnabled: () => boolean;
  readonly subscribe: (listener: () => void) => () => void;
}

/** Keeps a scroll view's place in the start-up cache. Only the first variant is restored. */
export function useScrollAnchor(
  key: QueryKey,
  variant: string,
  enabled: boolean | EnabledSource,
  topInset: number,
) {
  const scrollRef = useRef<ScrollView>(null);
  const scope = `${hashKey(key)}:${variant}`;
  const [restorable, setRestorable] = useState<string | null>(scope);
  if (restorable !== null && restorable !== scope) setRestorable(null);
  const latest = useLatest({ enabled, topInset });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the scope stands for the key's value.
  const anchor = useMemo(
    () => ({
      scrollRef,
      ...createScrollAnchor({
        pending: scope === restorable ? startupCache.anchor(key) : null,
        isEnabled() {
          const now = latest.current.enabled;
          return typeof now === 'boolean' ? now : now.isEnabled();
        },
        topInset: () => latest.current.topInset,
        storedOffset: (id) => startupCache.anchorOffset(key, id),
        store: (id, offset) => startupCache.setAnchor(key, id, offset),
        clear: () => startupCache.clearAnchor(key),
        scrollTo: (y) => scrollRef.current?.scrollTo({ y, animated: false }),
      }),
    }),
    [scope],
  );
  useEffect(() => {
    anchor.restore();
    return typeof enabled === 'boolean' ? undefined : enabled.subscribe(anchor.restore);
  }, [anchor, enabled]);
  return anchor;
}

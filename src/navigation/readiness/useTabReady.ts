import { useEffect } from 'react';
import { useReadVisibilitySource } from '../../core/query';
import { tabReadiness } from './tabReadiness';

/**
 * Tells whether the first screen of a tab can be used. Only a visible page is heard; what it said
 * last holds while it is hidden. With `enabled` false somebody else speaks for the tab.
 */
export function useTabReady(target: string, ready: boolean, enabled = true): void {
  const source = useReadVisibilitySource();
  useEffect(() => {
    function report(): void {
      if (enabled && source.getSnapshot()) tabReadiness.report(target, ready);
    }
    report();
    return source.subscribe(report);
  }, [target, ready, enabled, source]);
}

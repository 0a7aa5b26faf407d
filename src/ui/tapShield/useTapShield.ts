import { useLayoutEffect } from 'react';
import { tapShield } from './tapShield';

/**
 * For a page that changes in place: what `step` names has changed, so the second of two quick taps,
 * meant for the step before, presses nothing in the new one. On a slow line the step comes late, and
 * an impatient second tap with it.
 */
export function useTapShield(step: unknown): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new step raises the shield again.
  useLayoutEffect(() => tapShield.raiseOnAnswer(), [step]);
}

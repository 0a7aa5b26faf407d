// Apart from appState.ts, so that rules can ask this without loading React Native.

/** A phase that the phone has not told yet counts as in front. */
export const isInFront = (phase: string): boolean => phase !== 'background' && phase !== 'inactive';

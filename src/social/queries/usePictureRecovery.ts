import { useState } from 'react';
import { NetworkError } from '../../core/errors/appError';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useAutomaticReadRecovery } from '../../core/query';

/** A picture that is gone fails like one that was cut off, and must not be asked for again and again. */
const MOST_TRIES = 3;
const CUT_OFF = new NetworkError();

interface Failure {
  readonly uri: string;
  readonly isTriedAgain: boolean;
  /** Since the network last changed. */
  readonly tries: number;
  readonly revision: number;
}

export type PictureRecovery = ReturnType<typeof usePictureRecovery>;

/** Draws a picture that failed to load again after a while, and whenever the network changes. */
export function usePictureRecovery(uri: string | undefined) {
  const { revision } = useNetworkState();
  const [last, setLast] = useState<Failure | null>(null);
  const failure = last?.uri === uri ? last : null;
  const tries = failure?.revision === revision ? failure.tries : 0;

  function tryAgain(): void {
    // It may still be loading: a slow picture takes longer than the pause between two tries.
    if (!failure || failure.isTriedAgain) return;
    setLast({ ...failure, isTriedAgain: true, tries: tries + 1, revision });
  }
  useAutomaticReadRecovery(failure && CUT_OFF, tryAgain, tries < MOST_TRIES);

  return {
    hasFailed: failure !== null && !failure.isTriedAgain,
    onLoad: () => setLast(null),
    onError: () => {
      if (uri !== undefined) setLast({ uri, tries, revision, isTriedAgain: false });
    },
  };
}

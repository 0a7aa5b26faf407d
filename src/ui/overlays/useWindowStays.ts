import { useState, useSyncExternalStore } from 'react';
import { feedbackStore } from '../../design/feedback/feedbackStore';

/**
 * Whether an overlay's window has to be there: while it shows, and then for as long as the app is
 * merely away. A window that goes takes along what was typed or begun in it, and on the phone the
 * app is away as soon as the system asks for a permission.
 */
export function useWindowStays(shows: boolean, wanted: boolean): boolean {
  const { subscribe, isForeground } = feedbackStore;
  const inFront = useSyncExternalStore(subscribe, isForeground, isForeground);
  const [stayed, setStayed] = useState(shows);
  const stays = shows || (wanted && stayed && !inFront);
  if (stays !== stayed) setStayed(stays);
  return stays;
}

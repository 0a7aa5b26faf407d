import { type Ref, useInsertionEffect, useRef } from 'react';
import type { Modal } from 'react-native';

/**
 * In the browser a window pulls the focus back until it has faded out, also from a field that the
 * same tap has brought. So it is made inert first: before any field of that drawing is focused.
 */
export function useLeavingWindow(leaving: boolean): Ref<Modal> | undefined {
  const content = useRef<Modal>(null);
  useInsertionEffect(() => {
    const frame = content.current instanceof HTMLElement && content.current.parentElement;
    if (frame) frame.inert = leaving;
  }, [leaving]);
  return content;
}

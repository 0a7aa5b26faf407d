/*
 * Ties a LibraryBrowser to React: supplies its photo library, camera and select callback, then
 * tells it when it may work and when the app leaves or returns. A closing sheet deactivates it
 * even while active is still true.
 */
import { use, useEffect } from 'react';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { pickImages } from '../../platform/imagePicker';
import { photoLibrary } from '../../platform/photoLibrary';
import { SheetMotionContext } from '../../ui/overlays/sheetMotion';
import { LibraryBrowser, type LibraryPorts } from './LibraryBrowser';

async function takePhoto() {
  const shots = await pickImages('camera', { quality: 0.9 });
  return shots?.map(({ uri, width, height }) => ({ uri, width, height })) ?? null;
}

export function useLibraryBrowser(
  request: Omit<LibraryPorts, 'library' | 'takePhoto'>,
  active: boolean,
) {
  const select = useLatest(request.select);
  const [state, browser] = useController(
    () =>
      new LibraryBrowser({
        ...request,
        // Looks the callback up at call time, so picks reach the latest one.
        select: (picks) => select.current(picks),
        library: photoLibrary,
        takePhoto,
      }),
    [],
  );

  const closing = use(SheetMotionContext)?.closing ?? false;
  useEffect(() => browser.setActive(active && !closing), [browser, active, closing]);

  useEffect(() => {
    let inFront = currentAppState() === 'active';
    return onAppStateChange((phase) => {
      // Only crossings count: active, inactive, background calls appLeft once.
      if (inFront === (phase === 'active')) return;
      inFront = !inFront;
      if (inFront) browser.appReturned();
      else browser.appLeft();
    });
  }, [browser]);

  return [state, browser] as const;
}

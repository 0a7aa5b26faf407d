import { useEffect, useState } from 'react';
import { type FontFiles, isFontLoaded, loadFonts } from './runtimeFonts';

type FontState = 'loading' | 'loaded' | 'failed';

/** Loads fonts when a screen first needs them. `fonts` is a constant of its module. */
export function useFonts(fonts: FontFiles): FontState {
  const [state, setState] = useState<FontState>(() =>
    Object.keys(fonts).every(isFontLoaded) ? 'loaded' : 'loading',
  );
  useEffect(() => {
    let shown = true;
    loadFonts(fonts).then(
      () => shown && setState('loaded'),
      () => shown && setState('failed'),
    );
    return () => {
      shown = false;
    };
  }, [fonts]);
  return state;
}

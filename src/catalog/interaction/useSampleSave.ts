import { useEffect, useRef, useState } from 'react';

const SAVE_MS = 800;

/** A save that takes a moment and always succeeds. Leaving the page ends it without counting it. */
export function useSampleSave() {
  const [saved, setSaved] = useState(0);
  const abandon = useRef<() => void>(undefined);
  useEffect(() => () => abandon.current?.(), []);

  const save = () =>
    new Promise<void>((done) => {
      const timer = setTimeout(() => {
        abandon.current = undefined;
        setSaved((before) => before + 1);
        done();
      }, SAVE_MS);
      abandon.current = () => {
        clearTimeout(timer);
        done();
      };
    });
  return { saved, save };
}

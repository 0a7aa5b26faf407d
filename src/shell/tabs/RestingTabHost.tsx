import { forwardRef, useEffect, useState } from 'react';
import type { View } from 'react-native';
import { InnerScreen, type ScreenProps } from 'react-native-screens';
import { Resting } from './Resting';

/** The library's own container of a tab's scene, but hidden scenes rest in our way. */
export const RestingTabHost = forwardRef<View, ScreenProps>(function RestingTabHost(
  { freezeOnBlur = false, shouldFreeze = false, ...scene },
  ref,
) {
  const isHidden = freezeOnBlur && shouldFreeze;
  const [hasLeft, setLeft] = useState(false);
  useEffect(() => {
    // The scene hears that it is hidden before it rests.
    const timer = setTimeout(() => setLeft(isHidden), 0);
    return () => clearTimeout(timer);
  }, [isHidden]);

  return (
    <Resting rests={isHidden && hasLeft}>
      <InnerScreen ref={ref} {...scene} />
    </Resting>
  );
});

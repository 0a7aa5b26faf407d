import { useEffect, useState } from 'react';
import { Dimensions } from 'react-native';
import {
  type KeyboardFrame,
  keyboardFrame,
  onKeyboardFrame,
  onKeyboardHide,
} from '../../platform/keyboard';

/** How much of the window's lower end the keyboard covers, the navigation bar under it included. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const follow = (frame: KeyboardFrame) =>
      setHeight(Math.max(0, Dimensions.get('window').height - frame.screenY));
    const stopFrame = onKeyboardFrame(follow);
    const stopHide = onKeyboardHide(() => setHeight(0));
    const shown = keyboardFrame();
    if (shown) follow(shown);
    return () => {
      stopFrame();
      stopHide();
    };
  }, []);
  return height;
}

/** A text that also reports the start and end of a press, and a long one. */
export { Text as PressableText } from 'react-native';

import type { ViewProps } from 'react-native';

/**
 * What a group around other elements tells a screen reader itself. The phone's would stop at the
 * group, read it before its parts, and go on calling it busy for good: here only the parts speak.
 */
export const groupSpeech = (_speech: ViewProps): ViewProps | undefined => undefined;

/*
 * Hands a group's speech props back unchanged, for its element to carry.
 */
import type { ViewProps } from 'react-native';

export const groupSpeech = (speech: ViewProps): ViewProps | undefined => speech;

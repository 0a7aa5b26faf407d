import { StyleSheet } from 'react-native';

/** Fills its parent and lets every touch through. */
export const PASSIVE_LAYER = { ...StyleSheet.absoluteFill, pointerEvents: 'none' } as const;

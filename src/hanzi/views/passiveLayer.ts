/** Fills its parent and lets every touch through. */
export const PASSIVE_LAYER = {
  position: 'absolute',
  top: 0,
  right: 0,
  bottom: 0,
  left: 0,
  pointerEvents: 'none',
} as const;

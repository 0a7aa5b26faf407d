/**
 * Pads numbers with a leading zero: 7 gives "07", while 123 stays whole.
 */
export const twoDigits = (value: number): string => String(value).padStart(2, '0');

/** "01:05", of whole seconds. */
export const minutesAndSeconds = (seconds: number): string =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;

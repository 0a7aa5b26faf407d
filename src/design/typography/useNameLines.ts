import { useFontScale } from './useFontScale';

/**
 * For `numberOfLines` of a name that has one line: in large text it may take more, since names
 * begin alike and would be the same once cut.
 */
export const useNameLines = (inLargeText?: number): number | undefined =>
  useFontScale() > 1 ? inLargeText : 1;

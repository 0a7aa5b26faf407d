import { useFontScale } from '../../design/typography/useFontScale';

/** Room above a symbol beside a text, so that it stands in the middle of the first line. */
export const useFirstLineInset = (lineHeight: number, symbolSize: number): number =>
  Math.max(0, (lineHeight * useFontScale() - symbolSize) / 2);

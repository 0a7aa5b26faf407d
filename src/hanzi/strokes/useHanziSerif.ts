import { useFonts } from '../../platform/useFonts';
import serif from './generated/HanziCourseSerif.ttf';

const FONTS = { HanziCourseSerif: serif };

/** The serif face's family once it has loaded. It holds the everyday characters only. */
export function useHanziSerif(): keyof typeof FONTS | undefined {
  return useFonts(FONTS) === 'loaded' ? 'HanziCourseSerif' : undefined;
}

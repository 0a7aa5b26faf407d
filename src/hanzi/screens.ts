import type { Screens } from '../navigation/routes/screenLoader';
import { HanziDetailScreen } from './detail/HanziDetailScreen';
import { HanziHandwritingScreen } from './handwriting/HanziHandwritingScreen';
import { HanziPhotoScreen } from './photo/HanziPhotoScreen';
import { HanziRadicalScreen } from './radicals/HanziRadicalScreen';
import { HanziDictionaryScreen } from './search/HanziDictionaryScreen';

export const hanziScreens: Screens<
  'HanziDictionary' | 'HanziHandwriting' | 'HanziRadical' | 'HanziPhoto' | 'HanziDetail'
> = {
  HanziDictionary: () => HanziDictionaryScreen,
  HanziHandwriting: () => HanziHandwritingScreen,
  HanziRadical: () => HanziRadicalScreen,
  HanziPhoto: () => HanziPhotoScreen,
  HanziDetail: () => HanziDetailScreen,
};

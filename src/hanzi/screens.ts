import type { Screens } from '../navigation/routes/screenLoader';

export const hanziScreens: Screens<
  'HanziDictionary' | 'HanziHandwriting' | 'HanziRadical' | 'HanziPhoto' | 'HanziDetail'
> = {
  HanziDictionary: () =>
    (require('./search/HanziDictionaryScreen') as typeof import('./search/HanziDictionaryScreen'))
      .HanziDictionaryScreen,
  HanziHandwriting: () =>
    (
      require('./handwriting/HanziHandwritingScreen') as typeof import('./handwriting/HanziHandwritingScreen')
    ).HanziHandwritingScreen,
  HanziRadical: () =>
    (require('./radicals/HanziRadicalScreen') as typeof import('./radicals/HanziRadicalScreen'))
      .HanziRadicalScreen,
  HanziPhoto: () =>
    (require('./photo/HanziPhotoScreen') as typeof import('./photo/HanziPhotoScreen'))
      .HanziPhotoScreen,
  HanziDetail: () =>
    (require('./detail/HanziDetailScreen') as typeof import('./detail/HanziDetailScreen'))
      .HanziDetailScreen,
};

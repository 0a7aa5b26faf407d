import type { Screens } from '../navigation/routes/screenLoader';

export const pinyinScreens: Screens<'Pinyin' | 'PinyinTable'> = {
  Pinyin: () =>
    (require('./lookup/PinyinScreen') as typeof import('./lookup/PinyinScreen')).PinyinScreen,
  PinyinTable: () =>
    (require('./table/PinyinTableScreen') as typeof import('./table/PinyinTableScreen'))
      .PinyinTableScreen,
};

import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const pinyinScreens: Screens<'Pinyin' | 'PinyinTable'> = {
  Pinyin: notBuilt('Pinyin'),
  PinyinTable: notBuilt('PinyinTable'),
};

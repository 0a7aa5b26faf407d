import type { Screens } from '../navigation/routes/screenLoader';
import { PinyinScreen } from './lookup/PinyinScreen';
import { PinyinTableScreen } from './table/PinyinTableScreen';

export const pinyinScreens: Screens<'Pinyin' | 'PinyinTable'> = {
  Pinyin: () => PinyinScreen,
  PinyinTable: () => PinyinTableScreen,
};

import { type TextChooser, useText } from '../../core/i18n/useText';

/** `t('关注', 'ຕິດຕາມ')`; the same function while the language stays. */
export const useSocialText = (): TextChooser => useText().text;

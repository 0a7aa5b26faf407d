import type { TextPair } from '../../core/i18n/useText';

export const NEXT: TextPair = ['下一位', 'ຄົນຕໍ່ໄປ'];
export const FOLLOW: TextPair = ['关注', 'ຕິດຕາມ'];

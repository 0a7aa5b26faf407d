import type { TextPair } from '../core/i18n/useText';
import { useLearntLanguage } from '../startup/auth/useAccountScope';

export const FOR_LEARNERS_OF_CHINESE: TextPair = ['此入口适用于学中文账号', 'ສຳລັບບັນຊີຮຽນພາສາຈີນ'];

/** Only the account's own direction counts, never the one that this phone was set to. */
export const useLearnsChinese = (): boolean => useLearntLanguage() === 'zh';

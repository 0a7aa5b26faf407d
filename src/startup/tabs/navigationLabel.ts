import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { NavigationLayout, NavigationTab } from './navigationConfiguration';

export const NAVIGATION_LABELS: Readonly<
  Record<NavigationTab, Readonly<Record<LanguageCode, string>>>
> = {
  learning: { zh: '学习', lo: 'ຮຽນ' },
  translate: { zh: '翻译', lo: 'ແປພາສາ' },
  community: { zh: '友集', lo: 'ໝູ່ເພື່ອນ' },
  discover: { zh: '发现', lo: 'ຄົ້ນຫາ' },
  chats: { zh: '消息', lo: 'ຂໍ້ຄວາມ' },
  profile: { zh: '我的', lo: 'ໂປຣໄຟລ໌' },
};

/** By interface language, then by the language that is learnt. */
const LEARNING_LABELS = {
  zh: { zh: '学中文', lo: '学老挝语' },
  lo: { zh: 'ຮຽນພາສາຈີນ', lo: 'ຮຽນພາສາລາວ' },
} as const;

/** A tab's title: the server's, else, for the learning tab, what is learnt, else the app's own. */
export function navigationLabel(
  configuration: Pick<NavigationLayout, 'labels'>,
  tab: NavigationTab,
  language: LanguageCode,
  learningLanguage?: LanguageCode | null,
): string {
  const title = configuration.labels?.[tab]?.[language];
  if (title) return title;
  if (tab !== 'learning' || !learningLanguage) return NAVIGATION_LABELS[tab][language];
  return LEARNING_LABELS[language][learningLanguage];
}

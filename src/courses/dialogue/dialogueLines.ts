import { oppositeLanguage } from '../../core/i18n/languageProfile';
import type { TextPair } from '../../core/i18n/useText';
import type {
  DialogueItem,
  DialogueLine,
  LessonMaterial,
} from '../../learning/content/lessonRecords';
import { meaningsIn } from '../../learning/data/materialTexts';
import { rankedTranslations } from '../material/materialWords';

export type DialogueMode = 'both' | 'lo' | 'zh';

export const dialogueCopy = {
  playAll: ['连续播放对话', 'ຟັງບົດສົນທະນາທັງໝົດ'],
  stopAll: ['停止连播', 'ຢຸດຟັງ'],
  missing: ['此内容暂不可用', 'ເນື້ອໃນຍັງບໍ່ພ້ອມ'],
  playing: ['正在播放', 'ກຳລັງຫຼິ້ນ'],
  untranslated: ['暂无译文', 'ຍັງບໍ່ມີຄຳແປ'],
  noSound: ['暂无音频', 'ຍັງບໍ່ມີສຽງ'],
  retry: ['重试播放', 'ລອງຫຼິ້ນອີກຄັ້ງ'],
  pause: ['暂停', 'ຢຸດຊົ່ວຄາວ'],
  listen: ['听发音', 'ຟັງສຽງ'],
  failed: ['播放失败，请重试', 'ຫຼິ້ນບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່'],
} satisfies Record<string, TextPair>;

export const lineKeyOf = (itemKey: string, index: number): string => `${itemKey}-${index}`;

export const roleOf = ({ roles }: DialogueItem, { roleKey }: DialogueLine) =>
  roles.find(({ key }) => key === roleKey);

export function lineTranslation(material: LessonMaterial | null | undefined): string {
  if (!material) return '';
  const other = oppositeLanguage(material.language);
  const texts = rankedTranslations(material)
    .filter(({ language }) => language === other)
    .map(({ text }) => text);
  return (texts.length > 0 ? texts : meaningsIn(material, other)).join('；');
}

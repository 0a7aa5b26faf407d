import type { TextPair } from '../../core/i18n/useText';
import type { LessonSection, LetterClass } from '../../learning/content/lessonRecords';

const lessonSectionLabels: Record<LessonSection['type'], TextPair> = {
  introduction: ['导学', 'ບົດນຳ'],
  knowledge: ['学习内容', 'ເນື້ອຫາ'],
  example: ['示例', 'ຕົວຢ່າງ'],
  practice: ['练习', 'ຝຶກຫັດ'],
  summary: ['复习', 'ທົບທວນ'],
  custom: ['自定义小节', 'ເນື້ອຫາບົດນີ້'],
};

export const lessonClassifications: Record<LetterClass, TextPair> = {
  consonant: ['辅音', 'ພະຍັນຊະນະ'],
  vowel: ['元音', 'ສະຫຼະ'],
  vowel_short: ['短元音', 'ສະຫຼະສຽງສັ້ນ'],
  vowel_long: ['长元音', 'ສະຫຼະສຽງຍາວ'],
  cons_middle: ['中音组辅音', 'ອັກສອນກາງ'],
  cons_high: ['高音组辅音', 'ອັກສອນສູງ'],
  cons_low: ['低音组辅音', 'ອັກສອນຕ່ຳ'],
  tone_mark: ['声调符号', 'ເຄື່ອງໝາຍວັນນະຍຸດ'],
  symbol_tone: ['声调符号', 'ເຄື່ອງໝາຍວັນນະຍຸດ'],
  other: ['其他符号', 'ເຄື່ອງໝາຍອື່ນໆ'],
};

export const alphabetLetterClassLabels: Partial<Record<LetterClass, TextPair>> = {
  cons_high: ['高辅音', 'ພະຍັນຊະນະສູງ'],
  cons_middle: ['中辅音', 'ພະຍັນຊະນະກາງ'],
  cons_low: ['低辅音', 'ພະຍັນຊະນະຕ່ຳ'],
  vowel_short: ['短元音', 'ສະຫຼະສຽງສັ້ນ'],
  vowel_long: ['长元音', 'ສະຫຼະສຽງຍາວ'],
};

/** A section's own title, else the label of its type; an unknown type counts as custom. */
export function sectionTitle({ title, type }: LessonSection): string | TextPair {
  return title?.trim() || (lessonSectionLabels[type] ?? lessonSectionLabels.custom);
}

export const materialCopy = {
  missing: ['此内容暂不可用', 'ເນື້ອຫານີ້ຍັງບໍ່ພ້ອມ'],
  missingExample: ['此示例暂不可用', 'ຕົວຢ່າງນີ້ຍັງບໍ່ພ້ອມ'],
  playFailed: ['播放失败，请重试', 'ຫຼິ້ນບໍ່ສຳເລັດ ກະລຸນາລອງອີກ'],
  noOwnSound: ['无独立发音', 'ບໍ່ມີສຽງອິດສະຫຼະ'],
  noOwnSoundInRow: ['无独立发音', 'ບໍ່ມີສຽງແຍກ'],
  noSound: ['暂无音频', 'ຍັງບໍ່ມີສຽງ'],
  noReading: ['读音暂不可用', 'ສຽງຍັງບໍ່ພ້ອມ'],
  knownLetters: ['音节中的已学字母', 'ອັກສອນທີ່ຮຽນແລ້ວ'],
  form: ['示意字形', 'ຮູບແບບ'],
  legend: ['◌ 声母 · X 韵尾', '◌ ພະຍັນຊະນະຕົ້ນ · X ຕົວສະກົດ'],
  examples: ['拼读示例', 'ຕົວຢ່າງອ່ານ'],
  expand: ['展开说明', 'ອ່ານຕໍ່'],
  collapse: ['收起说明', 'ຫຍໍ້'],
  picture: ['讲解配图', 'ຮູບປະກອບ'],
} satisfies Record<string, TextPair>;

/*
 * Holds the fixed interests and prompt questions and looks them up by their code. Two small
 * builders make an entry active, and an inactive one is the built entry spread with `is_active`
 * turned off. The lookups find inactive entries too, so a caller that wants only active ones has
 * to check the flag, as `completeness` does.
 */
import type { SocialInterest, SocialPromptTemplate } from '../../../src/social/api/profileRecords';

/**
 * Without a Lao name the key is left out altogether, as for 'calligraphy'.
 */
const interest = (code: string, name_zh: string, name_lo?: string): SocialInterest => ({
  code,
  name_zh,
  ...(name_lo && { name_lo }),
  is_active: true,
});

/**
 * The order counts: `samples.ts` takes active codes by their index, so a moved line changes the
 * sample people's interests.
 */
export const INTERESTS: readonly SocialInterest[] = [
  interest('travel', '旅行', 'ທ່ອງທ່ຽວ'),
  interest('food', '美食', 'ອາຫານ'),
  interest('coffee', '咖啡', 'ກາເຟ'),
  interest('tea', '喝茶', 'ຊາ'),
  interest('music', '音乐', 'ດົນຕີ'),
  interest('movies', '电影', 'ຮູບເງົາ'),
  interest('reading', '阅读', 'ອ່ານປຶ້ມ'),
  interest('photography', '摄影', 'ຖ່າຍຮູບ'),
  interest('running', '跑步', 'ແລ່ນ'),
  interest('hiking', '徒步', 'ຍ່າງປ່າ'),
  interest('football', '足球', 'ບານເຕະ'),
  interest('badminton', '羽毛球', 'ຕີດອກປີກໄກ່'),
  interest('cooking', '做饭', 'ແຕ່ງກິນ'),
  interest('dancing', '跳舞', 'ຟ້ອນ'),
  interest('drawing', '画画', 'ແຕ້ມຮູບ'),
  interest('pets', '宠物', 'ສັດລ້ຽງ'),
  interest('games', '游戏', 'ຫຼິ້ນເກມ'),
  interest('history', '历史', 'ປະຫວັດສາດ'),
  interest('calligraphy', '书法'),
  { ...interest('pen_pals', '写信', 'ຂຽນຈົດໝາຍ'), is_active: false },
];

const template = (code: string, zh: string, lo?: string): SocialPromptTemplate => ({
  code,
  question_zh: zh,
  ...(lo && { question_lo: lo }),
  is_active: true,
});

export const PROMPT_TEMPLATES: readonly SocialPromptTemplate[] = [
  template('why_learning', '我学这门语言是因为……', 'ຂ້ອຍຮຽນພາສານີ້ຍ້ອນ…'),
  template('perfect_weekend', '我理想的周末', 'ວັນພັກໃນຝັນຂອງຂ້ອຍ'),
  template('must_try', '来我的家乡一定要吃', 'ມາບ້ານຂ້ອຍຕ້ອງໄດ້ຊິມ'),
  template('can_teach', '我可以教你', 'ຂ້ອຍສອນເຈົ້າໄດ້'),
  template('favourite_word', '我最喜欢的一个词'),
  { ...template('new_year_wish', '我的新年愿望', 'ຄວາມປາຖະໜາປີໃໝ່ຂອງຂ້ອຍ'), is_active: false },
];

/**
 * Undefined for an unknown code.
 */
export const interestOf = (code: string) => INTERESTS.find((item) => item.code === code);
export const templateOf = (code: string) => PROMPT_TEMPLATES.find((item) => item.code === code);

/*
 * Holds the fixed texts of the practice and builds those that carry numbers. Each text is a pair,
 * Chinese first and Lao second, and the components pass it to `pick` to get the string they show.
 */
import type { TextPair } from '../../core/i18n/useText';
import type { PracticeSession, PracticeSummary } from '../round/session';

/**
 * The keys `all`, `consonant` and `vowel` double as PracticeScope values: RoundProgress looks a
 * name up by `session.scope`, so renaming one breaks that lookup.
 */
export const practiceCopy = {
  title: ['字母练习', 'ຝຶກອັກສອນ'],
  loadFailed: ['练习暂时无法加载', 'ຍັງໂຫຼດບົດຝຶກບໍ່ໄດ້'],
  empty: ['暂无可用的字母练习', 'ຍັງບໍ່ມີອັກສອນທີ່ຝຶກໄດ້'],
  soundOff: ['关闭提示音', 'ປິດສຽງແຈ້ງເຕືອນ'],
  soundOn: ['开启提示音', 'ເປີດສຽງແຈ້ງເຕືອນ'],
  chooseScope: ['选择下轮练习范围', 'ເລືອກຂອບເຂດຮອບຕໍ່ໄປ'],
  scopeTitle: ['下一轮练习范围', 'ຂອບເຂດຮອບຕໍ່ໄປ'],
  scopeNote: ['当前练习不会改变，选择将在下一轮生效。', 'ຮອບປັດຈຸບັນຈະບໍ່ປ່ຽນ'],
  all: ['综合', 'ທັງໝົດ'],
  consonant: ['辅音', 'ພະຍັນຊະນະ'],
  vowel: ['元音', 'ສະຫຼະ'],
  progress: ['练习进度', 'ຄວາມຄືບໜ້າ'],
  resumed: ['已恢复上次练习', 'ສືບຕໍ່ຮອບທີ່ຄ້າງໄວ້'],
  changed: ['部分题目已不可用，已作答的结果仍会保留。', 'ບາງຂໍ້ບໍ່ພ້ອມໃຊ້ແລ້ວ ແຕ່ຜົນທີ່ຕອບແລ້ວຍັງຖືກເກັບໄວ້'],
  saveFailed: ['本轮进度暂时无法保存', 'ຍັງບັນທຶກຄວາມຄືບໜ້າບໍ່ໄດ້'],
  instruction: ['听发音，选出正确的字母', 'ຟັງສຽງ ແລ້ວເລືອກອັກສອນໃຫ້ຖືກຕ້ອງ'],
  playLetter: ['播放字母发音', 'ຟັງສຽງອັກສອນ'],
  loading: ['正在加载发音', 'ກຳລັງໂຫຼດສຽງ'],
  playing: ['正在播放发音', 'ກຳລັງຫຼິ້ນສຽງ'],
  hearAgain: ['点击可再听一次', 'ແຕະເພື່ອຟັງອີກຄັ້ງ'],
  hear: ['点击播放读音', 'ແຕະເພື່ອຟັງສຽງ'],
  audioFailed: ['发音暂时无法播放', 'ຍັງຫຼິ້ນສຽງບໍ່ໄດ້'],
  correct: ['答对了', 'ຖືກຕ້ອງ'],
  rightAnswer: ['正确答案：', 'ຄຳຕອບທີ່ຖືກ: '],
  next: ['下一个', 'ຂໍ້ຕໍ່ໄປ'],
  skip: ['暂时跳过', 'ຂ້າມຂໍ້ນີ້'],
  results: ['练习结果', 'ຜົນການຝຶກ'],
  finished: ['本轮练习完成', 'ຝຶກສຳເລັດແລ້ວ'],
  replayHint: ['点击字母可复听发音', 'ແຕະອັກສອນເພື່ອຟັງອີກຄັ້ງ'],
  firstCorrect: ['首次答对', 'ຖືກຄັ້ງທຳອິດ'],
  corrected: ['巩固答对', 'ຝຶກຊ້ຳຖືກ'],
  needsWork: ['待巩固', 'ຍັງຕ້ອງຝຶກ'],
  skipped: ['跳过', 'ຂ້າມ'],
  wasSkipped: ['已跳过', 'ຂ້າມ'],
  play: ['播放发音', 'ຟັງສຽງ'],
  prepareFailed: ['暂时无法准备练习，相关内容可能已不可用', 'ຍັງກຽມບົດຝຶກບໍ່ໄດ້'],
  review: ['再练需巩固字母', 'ຝຶກຂໍ້ທີ່ຍັງບໍ່ຄ່ອງ'],
  restart: ['再来一轮', 'ຝຶກອີກຮອບ'],
  leave: ['返回字母学习', 'ກັບໄປຮຽນອັກສອນ'],
} satisfies Record<string, TextPair>;

/**
 * Repeats lie beyond `total`, so they show what is left instead of a place: with 8 prepared
 * questions and 2 repeats, index 8 reads as 2 left, the current one included. Otherwise the
 * zero-based index is shown plus one.
 */
export function placeText({ questions, index }: PracticeSession, total: number): TextPair {
  const left = questions.length - index;
  return questions[index]?.repeat
    ? [`错题巩固 · 剩余 ${left} 项`, `ຝຶກຊ້ຳ · ຍັງເຫຼືອ ${left}`]
    : [`第 ${index + 1} / ${total} 题`, `ຂໍ້ ${index + 1} / ${total}`];
}

/**
 * Skipped letters are not part of `practiced`, so the two numbers compare first answers only.
 */
export const firstTriesText = ({ practiced, firstCorrect }: PracticeSummary): TextPair => [
  `练习 ${practiced} 个字母 · 首次答对 ${firstCorrect} 个`,
  `ຝຶກ ${practiced} ຕົວ · ຕອບຖືກຄັ້ງທຳອິດ ${firstCorrect}`,
];

/**
 * `corrected` is a count already, while the other two are lists of results. A letter whose repeat
 * was skipped counts under `needsWork`, not under `skipped`.
 */
export const secondTriesText = ({ corrected, needsWork, skipped }: PracticeSummary): TextPair => [
  `巩固答对 ${corrected} · 待巩固 ${needsWork.length} · 跳过 ${skipped.length}`,
  `ຝຶກຊ້ຳຖືກ ${corrected} · ຍັງຕ້ອງຝຶກ ${needsWork.length} · ຂ້າມ ${skipped.length}`,
];

/*
 * Lists the entries of the Chinese tab as plain data, in the order in which they are drawn. Each
 * names its handler as a string, which the screen looks up among its props on a press, so no
 * function is stored here.
 */
import type { TextPair } from '../../../core/i18n/useText';
import type { TileFace } from '../HomeTiles';

/**
 * These are names of props on the screen; renaming one means renaming it there and in the page as
 * well.
 */
export type EntryAction =
  | 'onHanziCourse'
  | 'onPinyin'
  | 'onExpression'
  | 'onLearningGames'
  | 'onBookmarks'
  | 'onPinyinTable'
  | 'onHanziDictionary'
  | 'onTranslate';

interface Entry extends TileFace {
  /**
   * Serves as React key and as the end of the test id, as in "chinese-entry-pinyin", so it must be
   * unique across both lists.
   */
  readonly id: string;
  readonly action: EntryAction;
}

/**
 * The stricter type demands a hint, since the large tiles draw it.
 */
export const CORE_ENTRIES: readonly (Entry & { readonly hint: TextPair })[] = [
  {
    id: 'hanzi-course',
    action: 'onHanziCourse',
    title: ['汉字入门', 'ຕົວອັກສອນຈີນເບື້ອງຕົ້ນ'],
    hint: ['认汉字、听读音、看笔顺', 'ຮູ້ຈັກຕົວອັກສອນ ຟັງສຽງ ແລະ ເບິ່ງລຳດັບການຂຽນ'],
    badge: ['基础课程', 'ຫຼັກສູດ'],
    glyph: 'book',
    tone: 'green',
  },
  {
    id: 'pinyin',
    action: 'onPinyin',
    title: ['拼音与发音', 'ພິນອິນ ແລະ ການອອກສຽງ'],
    hint: ['声母、韵母、声调与拼读', 'ສຽງພະຍັນຊະນະ ສະຫຼະ ແລະ ວັນນະຍຸດ'],
    badge: ['发音基础', 'ການອອກສຽງ'],
    glyph: 'mic',
    tone: 'purple',
  },
  {
    id: 'expression',
    action: 'onExpression',
    title: ['情景对话', 'ບົດສົນທະນາ'],
    hint: ['在生活场景中学习中文对话', 'ຝຶກສົນທະນາພາສາຈີນໃນສະຖານະການປະຈຳວັນ'],
    badge: ['生活场景', 'ສະຖານະການ'],
    glyph: 'comment',
    tone: 'sky',
  },
  {
    id: 'learning-games',
    action: 'onLearningGames',
    title: ['闯关游戏', 'ເກມການຮຽນ'],
    hint: ['练习和巩固情景对话', 'ຝຶກບົດສົນທະນາ'],
    badge: ['趣味闯关', 'ຮຽນຜ່ານເກມ'],
    glyph: 'play',
    tone: 'amber',
  },
];

/**
 * A hint may be absent here, as for translation; where given, it is read aloud and not drawn.
 */
export const TOOL_ENTRIES: readonly Entry[] = [
  {
    id: 'bookmarks',
    action: 'onBookmarks',
    title: ['收藏本', 'ລາຍການທີ່ບັນທຶກ'],
    hint: ['收藏的学习内容', 'ເນື້ອຫາການຮຽນທີ່ບັນທຶກ'],
    glyph: 'bookmark',
    tone: 'coral',
  },
  {
    id: 'pinyin-table',
    action: 'onPinyinTable',
    title: ['拼音表', 'ຕາຕະລາງພິນອິນ'],
    hint: ['拼读试听', 'ຟັງສຽງພິນອິນ'],
    glyph: 'book',
    tone: 'sky',
  },
  {
    id: 'hanzi',
    action: 'onHanziDictionary',
    title: ['查字典', 'ຄົ້ນຫາຄຳ'],
    hint: ['字义读音', 'ຄວາມໝາຍ · ສຽງ'],
    glyph: 'search',
    tone: 'amber',
  },
  {
    id: 'translation',
    action: 'onTranslate',
    title: ['翻译', 'ແປພາສາ'],
    glyph: 'globe',
    tone: 'green',
  },
];

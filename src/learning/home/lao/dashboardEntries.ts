import BookOpen from 'lucide-react-native/icons/book-open';
import Gamepad from 'lucide-react-native/icons/gamepad-2';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import type { TextPair } from '../../../core/i18n/useText';
import type { TileFace } from '../HomeTiles';

export type DashboardRoute =
  | 'CourseCatalog'
  | 'AlphabetLearning'
  | 'LearningGames'
  | 'SituationalDialogueCourse'
  | 'ReadingWorkbooks'
  | 'Review'
  | 'Bookmarks'
  | 'DailyWords';

interface CoreEntry extends TileFace {
  readonly route: DashboardRoute;
  readonly hint: TextPair;
}

const ALPHABET: CoreEntry = {
  route: 'AlphabetLearning',
  title: ['字母学习', 'ຮຽນອັກສອນ'],
  hint: ['从零基础系统开口', 'ຮຽນຢ່າງເປັນລະບົບ'],
  badge: ['入门学习', 'ຮຽນພື້ນຖານ'],
  glyph: BookOpen,
  tone: 'green',
};

const COURSES: CoreEntry = { ...ALPHABET, route: 'CourseCatalog', title: ['课程体系', 'ຫຼັກສູດ'] };

const GAMES: CoreEntry = {
  route: 'LearningGames',
  title: ['课程闯关', 'ເກມການຮຽນ'],
  hint: ['练习和巩固情景对话', 'ຝຶກແລະທົບທວນບົດສົນທະນາ'],
  badge: ['趣味闯关', 'ຮຽນຜ່ານເກມ'],
  glyph: Gamepad,
  tone: 'amber',
};

const DIALOGUE: CoreEntry = {
  route: 'SituationalDialogueCourse',
  title: ['情景对话', 'ບົດສົນທະນາ'],
  hint: ['生活场景高频会话', 'ສົນທະນາໃນຊີວິດປະຈຳວັນ'],
  badge: ['生活场景', 'ສະຖານະການ'],
  glyph: MessagesSquare,
  tone: 'sky',
};

const READING: CoreEntry = {
  route: 'ReadingWorkbooks',
  title: ['认读练习', 'ຝຶກອ່ານ'],
  hint: ['拼读 · 元辅音及声调', 'ອັກສອນ ແລະ ສຽງພາສາລາວ'],
  badge: ['重难点', 'ຈຸດສຳຄັນ'],
  glyph: 'mic',
  tone: 'purple',
};

const TODAY: CoreEntry = {
  route: 'Review',
  title: ['今日学习', 'ທົບທວນມື້ນີ້'],
  hint: ['复习已学内容、积累新词', 'ຝຶກຄຳສັບທີ່ໄດ້ຮຽນ'],
  glyph: 'volume',
  tone: 'purple',
};

export function coreEntries(alphabetAvailable: boolean, readingAvailable: boolean): CoreEntry[] {
  const course = alphabetAvailable ? ALPHABET : COURSES;
  return readingAvailable ? [course, GAMES, DIALOGUE, READING] : [course, TODAY, DIALOGUE, GAMES];
}

/** A counter, or a dash while it is not known. */
export type Statistic = number | '—';

export function isCount(value: Statistic): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0;
}

export const badgeCount = (value: Statistic) => (isCount(value) ? Math.trunc(value) : undefined);

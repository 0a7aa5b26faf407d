import { shanghaiDate } from '../../../src/learning/data/learningDay';
import type { StudyOutcome } from '../../../src/learning/today/studyApi';
import type { Content } from '../content/Content';
import type { Course } from '../content/courses/course';
import { DAY } from '../content/daily';
import { idOf, revisionOf } from '../content/ids';
import { rowsOf } from '../content/materials';
import type { Learnable } from '../people';
import type { Learner } from './Learning';

const HOUR = 3_600_000;

/** Days ago | how well they were known | the words. The "good" and "hard" ones are due by now. */
const STUDIED = rowsOf(`
  6 | easy | ສະບາຍດີ ຂອບໃຈ ຂໍໂທດ ລາກ່ອນ
  5 | easy | ຂ້ອຍ ເຈົ້າ ໝູ່ ນ້ຳ
  4 | easy | ກິນ ກາເຟ ເຝີ
  4 | good | ເຂົ້າໜຽວ ແຊບ
  3 | easy | ໄປ ມາ ປີ້
  2 | easy | ຊື້ ເງິນ ວັດ
  2 | hard | ຕະຫຼາດ ລົດໄຟ
  1 | easy | ຮຽນ ພາສາ`);

const SEARCHES = '好 茶 ni3 学 水果 钱 你好 车 ma 朋友 饭 火车 中 谢谢 热'.split(' ');

const LAO_LEARNER_SEARCHES = '吃 你好 谢谢 火车 a 朋友 米饭 多少 水 医院 喜欢 ກິນ'.split(' ');

/** One of each kind that can no longer be opened. */
function keepLostOnes(
  { bookmarks }: Pick<Learner, 'bookmarks'>,
  { materials }: Pick<Content, 'materials'>,
  now: number,
) {
  bookmarks.add(idOf('a word that was deleted'), now - 20 * DAY);
  bookmarks.add(materials.get('lo_word', 'ແຟັກ').id, now - 15 * DAY);
  bookmarks.add(materials.get('lo_word', 'ໂທລະເລກ').id, now - 12 * DAY);
}

function furnishLao(
  { bookmarks, study, history }: Learner,
  { materials, daily }: Content,
  now: number,
) {
  keepLostOnes({ bookmarks }, { materials }, now);
  const searches = [...LAO_LEARNER_SEARCHES, ...LAO_LEARNER_SEARCHES];
  for (const [index, queryText] of searches.entries()) {
    const at = now - (searches.length - index) * 7 * HOUR;
    history.record({ queryText, selectedContentId: null, selectedEntryId: null }, at);
  }
  for (const [daysAgo, outcome, words = ''] of STUDIED) {
    const at = now - Number(daysAgo) * DAY;
    for (const word of words.split(' ').map((display) => materials.get('lo_word', display))) {
      bookmarks.add(word.id, at);
      study.rate(word, outcome as StudyOutcome, at);
    }
  }
  // The sentences of today and tomorrow are left for her to bookmark.
  const coming = [now, now + DAY].map((time) => daily.sentenceOf('lo', shanghaiDate(time)));
  const sentences = materials.ofType('lo_sentence').filter((one) => !coming.includes(one));
  const unstudied = [
    materials.get('lo_letter', 'ກ'),
    materials.get('lo_word', 'ແມ່ນ້ຳຂອງ'),
    materials.get('lo_word', 'ໝາກມ່ວງ'),
    ...sentences.filter(({ topic }) => topic === '饮食').slice(0, 2),
  ];
  for (const [index, { id }] of unstudied.entries()) {
    bookmarks.add(id, now - (unstudied.length - index) * HOUR);
  }
}

/** The first lesson is done, the second half read. */
function readHalf({ progress }: Learner, course: Course): void {
  const [first, second] = course.lessons;
  const section = second?.sections[1];
  if (!first || !second || !section) throw new Error(`${course.key} is too short to be half read.`);
  progress.complete({ course, lesson: first }, { sessionId: first.id, sequence: 1 });
  progress.move(
    { course, lesson: second },
    {
      sessionId: second.id,
      sequence: 1,
      revisionId: revisionOf(second),
      sectionId: section.instanceId,
      itemId: section.items[0]?.instanceId ?? null,
      reachedEnd: false,
    },
  );
}

function furnishChinese(learner: Learner, { materials, courses }: Content, now: number) {
  readHalf(learner, courses.named('pinyin-first'));
  readHalf(learner, courses.named('restaurant'));
  keepLostOnes(learner, { materials }, now);
  const kept = [
    materials.get('zh_hanzi', '院'),
    materials.get('zh_word', '菜单'),
    ...materials.ofType('zh_sentence').slice(0, 4),
    ...materials.ofType('zh_word').slice(0, 16),
  ];
  for (const [index, { id }] of kept.entries()) {
    learner.bookmarks.add(id, now - (kept.length - index) * 9 * HOUR);
  }
  const searches = [...SEARCHES, ...SEARCHES, ...SEARCHES];
  for (const [index, queryText] of searches.entries()) {
    const selectedContentId = materials.find('zh_hanzi', queryText)?.id ?? null;
    const at = now - (searches.length - index) * 5 * HOUR;
    learner.history.record({ queryText, selectedContentId, selectedEntryId: null }, at);
  }
}

/** Gives the two accounts that people try out a past. */
export function furnish(learner: Learner, learns: Learnable, content: Content, now: number): void {
  (learns === 'lo' ? furnishLao : furnishChinese)(learner, content, now);
}

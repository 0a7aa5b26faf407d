/*
 * Writes down the drafts of the Chinese courses: characters, pinyin and everyday expressions. The
 * lessons of the pinyin and expression courses are kept as small text tables, which helpers turn
 * into drafts by looking each entry up in the shared materials. Course and lesson ids are derived
 * later from the key and the order of the lessons, so a changed key or a moved row gives new ids.
 */
import { HANZI_COURSE_ID } from '../../../../src/learning/content/courseIds';
import { type Materials, rowsOf } from '../materials';
import { characterLessons } from './characterLessons';
import { type CourseDraft, cards, type LessonDraft, listed, section } from './course';
import { exercise, pickWhatIsHeard } from './exercises';
import { bareLesson, expressionLessons, voicedLesson } from './sentenceLessons';

/** A row a lesson: its title | the elements that it teaches | syllables made of them. */
function pinyinLessons(materials: Materials, table: string): LessonDraft[] {
  return rowsOf(table).map(([title = '', elements = '', displays = '']) => {
    const syllables = listed(materials, 'zh_syllable', displays);
    // A character whose romanization equals the first syllable, tone mark included, closes the
    // example cards; the first match wins. With no match find gives undefined, and the cards are
    // the syllables alone.
    const character = materials
      .ofType('zh_hanzi')
      .find((one) => one.romanization === syllables[0]?.display);
    // Only the first three syllables are asked about, though all get cards. In the row of the four
    // tones mā, má and mǎ become questions with the options mǎ, má, mā and the answers 3, 2, 1,
    // while mà is only shown.
    return {
      title,
      sections: [
        section(
          'knowledge',
          '听一听 · ຟັງສຽງ',
          cards(listed(materials, 'zh_pinyin_element', elements)),
        ),
        section(
          'example',
          '拼一拼 · ປະສົມສຽງ',
          cards(character ? [...syllables, character] : syllables),
        ),
        section('practice', '辨一辨 · ແຍກສຽງ', [
          exercise(title, pickWhatIsHeard(syllables.slice(0, 3))),
        ]),
      ],
    };
  });
}

export function chineseCourses(materials: Materials): CourseDraft[] {
  // The const assertion keeps the literal types; as plain strings the spread values would not fit
  // the language and category of a CourseDraft.
  const pinyin = { language: 'zh', category: 'pinyin' } as const;
  const expression = { language: 'zh', category: 'basic_expression' } as const;
  // The characters course has a fixed id, but its lessons still take theirs from the key. The unit
  // counts of the greetings course, 2 + 1 + 2, have to cover its lessons, as a lesson beyond the
  // sum would land in no unit; its last stage has no units at all. The market's lost cover is
  // served as unavailable, whereas the everyday course has no cover and so no image entry.
  return [
    {
      key: 'characters',
      id: HANZI_COURSE_ID,
      language: 'zh',
      title: '汉字入门',
      subtitle: 'ຕົວອັກສອນຈີນຕົວທຳອິດຂອງເຈົ້າ',
      cover: 'scene-lanterns',
      lessons: characterLessons(materials),
    },
    {
      ...pinyin,
      key: 'pinyin-first',
      title: '拼音第一步',
      subtitle: 'ສະຫຼະດ່ຽວ, ສີ່ວັນນະຍຸດ ແລະ ພະຍັນຊະນະທຳອິດ',
      cover: 'scene-karst',
      lessons: pinyinLessons(
        materials,
        `六个单韵母 | a o e i u ü | ā ō ē yī wū yū
        四个声调 | ā á ǎ à ·a | mā má mǎ mà
        声母 b p m f | b p m f | bà pó mǐ fù`,
      ),
    },
    {
      ...pinyin,
      key: 'pinyin-hard',
      title: '难分的音',
      subtitle: 'ຝຶກແຍກສຽງທີ່ຄ້າຍກັນ',
      cover: 'scene-waterfall',
      lessons: pinyinLessons(
        materials,
        `j q x 与 ü | j q x ü | jī qī xī qù
        平舌与翘舌 | z c s zh ch sh r | zì zhī sì shí
        前鼻音与后鼻音 | an ang en eng in ing | fàn fáng mén péng`,
      ),
    },
    {
      ...expression,
      key: 'greetings',
      title: '打招呼，交朋友',
      subtitle: 'ທັກທາຍ ແລະ ແນະນຳຕົວ',
      cover: 'scene-lake',
      stages: [
        {
          title: '初次见面',
          units: [
            { title: '问好', lessonCount: 2 },
            { title: '身边的人', lessonCount: 1 },
          ],
        },
        { title: '聊起来', units: [{ title: '一起聊天', lessonCount: 2 }] },
        { title: '成为好朋友', units: [] },
      ],
      lessons: [
        ...expressionLessons(
          materials,
          `你好吗 | 你好吗？ 我很好，谢谢。 明天见！
          介绍自己 | 你叫什么名字？ 我是老挝人。 很高兴认识你。
          家人和朋友 | 他是我的朋友。 我家有五个人。 我妈妈是老师。`,
        ),
        voicedLesson(materials),
        bareLesson(materials),
      ],
    },
    {
      ...expression,
      key: 'restaurant',
      title: '在饭馆',
      subtitle: 'ສັ່ງອາຫານ ແລະ ໄລ່ເງິນ',
      cover: 'scene-noodles',
      lessons: expressionLessons(
        materials,
        `点一碗面 | 你想吃什么？ 我要一碗面条。 我想喝一杯茶。
        辣不辣 | 这个菜辣吗？ 我喜欢吃饺子。
        吃完买单 | 太好吃了！ 你好，买单。`,
      ),
    },
    {
      ...expression,
      key: 'train',
      title: '坐火车去昆明',
      subtitle: 'ຖາມທາງ, ຊື້ປີ້ ແລະ ຂຶ້ນລົດໄຟ',
      cover: 'scene-railway',
      lessons: expressionLessons(
        materials,
        `问路 | 请问，火车站在哪里？ 往左走，不远。
        买票 | 我要一张去昆明的票。 火车几点开？ 火车九点开。
        在路上 | 我们坐火车去万象。 洗手间在哪里？ 今天有房间吗？`,
      ),
    },
    {
      ...expression,
      key: 'market',
      title: '逛市场',
      subtitle: 'ຖາມລາຄາ ແລະ ຕໍ່ລາຄາ',
      cover: 'lost',
      lessons: expressionLessons(
        materials,
        `多少钱 | 我想买水果。 这个多少钱？ 十块钱。
        讲价 | 太贵了！ 可以便宜一点吗？
        付钱 | 可以用手机付钱吗？ 我花了五块钱。`,
      ),
    },
    {
      ...expression,
      key: 'everyday',
      title: '每天都用得上',
      lessons: expressionLessons(
        materials,
        `聊天气 | 今天天气很好。 明天下雨吗？ 万象很热。
        不舒服 | 我头疼。 我想去医院。 你可以帮我吗？
        我在学中文 | 我每天学习中文。 我会说一点中文。 请说慢一点。`,
      ),
    },
  ];
}

/*
 * Builds the reading workbooks from the sandbox's teaching materials. Letters are grouped by
 * classification, words and sentences by topic, and a few special workbooks are put together by
 * hand to cover a long text, absent recordings and an empty list. Each material passes through
 * `itemOf`, which splits it into what is shown, what is revealed and what is spoken.
 */
import type {
  ContentType,
  Prompt,
  ReadingAudio,
  Reveal,
} from '../../../src/reading/api/readingRecords';
import { idOf } from '../content/ids';
import { vowelOn } from '../content/lao/letters';
import type { Material, Materials } from '../content/materials';

type AudioStatus = ReadingAudio['status'];

export interface Item {
  id: string;
  prompt: Prompt;
  reveal: Reveal;
  spoken: string;
  audio: AudioStatus;
}

export interface Workbook {
  /** What switches and tests call it. */
  key: string;
  id: string;
  title: string;
  description: string;
  type: ContentType;
  items: Item[];
  withdrawn: boolean;
}

export const workbookId = (key: string): string => idOf(`reading-workbook:${key}`);

/**
 * Each row is key, title, classification and description. The classification is compared exactly,
 * so `vowel` in the `special` row doesn't take in the short and long vowels.
 */
const LETTER_BOOKS = [
  ['middle', '中辅音', 'cons_middle', '八个最先学的字母，从 ກ ໄກ່ 开始。'],
  ['high', '高辅音', 'cons_high', '送气多，声调起得高。'],
  ['low', '低辅音', 'cons_low', '数量最多的一组辅音。'],
  ['short', '短元音', 'vowel_short', '读得短促，留意它写在辅音的哪一边。'],
  ['long', '长元音', 'vowel_long', '和短元音成对，读得长一倍。'],
  ['special', '特殊元音', 'vowel', '自带韵尾的四个元音。'],
  ['tones', '声调符号', 'tone_mark', '写在辅音上方，听一听它们怎样改变 ກາ。'],
] as const;

/**
 * The left side makes the workbook's key, the right side must equal a material's topic to the
 * letter.
 */
const TOPICS = {
  greetings: '问候',
  family: '人与家庭',
  food: '饮食',
  shopping: '购物',
  travel: '出行',
  health: '健康',
  weather: '时间与天气',
  numbers: '数字',
  study: '学习',
  common: '常用词',
};

/**
 * Looked up by displayed text; a text that isn't listed counts as available.
 */
const ODD_AUDIO: Record<string, AudioStatus> = {
  ວັດ: 'unavailable',
  ປຶ້ມ: 'temporarily_unavailable',
};

const LONG_SENTENCE = [
  'ຂ້ອຍ',
  'ມາ',
  'ຈາກ',
  'ຈີນ',
  'ຂ້ອຍ',
  'ຮຽນ',
  'ພາສາ',
  'ລາວ',
  'ທຸກ',
  'ມື້',
  'ຍິນດີ',
  'ທີ່',
  'ໄດ້',
  'ຮູ້ຈັກ',
];

/**
 * Vowels and tone marks can't stand alone, so they are written on the consonant ກ: the mark ່
 * becomes ກ່າ. Anything else gives null.
 */
function writtenForm({ classification, display }: Material): string | null {
  if (classification === 'tone_mark') return `ກ${display}າ`;
  return classification?.startsWith('vowel') ? vowelOn('ກ', display) : null;
}

function itemOf(material: Material, type: ContentType): Item {
  // The item takes over the material's id, and a Reader keeps its marks by item id. A word that
  // sits in two workbooks therefore shares one mark.
  const { id, display, phonetic, romanization, meanings, name } = material;
  const form = writtenForm(material);
  return {
    id,
    prompt: { content_type: type, display_text: display, display_form: form, context: null },
    reveal: { phonetic, romanization, meanings, explanation: name },
    spoken: material.spoken ?? form ?? display,
    audio: ODD_AUDIO[display] ?? 'available',
  };
}

function longSentence(materials: Materials): Item {
  // Looked up in spoken order, repeats included, so that the joined transcriptions match the
  // sentence word for word.
  const words = LONG_SENTENCE.map((word) => materials.get('lo_word', word));
  const text = 'ຂ້ອຍມາຈາກຈີນ, ຂ້ອຍຮຽນພາສາລາວທຸກມື້, ຍິນດີທີ່ໄດ້ຮູ້ຈັກ';
  return {
    id: idOf(text),
    prompt: {
      content_type: 'lo_sentence',
      display_text: text,
      display_form: null,
      context: 'ແນະນຳຕົນເອງ',
    },
    reveal: {
      phonetic: words.map((word) => word.phonetic).join(' '),
      romanization: words.map((word) => word.romanization).join(' '),
      meanings: ['我来自中国，我每天学老挝语，很高兴认识你。'],
      explanation: '老挝语的词与词之间不留空，空格只出现在停顿处。',
    },
    spoken: text,
    audio: 'available',
  };
}

/** The published workbooks, made of the letters, words and sentences that the sandbox teaches. */
export function sampleWorkbooks(materials: Materials): Workbook[] {
  const books: Workbook[] = [];
  function add(key: string, title: string, description: string, type: ContentType, items: Item[]) {
    books.push({ key, id: workbookId(key), title, description, type, items, withdrawn: false });
  }
  const those = (type: ContentType, test: (material: Material) => boolean) =>
    materials
      .ofType(type)
      .filter(test)
      .map((material) => itemOf(material, type));

  for (const [key, title, group, description] of LETTER_BOOKS) {
    add(
      key,
      title,
      description,
      'lo_letter',
      those('lo_letter', (one) => one.classification === group),
    );
  }
  for (const [key, topic] of Object.entries(TOPICS)) {
    // Words with odd audio are kept out here, and the `recordings` workbook below brings them in
    // on purpose.
    const words = those('lo_word', (one) => one.topic === topic && !ODD_AUDIO[one.display]);
    add(key, `单词 · ${topic}`, '先自己读一遍，再对照读音。', 'lo_word', words);
  }
  for (const [key, topic] of Object.entries(TOPICS)) {
    const sentences = those('lo_sentence', (one) => one.topic === topic);
    // A topic without sentences gets no workbook, whereas a word workbook is added even if it is
    // empty.
    if (sentences.length > 0)
      add(`${key}-sentences`, `句子 · ${topic}`, '', 'lo_sentence', sentences);
  }
  add('introduction', '长句 · 自我介绍', '一口气读完。', 'lo_sentence', [longSentence(materials)]);
  const unrecorded = ['ປຶ້ມ', 'ວັດ', 'ຮຽນ'].map((word) =>
    itemOf(materials.get('lo_word', word), 'lo_word'),
  );
  add('recordings', '录音整理中', '有两个词的录音还没准备好。', 'lo_word', unrecorded);
  // With no items there is nothing to take, so Reader.open answers with a null round.
  add('proverbs', '老挝谚语', '正在编写，敬请期待。', 'lo_sentence', []);
  return books;
}

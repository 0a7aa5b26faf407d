// A task is a question with its solution. The ids of its items are hashed and also give their
// order, so that neither tells the answer.
import type { GameAnswer, GameQuestion } from '../../../src/games/api/questionRecords';
import { idOf } from '../content/ids';
import type { Material } from '../content/materials';
import { sentenceWith, speakersOf, spokenOf, type Voice } from './knowledge';
import { meaningOf, type Stock, writableIn } from './lessonStock';

/** What the learner has asked to be shown. */
export interface Helps {
  cloze?: boolean;
  transcript?: boolean;
  lookup?: Material;
  nextCharacter?: string | undefined;
}

interface Draft {
  /** The words that it tests. */
  words: Material[];
  /**
   * Holds ids, not positions. They match what `show` gives out later because `idFor` derives the
   * same id from the same seed, side and key.
   */
  solution: GameAnswer;
  correctAnswer: string;
  /**
   * Takes the voice at the time of showing, so that sound addresses are those of that moment and
   * not of the task's making.
   */
  show(voice: Voice, helps: Helps): Partial<GameQuestion>;
}

export interface Task extends Draft {
  id: string;
  kind: string;
  explanation: string;
}

const INSTRUCTIONS: Record<string, [zh: string, lo: string]> = {
  R01: ['把词语和含义配成对', 'ຈັບຄູ່ຄຳສັບກັບຄວາມໝາຍ'],
  R02: ['哪一个是这个词？', 'ຄຳນີ້ຂຽນແນວໃດ?'],
  R03: ['用词块拼出句子', 'ຮຽງຄຳໃຫ້ເປັນປະໂຫຍກ'],
  R04: ['选词补全句子', 'ເລືອກຄຳຕື່ມໃສ່ບ່ອນຫວ່າງ'],
  R05: ['阅读内容，回答问题', 'ອ່ານແລ້ວຕອບຄຳຖາມ'],
  R06: ['选出正确的含义', 'ເລືອກຄວາມໝາຍທີ່ຖືກ'],
  L01: ['你听到了哪个词？', 'ເຈົ້າໄດ້ຍິນຄຳໃດ?'],
  L02: ['把声音和词语配成对', 'ຈັບຄູ່ສຽງກັບຄຳສັບ'],
  L03: ['听对话，回答问题', 'ຟັງແລ້ວຕອບຄຳຖາມ'],
  W01: ['写出缺少的词', 'ພິມຄຳທີ່ຂາດ'],
  W02: ['翻译这句话', 'ແປປະໂຫຍກນີ້'],
  W03: ['写一写这个字', 'ຝຶກຂຽນຕົວນີ້'],
};

/**
 * A kind without an entry gives two blank texts instead of an error.
 */
export function instructionOf(kind: string) {
  const [zh = '', lo = ''] = INSTRUCTIONS[kind] ?? [];
  return { zh, lo };
}

const byId = <Item extends { id: string }>(items: Item[]) =>
  items.toSorted((a, b) => a.id.localeCompare(b.id));
/**
 * Rotates without losing an item: [a, b, c] with turn 1 becomes [b, c, a], and turn 4 gives the
 * same. The turn must not be negative, since `%` keeps the sign.
 */
const turned = <Item>(items: Item[], turn: number) =>
  items.map((_, at) => items[(at + turn) % items.length] as Item);
const display = (material: Material) => material.display;
// Sorted, since the plain presentation lists them.
const readings = (materials: Material[]) =>
  Object.fromEntries(materials.map((one) => [one.display, one.romanization ?? '']).toSorted());

/** `turn` says which of the lesson's words it is about; `id` is the seed of its shuffles. */
export function taskOf(stock: Stock, kind: string, turn: number, id: string): Task {
  // Listening kinds need a word with a recording. R03, R04, R05, W01 and W02 need a sentence that
  // contains the word; the remaining kinds take any word.
  const suits = (word: Material) =>
    kind.startsWith('L')
      ? word.audio === 'available'
      : !/R0[345]|W0[12]/.test(kind) || sentenceWith(stock, word);
  const words = turned(stock.words.filter(suits), turn);
  // The rotation puts the tested word first, and `choice`, `pairs` and `spellingHelp` rely on
  // that. The cast assumes that at least one word suits the kind.
  const word = words[0] as Material;
  // A word that occurs in no sentence stands in for its own sentence, which makes `place` -1.
  const sentence = sentenceWith(stock, word) ?? word;
  const place = stock.sentences.indexOf(sentence);
  // For 我喝茶 and the word 茶 this is 2, so `before` is 我喝 and nothing follows the gap.
  const at = sentence.display.indexOf(word.display);
  const [before, after] = [
    sentence.display.slice(0, at),
    sentence.display.slice(at + word.display.length),
  ];
  // Alternates by line, just as the dialogue in `teachingOf` does, so a line has the same speaker
  // in both.
  const speaker = (line: number) => speakersOf(stock)[line % 2] ?? '';
  // The side is part of the seed, so the left and right ids of one word differ and don't give the
  // pair away.
  const idFor = (side: string, key: string | number) => idOf(`${id}:${side}:${key}`);
  // Sorting by hashed id mixes the items, yet the order stays the same whenever the task is shown
  // again.
  const items = (side: string, from: Material[], textOf: typeof display, voice?: Voice) =>
    byId(from.map((one) => ({ id: idFor(side, one.id), text: textOf(one), audio: voice?.(one) })));

  // The first entry of `from` is the right answer, so callers must rotate the list before they
  // pass it. At most four are offered.
  function choice(from: Material[], textOf: typeof display, show: Draft['show']): Draft {
    const offered = from.slice(0, 4);
    const right = from[0] as Material;
    // Compares the function itself: a wrapper around `display` would count as a meaning and lose
    // the readings and sound.
    const written = textOf === display;
    return {
      words: [word],
      solution: { type: 'choice', optionId: idFor('option', right.id) },
      correctAnswer: textOf(right),
      // Options that are meanings get neither sound nor readings. L01 leaves out the options'
      // sound too, since matching it with the prompt by ear would solve the question. What the
      // kind's own `show` returns is spread last and wins.
      show: (voice, helps) => ({
        options: items('option', offered, textOf, written && kind !== 'L01' ? voice : undefined),
        ...(written && { pronunciations: readings(offered) }),
        ...show(voice, helps),
      }),
    };
  }

  // L03 may test a word that is in no sentence; `place` is then -1 and the first line is asked
  // about.
  function comprehension(show: (asked: string) => Draft['show']): Draft {
    const line = Math.max(0, place);
    const asked =
      stock.language === 'lo'
        ? `第 ${line + 1} 句话是什么意思？`
        : `ປະໂຫຍກທີ ${line + 1} ໝາຍຄວາມວ່າແນວໃດ?`;
    return choice(turned(stock.sentences, line), meaningOf, show(asked));
  }

  function pairs(): Draft {
    // Fewer suitable words simply give fewer pairs. In L02 the written words stand on the right,
    // in R01 on the left with their sound.
    const paired = words.slice(0, kind === 'L02' ? 3 : 4);
    return {
      words: paired,
      solution: {
        type: 'pairs',
        pairs: paired.map((one) => ({
          leftId: idFor('left', one.id),
          rightId: idFor('right', one.id),
        })),
      },
      correctAnswer: paired.map((one) => `${one.display} → ${meaningOf(one)}`).join('\n'),
      show: (voice) => ({
        left: items('left', paired, kind === 'L02' ? () => '' : display, voice),
        right: items('right', paired, kind === 'L02' ? display : meaningOf),
        pronunciations: readings(paired),
      }),
    };
  }

  // The task tests `word` even when the text to type is a whole sentence, as in W02.
  const typed = ({ display: text }: Material, show: Draft['show']): Draft => ({
    words: [word],
    solution: { type: 'text', text },
    correctAnswer: text,
    show,
  });

  function spellingHelp(voice: Voice, { nextCharacter }: Helps): Partial<GameQuestion> {
    // The tested word comes first in `words`, so its characters survive the cut: a word of 3
    // leaves room for 10 keys, one of 12 for 12. Sorting afterwards hides their order.
    const keys = [...new Set(words.map(display).join(''))].slice(
      0,
      Math.max(10, word.display.length),
    );
    return {
      promptAudio: voice(word),
      pronunciations: { [meaningOf(word)]: word.romanization ?? '' },
      spellingHelp: {
        characterCount: [...word.display].length,
        keys: keys.toSorted(),
        nextCharacter,
      },
    };
  }

  function draft(): Draft {
    switch (kind) {
      case 'R01':
      case 'L02':
        return pairs();
      case 'R02':
        return choice(words, display, () => ({ prompt: meaningOf(word) }));
      case 'R03': {
        // The id comes from the position, not the material, so a block that occurs twice in the
        // sentence stays two tokens. `blocks` keeps the sentence's order for the solution, while
        // `show` lists them by id.
        const blocks = sentence.parts.map((part, index) => ({
          ...part,
          id: idFor('token', index),
        }));
        return {
          words: [word],
          solution: { type: 'tokens', tokenIds: blocks.map((block) => block.id) },
          correctAnswer: sentence.display,
          show: (voice) => ({
            prompt: meaningOf(sentence),
            tokens: byId(blocks).map(({ id, surfaceForm: text, material }) => ({
              id,
              text,
              audio: material ? voice(material) : undefined,
            })),
            pronunciations: readings(blocks.flatMap(({ material }) => material ?? [])),
          }),
        };
      }
      case 'R04':
        // The sentence's recording speaks the missing word, so it is handed over only once the
        // learner has asked for it.
        return choice(words, display, (voice, helps) => ({
          prompt: meaningOf(sentence),
          context: `${before}____${after}`,
          cloze: {
            before,
            after,
            meaning: meaningOf(sentence),
            speakerName: speaker(place),
            audioAvailable: !stock.assessment,
            audio: helps.cloze ? voice(sentence) : undefined,
          },
        }));
      case 'R05':
        return comprehension((prompt) => (voice, { lookup }) => ({
          prompt,
          context: stock.sentences.map(display).join('\n'),
          readingPassage: {
            title: stock.lesson.title,
            lines: stock.sentences.map((line, index) => {
              // The question asks what one of these lines means, so the meaning must not travel
              // with the passage.
              const { meaning: _answer, ...shown } = spokenOf(line, voice);
              return { ...shown, speakerName: speaker(index) };
            }),
          },
          lookupTokens: stock.assessment
            ? []
            : stock.words.map(({ id, display: text }) => ({ id, text })),
          ...(lookup && { lookupWord: spokenOf(lookup, voice) }),
        }));
      case 'L01':
        return choice(words, display, (voice) => ({ audio: voice(word) }));
      case 'L03':
        // The transcript is left out until asked for, and even then carries no meanings, since one
        // of them is the answer.
        return comprehension((comprehensionPrompt) => (voice, helps) => ({
          comprehensionPrompt,
          comprehensionAudio: stock.sentences.map((line, index) => ({
            id: line.id,
            label: speaker(index),
            audio: voice(line),
          })),
          ...(helps.transcript && {
            transcript: stock.sentences.map(({ id, display: text, romanization }) => ({
              id,
              text,
              pronunciation: romanization ?? '',
            })),
          }),
        }));
      case 'W01':
        // Spreading `false` adds nothing, so only stocks with the language 'lo' get the keys and
        // the spoken prompt.
        return typed(word, (voice, helps) => ({
          prompt: meaningOf(word),
          context: `${before}____${after}`,
          ...(stock.language === 'lo' && spellingHelp(voice, helps)),
        }));
      case 'W02':
        return typed(sentence, () => ({ prompt: meaningOf(sentence) }));
      case 'W03': {
        // Takes the first character with stroke data, which may belong to a later word than
        // `word`; `holder` makes the task count for the word it came from.
        const { word: holder = word, character = '' } = writableIn(words)[0] ?? {};
        return {
          words: [holder],
          solution: { type: 'handwriting', practiced: true },
          correctAnswer: '',
          show: () => ({ character }),
        };
      }
      default:
        // R06 ends up here. `stockOf` has removed words that share a meaning, so just one option
        // is right.
        return choice(words, meaningOf, (voice) => ({
          prompt: word.display,
          promptAudio: voice(word),
          pronunciations: readings([word]),
        }));
    }
  }

  const made = draft();
  const explained = /R0[345]|L03|W02/.test(kind) ? sentence : word;
  // For pairs, `correctAnswer` already lists each word with its meaning.
  const explanation =
    made.solution.type === 'pairs' ? '' : `${explained.display} = ${meaningOf(explained)}`;
  return { ...made, id, kind, explanation };
}

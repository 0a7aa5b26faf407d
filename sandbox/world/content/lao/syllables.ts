// Lao spelling is regular: a syllable's letters, its reading and its tone all follow from how it
// is written. So words are only written down in syllables, and the rest is worked out here.

import type { Material, Materials } from '../materials';
import { CONSONANTS, type Consonant, type ConsonantClass, VOWELS, type Vowel } from './letters';

const FINALS: Record<string, { roman: string; ipa: string; stops?: true }> = {
  ກ: { roman: 'k', ipa: 'k', stops: true },
  ດ: { roman: 't', ipa: 't', stops: true },
  ບ: { roman: 'p', ipa: 'p', stops: true },
  ງ: { roman: 'ng', ipa: 'ŋ' },
  ນ: { roman: 'n', ipa: 'n' },
  ມ: { roman: 'm', ipa: 'm' },
  ຍ: { roman: 'y', ipa: 'j' },
  ວ: { roman: 'o', ipa: 'w' },
};

/** The tones of Vientiane, as pitch from 1 (low) to 5. */
const TONES: Record<
  'plain' | 'long' | 'short' | '່' | '້' | '໊' | '໋',
  Record<ConsonantClass, string>
> = {
  plain: { cons_high: '13', cons_middle: '13', cons_low: '35' },
  long: { cons_high: '31', cons_middle: '31', cons_low: '52' },
  short: { cons_high: '35', cons_middle: '35', cons_low: '33' },
  '່': { cons_high: '33', cons_middle: '33', cons_low: '33' },
  '້': { cons_high: '31', cons_middle: '52', cons_low: '52' },
  '໊': { cons_high: '52', cons_middle: '52', cons_low: '52' },
  '໋': { cons_high: '13', cons_middle: '13', cons_low: '13' },
};

const RAISED = '⁰¹²³⁴⁵';

interface Spelling {
  /** One consonant, or two: ຫ before a low one, or one with a rounding ວ. */
  initial: { written: string; consonant: Consonant }[];
  vowel: Vowel;
  writtenVowel: string;
  final: string | null;
  mark: '່' | '້' | '໊' | '໋' | null;
}

function spellingOf(syllable: string): Spelling {
  const mark = (/[່້໊໋]/.exec(syllable)?.[0] ?? null) as Spelling['mark'];
  const [, lead = '', body = ''] = /^([ເແໂໃໄ]?)(.*)$/.exec(syllable.replace(/[່້໊໋]/, '')) ?? [];
  // One consonant is tried first: the ວ of ແກ້ວ is its final.
  for (const length of /^(ຫ[ງຍລວຼ]|.ວ)/.test(body) ? [1, 2] : [1]) {
    const initial = [...body.slice(0, length)].flatMap((written) => {
      const consonant = CONSONANTS.find(
        ({ letter }) => letter === (written === 'ຼ' ? 'ລ' : written),
      );
      return consonant ? [{ written, consonant }] : [];
    });
    if (initial.length < length) continue;
    const rest = lead + body.slice(length);
    const open = VOWELS.find(({ letter }) => letter === rest);
    if (open) return { initial, vowel: open, writtenVowel: rest, final: null, mark };
    const [writtenVowel, final] = [rest.slice(0, -1), rest.slice(-1)];
    const vowel = VOWELS.find(({ closed }) => closed !== '' && closed === writtenVowel);
    if (vowel && FINALS[final]) return { initial, vowel, writtenVowel, final, mark };
  }
  throw new Error(`${syllable} is not one Lao syllable.`);
}

function readingOf({ initial, vowel, final, mark }: Spelling) {
  const [first, second] = initial.map(({ consonant }) => consonant);
  if (!first) throw new Error('A syllable begins with a consonant.');
  const silent = first.letter === 'ຫ' && second;
  const onset = silent ? second : first;
  const glide = second && !silent ? 'w' : '';
  const ending = final ? FINALS[final] : undefined;
  const short = vowel.classification === 'vowel_short';
  const stops = ending ? ending.stops : short;
  const tone = TONES[mark ?? (stops ? (short ? 'short' : 'long') : 'plain')][first.consonantClass];
  const pitch = [...tone].map((level) => RAISED[Number(level)]).join('');
  return {
    romanization: `${onset.roman}${glide}${vowel.roman}${ending?.roman ?? ''}`,
    phonetic: `${onset.ipa}${glide}${vowel.ipa}${ending?.ipa ?? (short ? 'ʔ' : '')}${pitch}`,
  };
}

/** The syllable's material, written up with its letters when it is met for the first time. */
export function laoSyllable(materials: Materials, display: string): Material {
  const known = materials.find('lo_syllable', display);
  if (known) return known;
  const spelling = spellingOf(display);
  const { initial, vowel, writtenVowel, final, mark } = spelling;
  const part = (letter: string, surfaceForm = letter) => ({
    surfaceForm,
    material: materials.get('lo_letter', letter),
  });
  return materials.add({
    type: 'lo_syllable',
    display,
    ...readingOf(spelling),
    parts: [
      ...initial.map(({ consonant, written }) => part(consonant.letter, written)),
      part(vowel.letter, writtenVowel),
      ...[final, mark].flatMap((letter) => (letter ? [part(letter)] : [])),
    ],
  });
}

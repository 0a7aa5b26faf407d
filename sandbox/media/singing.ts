import type { Sound, Voice } from './speech';

/** The pitch at the start, the middle and the end of a syllable. */
type Contour = readonly [number, number, number];

const RATE = 22_050;
const PITCH = [210, 140] as const;
const LONGEST = 40;

const NEUTRAL: Contour = [1, 0.98, 0.95];

/** The four tones of Chinese (level, rising, dipping, falling), then Lao's low and high falling. */
const TONES: readonly Contour[] = [
  [1.35, 1.35, 1.35],
  [0.95, 1.05, 1.35],
  [0.92, 0.74, 1.08],
  [1.4, 1.1, 0.76],
  [0.82, 0.8, 0.79],
  [1.4, 1.3, 0.95],
];

/** Macron, acute, caron and grave, once they are parted from their vowel. */
const TONE_MARKS = '\u0304\u0301\u030c\u0300';

/** One tone for each group of vowels, from its mark or from the number behind its syllable. */
function pinyinTones(word: string): Contour[] {
  const syllables = [...word.matchAll(/((?:[aeiouv]\p{M}*)+)(?:[ngr]*([0-5]))?/gu)];
  return (syllables.length > 0 ? syllables : [[word, word]]).map(([, vowels = '', number]) => {
    const marked = [...TONE_MARKS].findIndex((mark) => vowels.includes(mark));
    const tone = number ? Number(number) - 1 : marked;
    return (tone < 4 && TONES[tone]) || NEUTRAL;
  });
}

/** A syllable has about three letters, which pick its tone. */
function inventedTones(word: string): Contour[] {
  return (word.match(/.{1,3}/gu) ?? []).map((letters) => {
    const sum = [...letters].reduce((total, letter) => total + (letter.codePointAt(0) ?? 0), 0);
    return TONES[sum % TONES.length] ?? NEUTRAL;
  });
}

/** One sung note per syllable; a syllable alone is held longer, so that its tone can be heard. */
export function sing(text: string, voice: Voice): Sound {
  const words = text
    .normalize('NFD')
    .toLowerCase()
    .match(/[\p{L}\p{M}\p{N}]+/gu);
  const notes = (words ?? ['a'])
    .flatMap((word) => (/^[a-z]/.test(word) ? pinyinTones(word) : inventedTones(word)))
    .slice(0, LONGEST);
  const length = Math.round(RATE * (notes.length === 1 ? 0.55 : 0.3));
  const samples = new Int16Array(notes.length * length);
  notes.forEach(([start, middle, end], index) => {
    let phase = 0;
    for (let at = 0; at < length; at++) {
      const share = at / length;
      const bend =
        share < 0.5
          ? start + (middle - start) * share * 2
          : middle + (end - middle) * (share - 0.5) * 2;
      phase += (2 * Math.PI * PITCH[voice] * bend) / RATE;
      const wave = Math.sin(phase) + 0.5 * Math.sin(2 * phase) + 0.25 * Math.sin(3 * phase);
      const loudness = Math.sin(Math.PI * share) ** 0.6 * 0.17;
      samples[index * length + at] = Math.round(wave * loudness * 32_767);
    }
  });
  return { rate: RATE, samples };
}

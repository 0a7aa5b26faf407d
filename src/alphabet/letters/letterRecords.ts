import { z } from 'zod';
import { itemsOf, maybe, maybeTexts, text } from '../../core/http/shapeParts';

export type LetterClassification = 'consonant' | 'vowel' | 'tone_mark' | 'other';

const letter = z.object({
  /** A vowel or tone mark may be a lone combining mark. */
  unicodeChar: text,
  /** The transcription stands without slashes. */
  ...maybeTexts('ipaPhonetic', 'name'),
  example: maybe(maybeTexts('text', 'hint')),
});

export interface AlphabetLetter extends Readonly<z.infer<typeof letter>> {
  readonly id: string;
  readonly classification: LetterClassification;
  /** Of a consonant its tone class: "cons_middle", "cons_high" or "cons_low". */
  readonly subtype: string;
  /** The position within its classification. */
  readonly sortOrder: number;
  readonly noAudio: boolean;
  /** Never played: every play asks for an address of its own. */
  readonly audioUrl: string | null;
}

export const letterList = itemsOf<AlphabetLetter>(letter);

export interface LetterAudio {
  readonly status: string;
  readonly playback?: { readonly url: string };
}

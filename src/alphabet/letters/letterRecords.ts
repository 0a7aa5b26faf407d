export type LetterClassification = 'consonant' | 'vowel' | 'tone_mark' | 'other';

export interface AlphabetLetter {
  readonly id: string;
  /** A vowel or tone mark may be a lone combining mark. */
  readonly unicodeChar: string;
  readonly classification: LetterClassification;
  /** Of a consonant its tone class: "cons_middle", "cons_high" or "cons_low". */
  readonly subtype: string;
  /** Without slashes; may be empty. */
  readonly ipaPhonetic: string;
  readonly name: string;
  /** The position within its classification. */
  readonly sortOrder: number;
  readonly noAudio: boolean;
  /** Never played: every play asks for an address of its own. */
  readonly audioUrl: string | null;
  readonly example?: { readonly text: string; readonly hint: string | null } | null | undefined;
}

export interface LetterAudio {
  readonly status: string;
  readonly playback?: { readonly url: string };
}

/** The address to play; null where there is no recording. */
export const addressOf = (audio: LetterAudio | null | undefined): string | null =>
  (audio?.status === 'available' && audio.playback?.url) || null;

/*
 * Turns a stored material into the record that the app receives: materialOnWire() copies the text
 * fields and joins them with the senses and the sound. inSnakeCase() can then rename the keys of
 * such a record.
 */
import type { ContentAudio, LearningMaterial } from '../../../src/learning/data/material';
import type { Media } from '../../media/Media';
import { type Material, otherLanguage } from './materials';

/** The sound of a material, for every learning feature. */
export function audioOf(media: Media, material: Material): ContentAudio {
  // Availability is asked first, so an archived material is silent even if its own audio says
  // "available".
  const { audio, availability, spoken, display, language } = material;
  if (availability !== 'current') return { status: 'unavailable' };
  if (audio !== 'available') return { status: audio };
  return { status: audio, playback: media.speech(spoken ?? display, language) };
}

export const isSentence = ({ type }: Material): boolean => type.endsWith('_sentence');

/** A sentence is translated; whatever is shorter is explained. */
export function sensesOf(material: Material) {
  // Both lists are present either way, one of them empty. Of a sentence's translations, the first
  // is the primary one.
  const language = otherLanguage(material.language);
  const { meanings } = material;
  return isSentence(material)
    ? {
        meanings: [],
        translations: meanings.map((text, index) => ({ language, text, isPrimary: index === 0 })),
      }
    : { meanings: meanings.map((definition) => ({ language, definition })), translations: [] };
}

export function materialOnWire(media: Media, material: Material): LearningMaterial {
  const { type, language, display, phonetic, romanization } = material;
  const audio = audioOf(media, material);
  return { type, language, display, phonetic, romanization, ...sensesOf(material), audio };
}

/** The same record as the older services of the backend spell it. */
export function inSnakeCase(value: unknown): unknown {
  // Arrays come first because they are objects to typeof too. Only keys change: lessonId becomes
  // lesson_id, its value stays. Meant for plain data, as a Map or Date would come out as {}.
  if (Array.isArray(value)) return value.map(inSnakeCase);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, member]) => [
      key.replace(/[A-Z]/g, (capital) => `_${capital.toLowerCase()}`),
      inSnakeCase(member),
    ]),
  );
}

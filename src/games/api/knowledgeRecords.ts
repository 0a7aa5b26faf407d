import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  byKind,
  itemsOf,
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
  text,
} from '../../core/http/shapeParts';
import { audioShape } from '../../learning/data/audioShape';

/** A member that no screen breaks without, whatever it holds. */
export const unchecked = <Type>() => z.custom<Type>().optional();

const spoken = z.object({
  ...maybeTexts('text', 'pronunciation', 'meaning'),
  audio: audioShape.nullish(),
});

/** Something of the learned language that can be read and heard. */
interface GameSpoken extends z.infer<typeof spoken> {}

/** The player tells its clips apart by their ids. */
export const spokenItem = { id: text, ...spoken.shape };

export interface GameWordPart extends GameSpoken {
  id: string;
}

const parts = { parts: listOf(spokenItem) };

const vocabularyCard = z.object({
  breakdown: byKind('mode', { whole_word: { note: maybeText }, parts }, parts),
  mapping: maybe(maybeTexts('targetText', 'explanation')),
  example: maybe({ ...spoken.shape, contentId: unchecked<string>() }),
  tip: maybe(maybeTexts('text')),
});

export interface GameVocabularyCard extends z.infer<typeof vocabularyCard> {}

const knowledge = z.object({
  ...spokenItem,
  details: maybe({ contentType: unchecked<string>(), vocabularyCard: vocabularyCard.nullish() }),
});

export interface GameKnowledgeItem extends z.infer<typeof knowledge> {
  revisionId: string;
}

export const knowledgeItem = z.custom<GameKnowledgeItem>(fits(knowledge));

export const studyMaterial = byKind('itemType', {
  content: { material: knowledgeItem },
  text: { body: text },
  dialogue: {
    roles: listOf({ key: unchecked<string>(), name: maybeText }),
    lines: listOf({ roleKey: unchecked<string>(), material: knowledgeItem }),
  },
});

export type GameStudyMaterial = z.infer<typeof studyMaterial>;

const libraryEntry = {
  knowledge: z.array(knowledgeItem),
  notes: maybeTextList,
  keySentences: maybeListOf(spokenItem),
};

export interface GameLibraryEntry extends z.infer<z.ZodObject<typeof libraryEntry>> {
  courseId: string;
  lessonId: string;
}

/** A lesson's sentence that is worth knowing by heart. */
export interface GameKeySentence extends GameWordPart {}

export const library = itemsOf<GameLibraryEntry>(z.object(libraryEntry));

/** How a text begins that says how the lesson's words are used. */
export const USAGE_NOTE = '本课用法：';

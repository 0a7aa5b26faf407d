import type { ContentAudio } from '../../learning/data/material';

/** Something of the learned language that can be read and heard. */
export interface GameSpoken {
  text: string;
  pronunciation: string;
  meaning: string;
  audio: ContentAudio;
}

export interface GameWordPart extends GameSpoken {
  id: string;
}

export interface GameVocabularyCard {
  breakdown: { mode: 'parts'; parts: GameWordPart[] } | { mode: 'whole_word'; note: string };
  mapping?: { targetText: string; explanation: string } | undefined;
  example?: (GameSpoken & { contentId: string }) | undefined;
  tip?: { text: string } | undefined;
}

export interface GameKnowledgeItem extends GameSpoken {
  id: string;
  revisionId: string;
  details?: { contentType?: string; vocabularyCard?: GameVocabularyCard | undefined };
}

export type GameStudyMaterial =
  | { itemType: 'content'; material: GameKnowledgeItem }
  | { itemType: 'text'; body: string }
  | {
      itemType: 'dialogue';
      roles: { key: string; name: string }[];
      lines: { roleKey: string; material: GameKnowledgeItem }[];
    };

export interface GameStudy {
  groupId: string;
  teaching?: { groupId: string; materials: GameStudyMaterial[] };
}

export interface GameKeySentence extends GameSpoken {
  id: string;
}

export interface GameLibraryEntry {
  courseId: string;
  lessonId: string;
  knowledge: GameKnowledgeItem[];
  notes?: string[];
  keySentences?: GameKeySentence[];
}

/** How a text begins that says how the lesson's words are used. */
export const USAGE_NOTE = '本课用法：';

import type { ContentAudio } from '../../learning/data/material';

/** A language that is learned, or that of the interface. */
export type GameLanguage = 'zh' | 'lo';

export interface GameQuestionItem {
  id: string;
  text: string;
  audio?: ContentAudio | undefined;
}

export interface GamePair {
  leftId: string;
  rightId: string;
}

export interface GameClozeMaterial {
  before: string;
  after: string;
  meaning: string | null;
  audioAvailable: boolean;
  /** Handed out only after it was asked for. */
  audio?: ContentAudio | undefined;
  speakerName?: string | undefined;
}

export interface GameDialogueSegment {
  id: string;
  label: string;
  audio: ContentAudio;
}

export interface GameReadingLine {
  id: string;
  text: string;
  pronunciation: string | null;
  audio: ContentAudio;
  speakerName?: string | undefined;
}

export interface GameTranscriptLine {
  id: string;
  text: string;
  pronunciation?: string | undefined;
  meaning?: string | undefined;
}

export interface GameLookupWord {
  id: string;
  text: string;
  meaning: string;
  audio: ContentAudio;
}

export interface GameSpellingHelp {
  characterCount: number;
  keys: string[];
  nextCharacter?: string | undefined;
}

export interface GameQuestion {
  id: string;
  /** "R01" to "R06" reading, "L01" to "L03" listening, "W01" to "W03" writing. */
  kind: string;
  stage?: string;
  knowledgeIds: string[];
  instruction: Record<GameLanguage, string>;
  prompt: string;
  context?: string;
  comprehensionPrompt?: string;
  submissionMode?: string;
  options?: GameQuestionItem[];
  left?: GameQuestionItem[];
  right?: GameQuestionItem[];
  matchedPairs?: GamePair[];
  tokens?: GameQuestionItem[];
  /** By the exact text that is shown. */
  pronunciations?: Record<string, string>;
  audio?: ContentAudio;
  promptAudio?: ContentAudio;
  comprehensionAudio?: GameDialogueSegment[];
  cloze?: GameClozeMaterial;
  transcript?: GameTranscriptLine[];
  readingPassage?: { title?: string; lines: GameReadingLine[] };
  lookupTokens?: { id: string; text: string }[];
  lookupWord?: GameLookupWord;
  spellingHelp?: GameSpellingHelp;
  character?: string;
}

export type GameAnswer =
  | { type: 'choice'; optionId: string }
  | ({ type: 'pair' } & GamePair)
  | { type: 'pairs'; pairs: GamePair[] }
  | { type: 'tokens'; tokenIds: string[] }
  | { type: 'text'; text: string }
  | { type: 'handwriting'; practiced: true };

export interface GameFeedback {
  outcome: 'correct' | 'incorrect' | 'practiced';
  questionComplete: boolean;
  queuedForReview: boolean;
  correctAnswer: string;
  explanation?: string | undefined;
  retry?: {
    canRetry: boolean;
    remainingAttempts: number;
    answerRevealed?: boolean;
    /** Present while pairs are left to match. */
    leftId?: string | undefined;
  };
}

import type { GameAnswer, GameFeedback, GameLanguage, GameQuestion } from '../api/questionRecords';
import type { Clip } from '../audio/gamePlayer';

/** What only the server can tell. A test offers none of it. */
export interface QuestionHelps {
  readonly onClozeAudio?: (() => Promise<Clip>) | undefined;
  readonly onTranscript?: (() => void) | undefined;
  readonly onWordLookup?: ((knowledgeId: string) => void) | undefined;
  readonly onSpellingHint?: ((text: string) => void) | undefined;
}

/** What the renderer gives the view of each kind. */
export interface QuestionViewProps extends QuestionHelps {
  readonly question: GameQuestion;
  readonly feedback?: GameFeedback | undefined;
  /** The language that is learned. */
  readonly language: GameLanguage;
  readonly locale: GameLanguage;
  readonly fullExperience: boolean;
  readonly showPhonetics: boolean;
  readonly disabled: boolean;
  readonly audioDisabled: boolean;
  readonly onAnswer: (answer: GameAnswer) => Promise<void>;
  readonly onSelectionAudioChange?: ((playing: boolean) => void) | undefined;
  readonly onDrawingChange?: ((drawing: boolean) => void) | undefined;
}

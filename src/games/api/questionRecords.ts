/*
 * Defines the questions of a game, the answers to them and the feedback that follows. Smaller
 * shapes for items, cloze texts, reading lines and spelling help feed into `question`, and the
 * interfaces are inferred from the same shapes, so check and type change together. `gameQuestion`
 * and `gameFeedback` join a run-time check to a wider interface, for use inside larger records.
 * Answers have two forms: `GameAnswer` for sending and `givenAnswer` for reading back.
 */
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  byKind,
  maybe,
  maybeListOf,
  maybeText,
  maybeTexts,
  text,
  textList,
  texts,
} from '../../core/http/shapeParts';
import { audioShape } from '../../learning/data/audioShape';
import { spokenItem, unchecked } from './knowledgeRecords';

/** A language that is learned, or that of the interface. */
export type GameLanguage = 'zh' | 'lo';

export interface GamePair {
  leftId: string;
  rightId: string;
}

/**
 * An entry need only be an object; its two ids are typed but not verified, both in matched pairs
 * and in given answers.
 */
const pairs = z.array(z.custom<GamePair>(fits(z.object({}))));
const audio = audioShape.nullish();
const item = z.object(spokenItem);
const choices = z.array(item).nullish();
/**
 * A segment must bring its audio, unlike the question's own clips, which may be null or absent.
 */
const segment = { id: text, label: maybeText, audio: audioShape };
const line = z.object({ ...spokenItem, speakerName: maybeText });
const cloze = z.object({
  ...maybeTexts('before', 'after', 'meaning', 'speakerName'),
  audioAvailable: unchecked<boolean>(),
  /** Handed out only after it was asked for. */
  audio,
});
const spellingHelp = z.object({
  characterCount: unchecked<number>(),
  keys: textList,
  nextCharacter: maybeText,
});

/**
 * No member is tied to `kind` by this shape. A reader must therefore allow for `cloze`, `left` or
 * `tokens` being null or absent, even where the kind suggests them.
 */
const question = z.object({
  ...texts('kind', 'prompt'),
  ...maybeTexts('context', 'comprehensionPrompt', 'character'),
  knowledgeIds: textList,
  instruction: z.object(maybeTexts('zh', 'lo')),
  options: choices,
  left: choices,
  right: choices,
  tokens: choices,
  matchedPairs: pairs.nullish(),
  /** By the exact text that is shown. */
  pronunciations: z.record(text, maybeText).nullish(),
  audio,
  promptAudio: audio,
  comprehensionAudio: maybeListOf(segment),
  cloze: cloze.nullish(),
  transcript: choices,
  readingPassage: maybe({ title: maybeText, lines: z.array(line) }),
  lookupTokens: maybeListOf({ id: unchecked<string>(), text }),
  lookupWord: item.nullish(),
  spellingHelp: spellingHelp.nullish(),
});

export interface GameQuestionItem extends z.infer<typeof item> {}
export interface GameDialogueSegment extends z.infer<z.ZodObject<typeof segment>> {}
export interface GameReadingLine extends z.infer<typeof line> {}

export interface GameClozeMaterial extends z.infer<typeof cloze> {}
export interface GameSpellingHelp extends z.infer<typeof spellingHelp> {}

export interface GameQuestion extends z.infer<typeof question> {
  id: string;
  /** "R01" to "R06" reading, "L01" to "L03" listening, "W01" to "W03" writing. */
  kind: string;
  stage?: string;
  submissionMode?: string;
}

/**
 * `z.custom` passes the value on as it came, so members outside the shape, such as
 * `submissionMode`, are kept where a plain `z.object` would drop them. They are typed but not
 * verified.
 */
export const gameQuestion = z.custom<GameQuestion>(fits(question));

/** As it is sent. */
export type GameAnswer =
  | { type: 'choice'; optionId: string }
  | ({ type: 'pair' } & GamePair)
  | { type: 'pairs'; pairs: GamePair[] }
  | { type: 'tokens'; tokenIds: string[] }
  | { type: 'text'; text: string }
  | { type: 'handwriting'; practiced: true };

/** As it comes back with a test's result. */
export const givenAnswer = byKind('type', {
  pair: { leftId: unchecked<string>() },
  handwriting: { practiced: unchecked<true>() },
  choice: { optionId: unchecked<string>() },
  pairs: { pairs },
  tokens: { tokenIds: textList },
  text: { text: maybeText },
});

const feedback = z.object(maybeTexts('correctAnswer', 'explanation'));

/**
 * Only the two optional texts are checked; `outcome`, `questionComplete` and the retry details
 * rest on the type alone.
 */
export interface GameFeedback extends z.infer<typeof feedback> {
  outcome: 'correct' | 'incorrect' | 'practiced';
  questionComplete: boolean;
  queuedForReview: boolean;
  retry?: {
    canRetry: boolean;
    remainingAttempts: number;
    answerRevealed?: boolean;
    /** Present while pairs are left to match. */
    leftId?: string | undefined;
  };
}

export const gameFeedback = z.custom<GameFeedback>(fits(feedback));

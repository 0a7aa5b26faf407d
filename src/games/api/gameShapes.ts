// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  byKind,
  drawables,
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
  text,
  textList,
  texts,
} from '../../core/http/shapeParts';
import { audioShape } from '../../learning/data/audioShape';

const audio = audioShape.nullish();
const wording = maybeTexts('text', 'pronunciation', 'meaning');
const spoken = { ...wording, audio };
/** The player tells its clips apart by their ids. */
const item = { id: text, ...spoken };

/**
 * Each level of `details` may be missing, so an item without a vocabulary card still passes. Once
 * a card is there, its breakdown is checked according to `mode`.
 */
const knowledge = z.object({
  ...item,
  details: maybe({
    vocabularyCard: maybe({
      breakdown: byKind('mode', { whole_word: { note: maybeText } }, { parts: listOf(item) }),
      mapping: maybe(maybeTexts('targetText', 'explanation')),
      example: maybe(spoken),
      tip: maybe(wording),
    }),
  }),
});

/**
 * Content and dialogue lines hold the same `knowledge` shape, while plain text needs just a
 * `body`.
 */
const studyMaterial = byKind('itemType', {
  content: { material: knowledge },
  text: { body: text },
  dialogue: { roles: listOf({ name: maybeText }), lines: listOf({ material: knowledge }) },
});

/**
 * Shared by the options, both matching columns, the tokens, the transcript and the library's key
 * sentences. Each may be absent, but an entry that is there needs an `id`.
 */
const choices = maybeListOf(item);

/**
 * One flat shape serves the different kinds of question, so most members are optional. Only
 * `kind`, `prompt`, `knowledgeIds` and `instruction` are declared without a form that allows for
 * absence.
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
  matchedPairs: maybeListOf({}),
  pronunciations: z.record(text, maybeText).nullish(),
  audio,
  promptAudio: audio,
  comprehensionAudio: maybeListOf({ id: text, label: maybeText, audio: audioShape }),
  cloze: maybe({ ...maybeTexts('before', 'after', 'meaning', 'speakerName'), audio }),
  transcript: choices,
  readingPassage: maybe({ title: maybeText, lines: listOf({ ...item, speakerName: maybeText }) }),
  lookupTokens: maybeListOf({ text }),
  lookupWord: maybe(item),
  spellingHelp: maybe({ keys: textList, nextCharacter: maybeText }),
});

/**
 * For `pairs` the entries need only be objects; the ids in them are not looked at.
 */
const answer = byKind('type', {
  text: { text: maybeText },
  tokens: { tokenIds: textList },
  pairs: { pairs: listOf({}) },
});
const verdict = maybeTexts('correctAnswer', 'explanation');
const score = drawables('questionCount', 'correctQuestionCount');

/**
 * Several shapes serve in two places: `question` for the current question and the assessed items,
 * `verdict` for the feedback and those items, `score` for the assessment and its history.
 * Loosening one loosens both of its uses.
 */
export const isAttempt = fits(
  z.object({
    id: text,
    title: maybeText,
    capabilities: maybe({ skipQuestionKinds: textList }),
    progress: z.object(drawables('baseCompleted', 'baseTotal')),
    knowledge: z.array(knowledge),
    learnedKnowledgeIds: textList,
    study: maybe({ teaching: maybe({ materials: z.array(studyMaterial) }) }),
    question: question.nullish(),
    feedback: maybe(verdict),
    review: maybe({ knowledgeIds: maybeTextList }),
    summary: maybe({
      ...drawables('knowledgeCount', 'answered', 'corrected', 'practiced'),
      weakKnowledgeIds: textList,
    }),
    assessmentResult: maybe({
      ...score,
      items: listOf({ question, answer, ...verdict }),
    }),
    assessmentHistory: maybeListOf(score),
    excludedQuestionKinds: maybeTextList,
    coverageByAbility: maybeListOf({}),
  }),
);

/**
 * Entries reuse `knowledge`, so one malformed item is enough to fail the check for the whole
 * answer.
 */
export const isLibrary = fits(
  z.object({
    items: listOf({ knowledge: z.array(knowledge), notes: maybeTextList, keySentences: choices }),
  }),
);

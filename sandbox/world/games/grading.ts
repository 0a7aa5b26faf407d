/*
 * Judges an answer against the solution of its question. isRight throws through demand when the
 * answer does not fit the question, and returns false when it fits but is wrong, so a caller can
 * refuse the one and count the other as a try. It changes nothing itself.
 */
import type {
  GameAnswer,
  GamePair,
  GameQuestion,
  GameQuestionItem,
} from '../../../src/games/api/questionRecords';
import { Failure } from '../../answers';

/**
 * The assertion in the return type also narrows the value for the code after the call.
 */
export function demand(holds: unknown, message: string): asserts holds {
  if (!holds) throw new Failure('VALIDATION_ERROR', message);
}

function textOf(items: GameQuestionItem[] | null | undefined, id: string): string {
  const item = items?.find((one) => one.id === id);
  demand(item, 'The question has no such item.');
  return item.text ?? '';
}

/**
 * Composed and decomposed letters become equal, and spaces and punctuation do not count: "25,000"
 * and "25 000" both become "25000".
 */
const bare = (text: string) => text.normalize('NFC').replace(/[\s\p{P}]/gu, '');

/** Refuses an answer of the wrong type or with a foreign id. */
export function isRight(question: GameQuestion, solution: GameAnswer, answer: GameAnswer): boolean {
  if (solution.type === 'pairs') {
    // Looks up both texts just to refuse foreign ids.
    const fits = ({ leftId, rightId }: GamePair) => {
      textOf(question.left, leftId);
      textOf(question.right, rightId);
      return solution.pairs.some((pair) => pair.leftId === leftId && pair.rightId === rightId);
    };
    if (question.submissionMode !== 'whole_question') {
      demand(answer.type === 'pair', 'One pair is expected.');
      demand(
        !question.matchedPairs?.some(({ leftId }) => leftId === answer.leftId),
        'It is matched already.',
      );
      return fits(answer);
    }
    demand(answer.type === 'pairs', 'All pairs are expected.');
    // Counting distinct left ids keeps a right pair sent twice from filling the place of a missing
    // one.
    return (
      new Set(answer.pairs.filter(fits).map(({ leftId }) => leftId)).size ===
        solution.pairs.length && answer.pairs.length === solution.pairs.length
    );
  }
  if (solution.type === 'choice' && answer.type === 'choice') {
    // Compares texts, so another option with the same words is right too.
    return (
      textOf(question.options, answer.optionId) === textOf(question.options, solution.optionId)
    );
  }
  if (solution.type === 'tokens' && answer.type === 'tokens') {
    // Two blocks with the same word may change places.
    const sentence = (ids: string[]) => ids.map((id) => textOf(question.tokens, id)).join(' ');
    return sentence(answer.tokenIds) === sentence(solution.tokenIds);
  }
  if (solution.type === 'text' && answer.type === 'text') {
    demand(answer.text.trim(), 'The answer is blank.');
    return bare(answer.text) === bare(solution.text);
  }
  demand(solution.type === answer.type, 'The question takes another type of answer.');
  // What is left, such as handwriting, is not judged: the matching type is enough.
  return true;
}

import type { GameAssessmentItem } from '../api/attemptRecords';
import type { GameLanguage, GameQuestion, GameQuestionItem } from '../api/questionRecords';
import { gameRendererCopy } from '../kit/gameRendererCopy';

const textOf = (items: GameQuestionItem[] | null | undefined, id: string | undefined) =>
  items?.find((item) => item.id === id)?.text ?? '';

export function askedText(question: GameQuestion, locale: GameLanguage): string {
  const asked = question.comprehensionPrompt || question.prompt || question.instruction[locale];
  return [asked, question.context].filter(Boolean).join('\n');
}

export function answerText({ question, answer }: GameAssessmentItem, locale: GameLanguage): string {
  const { kind, options, tokens, right } = question;
  const left = question.left ?? [];
  const leftSide = (leftId: string) =>
    kind === 'L02'
      ? `${gameRendererCopy[locale].audio} ${left.findIndex(({ id }) => id === leftId) + 1}`
      : textOf(left, leftId);
  switch (answer.type) {
    case 'choice':
      return textOf(options, answer.optionId);
    case 'text':
      return answer.text ?? '';
    case 'tokens':
      return answer.tokenIds.map((id) => textOf(tokens, id)).join(' / ');
    case 'pairs':
      return answer.pairs
        .map(({ leftId, rightId }) => `${leftSide(leftId)} → ${textOf(right, rightId)}`)
        .join('\n');
    default:
      return '';
  }
}

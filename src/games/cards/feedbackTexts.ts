import type { TextChooser } from '../../core/i18n/useText';
import type { GameFeedback } from '../api/questionRecords';

const canRetry = ({ outcome, retry }: GameFeedback) =>
  outcome === 'incorrect' && retry?.canRetry === true;

const isRevealed = (feedback: GameFeedback) =>
  !canRetry(feedback) && feedback.retry?.answerRevealed !== false;

const shownAnswer = (feedback: GameFeedback) =>
  isRevealed(feedback) && feedback.correctAnswer?.trim() ? feedback.correctAnswer : null;

function triesLeft({ retry }: GameFeedback, text: TextChooser): string {
  const left = retry?.remainingAttempts;
  return text(`再试一次，还可以尝试 ${left} 次。`, `ລອງອີກຄັ້ງ ຍັງລອງໄດ້ອີກ ${left} ຄັ້ງ`);
}

const lookAgain = (text: TextChooser) => text('可以回看知识后继续练习。', 'ສາມາດເບິ່ງຄວາມຮູ້ແລ້ວຝຶກຕໍ່');

export function feedbackTitle(
  { outcome, queuedForReview }: GameFeedback,
  text: TextChooser,
): string {
  if (outcome === 'correct') return text('答对了', 'ຕອບຖືກແລ້ວ');
  if (outcome === 'practiced') return text('已练习', 'ຝຶກແລ້ວ');
  return queuedForReview
    ? text('再接再厉 · 已加入错题重练', 'ພະຍາຍາມຕໍ່ · ເພີ່ມເຂົ້າຝຶກຂໍ້ທີ່ຜິດແລ້ວ')
    : text('暂不正确', 'ຍັງບໍ່ຖືກ');
}

/** The correct answer, where it is revealed, and the one line that follows it. */
export function feedbackDetails(feedback: GameFeedback, mistakeReview: boolean, text: TextChooser) {
  const { outcome, explanation, correctAnswer } = feedback;
  if (outcome !== 'incorrect')
    return { answer: null, note: (mistakeReview && explanation) || null };
  if (canRetry(feedback)) return { answer: null, note: triesLeft(feedback, text) };
  const answer = shownAnswer(feedback);
  if (!explanation) return { answer, note: answer ? null : lookAgain(text) };
  const explains = isRevealed(feedback) && explanation.trim() !== correctAnswer?.trim();
  return { answer, note: explains ? explanation : null };
}

export function continueTitle(feedback: GameFeedback, mistakeReview: boolean, text: TextChooser) {
  if (feedback.queuedForReview) return text('记住了，继续', 'ຈື່ແລ້ວ ສືບຕໍ່');
  if (mistakeReview) return text('继续下一题', 'ໄປຂໍ້ຕໍ່ໄປ');
  if (canRetry(feedback)) return text('再试一次', 'ລອງອີກຄັ້ງ');
  if (feedback.retry?.leftId && !feedback.questionComplete) return text('继续配对', 'ຈັບຄູ່ຕໍ່');
  return text('继续', 'ສືບຕໍ່');
}

/** For screen readers. It gives away no answer that the panel hides. */
export function feedbackAnnouncement(feedback: GameFeedback, text: TextChooser): string {
  if (feedback.outcome !== 'incorrect') return feedbackTitle(feedback, text);
  const wrong = text('暂不正确，', 'ຍັງບໍ່ຖືກ ');
  if (canRetry(feedback)) return wrong + triesLeft(feedback, text);
  const answer = shownAnswer(feedback);
  return wrong + (answer ? `${text('正确答案', 'ຄຳຕອບທີ່ຖືກ')}：${answer}` : lookAgain(text));
}

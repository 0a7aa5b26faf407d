import type { GameFeedback } from '../api/questionRecords';
import { continueTitle, feedbackAnnouncement, feedbackDetails } from './feedbackTexts';

const zh = (chinese: string) => chinese;
const wrong: GameFeedback = {
  outcome: 'incorrect',
  questionComplete: true,
  queuedForReview: false,
  correctAnswer: '茶',
};
const retry = { canRetry: false, remainingAttempts: 0 };

test.each<[Partial<GameFeedback>, string | null, string | null, string]>([
  [
    { retry: { canRetry: true, remainingAttempts: 2 } },
    null,
    '再试一次，还可以尝试 2 次。',
    '再试一次',
  ],
  [{ correctAnswer: '  ' }, null, '可以回看知识后继续练习。', '继续'],
  [{ explanation: ' 茶 ', queuedForReview: true }, '茶', null, '记住了，继续'],
  [{ explanation: 'ຊາ', retry: { ...retry, answerRevealed: false } }, null, null, '继续'],
  [
    { outcome: 'correct', questionComplete: false, retry: { ...retry, leftId: 'a' } },
    null,
    null,
    '继续配对',
  ],
])('%j', (change, answer, note, title) => {
  const feedback = { ...wrong, ...change };
  expect(feedbackDetails(feedback, false, zh)).toEqual({ answer, note });
  expect(continueTitle(feedback, false, zh)).toBe(title);
  expect(feedbackAnnouncement(feedback, zh).includes('茶')).toBe(answer !== null);
});

import { ForbiddenError } from '../../core/errors/appError';
import { chatSendError } from './sendErrors';
import { editEmoji, graphemeCount } from './textRules';

test.each(['👨‍👩‍👧‍👦', '🇱🇦', '❤️', 'ນີ້'])('%s is one character', (text) => {
  expect(graphemeCount(text.repeat(1000))).toBe(1000);
});

test.each([
  ['ab', 2, 2, '😀', 'ab😀', 4],
  ['a🇨🇳', 5, 5, null, 'a', 1],
  ['a🇨🇳', 3, 3, null, 'a', 1],
  ['a🇨🇳', 3, 3, '😀', 'a😀', 3],
  ['a🇨🇳b', 2, 3, null, 'ab', 1],
  ['ab', 0, 0, null, 'ab', 0],
  ['abc', 2, 1, null, 'ac', 1],
  ['ab', 9, 9, null, 'a', 1],
])('%s from %i to %i with %s gives %s', (before, start, end, emoji, text, caret) => {
  expect(editEmoji(before, { start, end }, emoji)).toEqual({
    text,
    selection: { start: caret, end: caret },
  });
});

test.each([
  [{ error: { details: { reason: 'social_closed' } } }, '请完善社交资料后返回重试，消息尚未发送。'],
  [{ error: {}, reason: 'awaiting_reply' }, '请等待对方回复后再发送消息。'],
  [{ error: { details: {} }, reason: 'awaiting_reply' }, 'fallback'],
])('the refusal %j reads %s', (details, message) => {
  expect(chatSendError(new ForbiddenError('', { details }), false, 'fallback')).toBe(message);
});

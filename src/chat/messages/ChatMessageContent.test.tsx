import { render, screen } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import type { ChatMessage } from '../api/records';
import { ChatMessageContent } from './ChatMessageContent';

test.each([
  ['of a kind that this version does not know', { type: 'sticker', text: null }, /无法显示/],
  ['of such a kind, with words', { type: 'sticker', text: '🐘' }, '🐘'],
  ['without what it should hold', { type: 'voice', voice: null, text: null }, /无法显示/],
])('a message %s is no empty bubble', (_, message, words) => {
  render(
    <Phone>
      <ChatMessageContent message={message as ChatMessage} own={false} lao={false} spoken="" />
    </Phone>,
  );
  expect(screen.getByText(words, { includeHiddenElements: true })).toBeTruthy();
});

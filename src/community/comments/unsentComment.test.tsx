import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { samplePostId } from '../../../sandbox/world/community/samples';
import { socialApi } from '../../social/api/socialApi';
import { renderSocial } from '../../social/testing';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { CommunityComments } from './CommunityComments';
import type { ReplyTarget } from './commentDraft';

jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { discardSocial: () => {} },
}));

/** The sheet comes and goes at once, and shows nothing but the field. */
jest.mock('../../ui/overlays/HandMadeSheet', () => ({
  HandMadeSheet: ({ visible, children }: { visible: boolean; children: React.ReactNode }) =>
    visible && children,
}));

let mockReply: (to: ReplyTarget) => void;
jest.mock('./CommentList', () => ({
  CommentList({ onReply }: { onReply: typeof mockReply }) {
    mockReply = onReply;
    return null;
  },
}));

const POST = samplePostId('market');
const COMMENTS = `/api/v1/social/posts/${POST}/comments`;

function Feed() {
  const [postId, setPostId] = useState<string | null>(null);
  return (
    <>
      <AppPressable aria-label="open" onPress={() => setPostId(POST)} />
      <CommunityComments postId={postId} onClose={() => setPostId(null)} />
    </>
  );
}

const press = async (name: string) => {
  const button = await screen.findByLabelText(name);
  await act(async () => fireEvent.press(button));
};
const typed = async () => (await screen.findByTestId('comment-input')).props.value;

async function closeAndOpen(): Promise<void> {
  await press('关闭评论面板');
  expect(screen.queryByTestId('comment-input')).toBeNull();
  await press('open');
}

async function write(text: string) {
  const app = renderSocial(Feed);
  await press('open');
  fireEvent.changeText(await screen.findByTestId('comment-input'), text);
  const posted = () =>
    app.sandbox.switches.callsOf(COMMENTS).filter(({ method }) => method === 'POST');
  return { ...app, posted };
}

/** The next comment stays on its way until it is let go. */
function holdNext(): () => void {
  const send = socialApi.comment;
  let letGo = () => {};
  const gate = new Promise<void>((open) => {
    letGo = open;
  });
  jest
    .spyOn(socialApi, 'comment')
    .mockImplementationOnce((...input) => gate.then(() => send(...input)));
  return letGo;
}

test('a comment whose answer was lost is sent under its first key, also after the sheet was closed', async () => {
  const { sandbox, posted } = await write('发错了');
  sandbox.switches.add({ path: COMMENTS, method: 'POST', times: 1, drop: 'after' });
  await press('发送评论');
  await screen.findByText('网络连接不可用，请稍后再试。');
  await closeAndOpen();
  expect(await typed()).toBe('发错了');
  await press('发送评论');
  await screen.findByText('评论已发布。');
  const [first, second] = posted().map(({ idempotencyKey }) => idempotencyKey);
  expect(second).toBe(first);
});

test('a comment on its way is not corrected, and one that failed unseen is not given up in silence', async () => {
  const { sandbox } = await write('说得真好');
  sandbox.switches.add({ path: COMMENTS, method: 'POST', times: 1, drop: 'before' });
  const letGo = holdNext();
  await press('发送评论');
  await closeAndOpen();
  expect((await screen.findByTestId('comment-input')).props.readOnly).toBe(true);
  await press('关闭评论面板');
  letGo();
  await screen.findByText(/^评论发送失败/);
  await press('open');
  expect(await typed()).toBe('说得真好');
  expect(screen.getByText('网络连接不可用，请稍后再试。')).toBeTruthy();
  fireEvent.changeText(await screen.findByTestId('comment-input'), '');
  await closeAndOpen();
  expect(await typed()).toBe('');
  fireEvent.changeText(await screen.findByTestId('comment-input'), '另');
  expect(screen.queryByText('网络连接不可用，请稍后再试。')).toBeNull();
});

test('a correction stays where the server knows only the first text', async () => {
  const { sandbox } = await write('发错了');
  sandbox.switches.add({ path: COMMENTS, method: 'POST', times: 1, drop: 'after' });
  await press('发送评论');
  await screen.findByText('网络连接不可用，请稍后再试。');
  const first = { data: { id: 'first', content: '发错了' } };
  sandbox.switches.add({ path: COMMENTS, method: 'POST', times: 1, answer: first });
  fireEvent.changeText(await screen.findByTestId('comment-input'), '发对了');
  await press('发送评论');
  await screen.findByText(/^先前提交的内容已经发出/);
  expect(await typed()).toBe('发对了');
});

test.each([
  ['its sheet was closed', closeAndOpen],
  ['a reply was begun', async () => act(() => mockReply({ id: 'other', name: 'Dao' }))],
])('a comment that arrives after %s is not offered again', async (_, meanwhile) => {
  const { posted, cache } = await write('学到了');
  const letGo = holdNext();
  await press('发送评论');
  await meanwhile();
  letGo();
  await waitFor(() => expect(cache.isMutating()).toBe(0));
  expect(posted()).toHaveLength(1);
  expect(await typed()).toBe('');
});

test('a number of comments that is not known is not told', async () => {
  jest.spyOn(socialApi, 'post').mockResolvedValueOnce({ id: POST, comment_count: null });
  await write('');
  expect(screen.queryByText(/条评论$/)).toBeNull();
});

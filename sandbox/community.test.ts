/*
 * Checks the social side of the sandbox against its sample world: who can see a post, which writes
 * are refused, and what follows later by the clock. The tables send raw calls and compare answer
 * codes, while the longer tests go through the app's own API modules. Each case connects a sandbox
 * of its own, and the longer ones move its clock by hand instead of waiting.
 */
import { socialApi } from '../src/social/api/socialApi';
import { trustApi } from '../src/social/api/trustApi';
import { accountOf } from './backend';
import { connectSandbox, TEST_TIME } from './testing';
import { samplePostId } from './world/community/samples';

const SOCIAL = '/api/v1/social';
const NOBODY = samplePostId('nothing');
const post = { content: '你好', visibility: 'public', media_ids: [] };
const report = { subject_type: 'social_post', reason_code: 'spam' };

test.each([
  ['manivanh', 'exam', 'OK'],
  ['manivanh', 'moving', 'NOT_FOUND'],
  ['manivanh', 'blocked', 'NOT_FOUND'],
  ['xiaoyu', 'blocked', 'OK'],
  ['manivanh', 'pending', 'OK'],
  ['xiaoyu', 'pending', 'NOT_FOUND'],
])('%s reading, liking and listing the comments of "%s": %s', async (as, name, code) => {
  const { call } = connectSandbox({ as });
  const path = `${SOCIAL}/posts/${samplePostId(name)}`;
  // Liking and listing must answer NOT_FOUND just as reading does; any other refusal would tell
  // that a hidden post exists.
  const answers = [
    await call(path),
    await call(`${path}/like`, {}),
    await call(`${path}/comments`),
  ];
  expect(answers.map((answer) => answer.code)).toEqual([code, code, code]);
});

// Each emoji is one code point but two UTF-16 units, so 2000 of them have a `length` of 4000. That
// they pass while 2001 fails shows that the limit does not go by `length`.
test.each([
  ['posts', { ...post, content: '😀'.repeat(2000) }, 'OK'],
  ['posts', { ...post, content: '😀'.repeat(2001) }, 'VALIDATION_ERROR'],
  ['posts', { ...post, content: null }, 'VALIDATION_ERROR'],
  ['posts', { ...post, media_ids: [NOBODY] }, 'VALIDATION_ERROR'],
  ['posts', { ...post, location_name: '一\n二' }, 'VALIDATION_ERROR'],
  [`posts/${samplePostId('noodles')}/delete`, {}, 'FORBIDDEN'],
  ['reports', { ...report, subject_id: samplePostId('own') }, 'VALIDATION_ERROR'],
  ['reports', { ...report, subject_id: NOBODY }, 'NOT_FOUND'],
])('write %#, to %s', async (path, body, code) => {
  expect((await connectSandbox().call(`${SOCIAL}/${path}`, body)).code).toBe(code);
});

test('a new post is liked and commented on, and its author may delete the comment', async () => {
  const { sandbox } = connectSandbox({ as: 'xiaoyu', at: TEST_TIME });
  await socialApi.createPost({ content: '你好', visibility: 'followers', media_ids: [] }, NOBODY);
  // The like and the comment expected below come about by the clock, which applies what is due
  // before `advance` returns.
  sandbox.clock.advance(15_000);
  const [own] = (await socialApi.myPosts()).items;
  expect(own).toMatchObject({ like_count: 1, comment_count: 1 });

  const id = own?.id ?? '';
  const commentId = (await socialApi.comments(id)).items[0]?.id ?? '';
  await socialApi.comment(id, '谢谢', commentId, samplePostId('reply'));
  await socialApi.deleteComment(commentId, samplePostId('removal'));
  // A deleted comment that has a reply stays in the list without its content.
  expect((await socialApi.comments(id)).items).toMatchObject([{ deleted: true, content: null }]);
  const { comments } = sandbox.world.community;
  comments.delete(
    accountOf(sandbox, 'xiaoyu').id,
    (await socialApi.replies(commentId)).items[0]?.id ?? '',
  );
  // With its only reply gone, the emptied comment leaves the list too.
  expect((await socialApi.comments(id)).items).toEqual([]);
});

test('a report runs to its outcome by the clock', async () => {
  const { sandbox } = connectSandbox({ as: 'xiaoyu', at: TEST_TIME });
  await socialApi.report('social_post', samplePostId('blocked'), 'fraud', '', NOBODY);
  const states = [];
  // The waits add up, so the states are read at 0, 20 and 60 seconds after the report.
  for (const wait of [0, 20_000, 40_000]) {
    sandbox.clock.advance(wait);
    states.push(
      ...(await trustApi.reports()).items.map(({ status, outcome }) => [status, outcome]),
    );
  }
  expect(states).toEqual([
    ['queued', null],
    ['in_review', null],
    ['resolved', expect.any(String)],
  ]);
});

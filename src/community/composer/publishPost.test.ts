import { connectSandbox } from '../../../sandbox/testing';
import type { NewPost } from '../../social/api/postRecords';
import { SOCIAL_PATH } from '../../social/api/socialRequests';
import { isPostOf, publishPost } from './publishPost';

const BODY: NewPost = {
  content: '早上好',
  visibility: 'public',
  media_ids: [],
  location_name: '万象',
};

test('a post whose answer is lost is found among the own ones', async () => {
  const { sandbox } = connectSandbox();
  sandbox.switches.add({ path: `${SOCIAL_PATH}/posts`, times: 1, drop: 'after' });
  const found = await publishPost(BODY, 'key');
  expect(isPostOf(found, BODY)).toBe(true);
  expect(isPostOf(found, { ...BODY, visibility: 'followers' })).toBe(false);
});

test('a post that never arrived is not taken for one with the same words', async () => {
  const { sandbox, account } = connectSandbox();
  const { community } = sandbox.world;
  const at = sandbox.now() - 60_000;
  community.plant({ author: account.id, content: '早上好', place: '万象', at });
  sandbox.switches.add({ path: `${SOCIAL_PATH}/posts`, times: 1, drop: 'before' });
  await expect(publishPost(BODY, 'key')).rejects.toMatchObject({ kind: 'network' });
});

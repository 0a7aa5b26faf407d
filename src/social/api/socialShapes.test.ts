import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { datesApi } from '../dates/datesApi';
import { socialApi } from './socialApi';

const date = { id: 'a', title: '', venue: '', host: {} };

test.each<[string, () => Promise<unknown>, object]>([
  ['feed without its list', () => socialApi.feed(), { items: undefined }],
  ['post with a number for a text', () => socialApi.feed(), { items: [{ id: 'a', content: 1 }] }],
  ['own profile', () => socialApi.me(), { profile: { id: 'a', photos: [null] } }],
  ['catalog', () => socialApi.catalog(), { interests: null }],
  ['filters', () => socialApi.partnerSettings(), { settings: {} }],
  ['own dates', () => datesApi.mine(), { hosted: [{ ...date, title: {} }], applied: [] }],
  ['upload', () => socialApi.uploadRequest('post_image', crypto.randomUUID()), { asset_id: null }],
])('%s: a sound answer passes, a spoiled one is refused', (_, read, spoil) =>
  expectChecked(connectSandbox().sandbox, read, spoil),
);

test.each<[string, () => Promise<unknown>, object]>([
  ['no profile yet', () => socialApi.me(), { profile: null }],
  [
    'an older profile',
    () => socialApi.profile('a'),
    { id: 'a', relationship_goal: 'friends', photos: null, profile_status: 'new to us' },
  ],
  ['a removed post', () => socialApi.post('a'), { id: 'a', deleted: true, content: null }],
  ['a date without a readable time', () => datesApi.detail('a'), { ...date, start_at: 7 }],
])('%s is no reason to refuse', async (_, read, data) => {
  connectSandbox().sandbox.switches.add({ path: '/api/v1/social/*', answer: { data } });
  await expect(read()).resolves.toBeDefined();
});

/*
 * Checks that five reads of the word explanation API accept the sandbox's answer and refuse it
 * once a member has been spoiled. Each row pairs a read with the members to overwrite; the last
 * two rows first make a call of their own to obtain an id.
 */
import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { wordExplanationApi as api } from './wordExplanationApi';

const firstResult = async () => api.get((await api.history()).items[0]?.id ?? '');
const newJob = async () => api.job((await api.submit('好久不见', 'zh', crypto.randomUUID())).jobId);

test.each<[string, () => Promise<unknown>, object]>([
  ['history', () => api.history(), { items: [null] }],
  ['favourites', () => api.favorites(), { items: undefined }],
  ['recent jobs', api.recentJobs, { items: 'garbled' }],
  ['job', newJob, { result: [] }],
  ['result', firstResult, { segments: {} }],
])('%s: a sound answer passes, a spoiled one is refused', (_, read, spoil) =>
  expectChecked(connectSandbox().sandbox, read, spoil),
);

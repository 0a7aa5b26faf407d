import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { imageTranslationApi as api } from './imageTranslationApi';

const firstResult = async () => api.result((await api.history()).items[0]?.id ?? '');
const firstJob = async () => api.job((await api.jobs()).items[0]?.job_id ?? '');

test.each<[string, () => Promise<unknown>, object]>([
  ['history', () => api.history(), { items: [{ id: 'a' }] }],
  ['jobs', () => api.jobs(), { items: 'garbled' }],
  ['job', firstJob, { status: undefined }],
  ['result', firstResult, { regions: null }],
])('%s: a sound answer passes, a spoiled one is refused', (_, read, spoil) =>
  expectChecked(connectSandbox().sandbox, read, spoil),
);

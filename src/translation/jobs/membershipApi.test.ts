/*
 * Runs the API's list and job reads against the sandbox, handing each to a shared check together
 * with a fragment that spoils its answer.
 */
import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { membershipApi as api } from './membershipApi';

async function newJob() {
  // Rules come first because a submission has to carry the version of the rule for its target
  // language.
  const rule = (await api.translationRules()).items.find((one) => one.targetLanguage === 'lo');
  const { jobId } = await api.submitTranslation(
    '你好',
    'lo',
    rule?.version ?? '',
    crypto.randomUUID(),
  );
  return api.translationJob(jobId);
}

// Each fragment breaks a different part of the shape: missing or non-array items, a null or
// incomplete entry, a cursor that is an object, null errors.
test.each<[string, () => Promise<unknown>, object]>([
  ['history', () => api.translationHistory(), { items: undefined }],
  ['conversation', () => api.translationHistory(null, 'conversation'), { items: [null] }],
  ['face to face', () => api.translationHistory(null, 'face_to_face'), { nextCursor: {} }],
  ['bookmarks', () => api.translationBookmarks(), { items: [{ id: 'a' }] }],
  ['active jobs', () => api.activeTranslationJobs(), { items: 'garbled' }],
  ['recent jobs', () => api.recentTranslationJobs(), { items: {} }],
  ['job', newJob, { errors: null }],
])('%s: a sound answer passes, a spoiled one is refused', (_, read, spoil) =>
  expectChecked(connectSandbox().sandbox, read, spoil),
);

import { randomUUID } from 'node:crypto';
import { PREFERENCE_KEYS } from '../../core/storage';
import { keyValueStore } from '../../platform/keyValueStore';
import { runAccountCleanup } from '../../startup/auth/accountCleanup';
import { getReadingSession, type SessionOwner } from './readingSession';

const stored = (key: string) => (key === PREFERENCE_KEYS.installationId ? randomUUID() : null);

beforeEach(() => {
  jest.spyOn(keyValueStore, 'getItem').mockImplementation(async (key) => stored(key));
  jest.spyOn(keyValueStore, 'removeItem').mockResolvedValue();
});

function learnerOf(language: 'zh' | 'lo') {
  const state = {
    status: 'authenticated',
    subjectId: randomUUID(),
    learningDirection: { learning_language: language },
  } as ReturnType<SessionOwner['getSnapshot']>;
  return { getSnapshot: () => state, getGeneration: () => 1 };
}

afterEach(runAccountCleanup);

test('all screens share one session, which the sign-out ends', async () => {
  const owner = learnerOf('lo');
  const starting = getReadingSession(owner);
  expect(getReadingSession(owner)).toBe(starting);
  const { model } = await starting;
  expect((await getReadingSession(owner)).model).toBe(model);
  runAccountCleanup();
  await expect(model.restore()).rejects.toThrow('Reading session changed');
  expect((await getReadingSession(owner)).model).not.toBe(model);
});

test('none starts for a learner of Chinese, or across a sign-out', async () => {
  await expect(getReadingSession(learnerOf('zh'))).rejects.toThrow('Lao learning session required');
  const starting = getReadingSession(learnerOf('lo'));
  runAccountCleanup();
  await expect(starting).rejects.toThrow('Reading session changed during startup');
});

/*
 * Runs `getItem` against a mocked store that rejects a set number of times before it answers.
 */
import { secureStore } from './secureStore';

const mockRead = jest.fn<Promise<string | null>, [string]>();
jest.mock('expo-secure-store', () => ({ getItemAsync: (key: string) => mockRead(key) }));

test.each([
  ['once', 1, 'secret'],
  ['twice', 2, 'secret'],
  ['for good', 9, 'locked'],
])('a store that fails %s', async (_, failures, outcome) => {
  jest.useFakeTimers();
  mockRead.mockReset().mockResolvedValue('secret');
  for (let failed = 0; failed < failures; failed += 1) {
    mockRead.mockRejectedValueOnce(new Error('locked'));
  }
  const reading = secureStore.getItem('key').catch((error: Error) => error.message);
  // Covers both pauses, 150 + 600 ms; with nine failures the third attempt's error comes through.
  await jest.advanceTimersByTimeAsync(1000);
  expect(await reading).toBe(outcome);
});

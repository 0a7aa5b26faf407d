/*
 * Swaps the download library for a fake that records whether its task still listens, then lets
 * `files.download` succeed once and fail once. Both endings must leave the flag down, which the
 * fake does only on a cancel.
 */
import { files } from './files';

let listening = false;
let outcome = async (): Promise<unknown> => ({ status: 200, headers: { 'Content-Type': 'a/b' } });

beforeAll(() => {
  // `files` requires the library when called, not on import, so a mock set this late still takes
  // hold.
  jest.doMock('expo-file-system/legacy', () => ({
    // As the library does it: only a cancelled task stops listening.
    createDownloadResumable: () => ({
      downloadAsync: () => {
        listening = true;
        return outcome();
      },
      cancelAsync: async () => {
        listening = false;
      },
    }),
  }));
});

test('a download that has ended listens for no more progress', async () => {
  const download = () => files.download('https://a.test/word.mp3', 'file:///cache/word.mp3');
  expect(await download()).toEqual({ status: 200, headers: { 'content-type': 'a/b' } });
  expect(listening).toBe(false);

  outcome = async () => {
    throw new Error('No room left');
  };
  await expect(download()).rejects.toThrow('No room left');
  expect(listening).toBe(false);
});

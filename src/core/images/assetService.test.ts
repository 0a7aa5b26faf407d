/*
 * Runs the asset service on the web file store, with fetch replaced before each test and restored
 * after it. The fake answer has its own URL as its body, so the content of a cached file tells
 * which download it came from; a URL with "gone" in it gets status 404. The tables on types and
 * addresses call the reference helpers directly, without the service.
 */
import { files } from '../../platform/files.web';
import { createAssetRef, guessMimeType, resolveAssetUrl } from './assetRefs';
import { createAssetService } from './assetService';
import { createUploadTask, UploadContractNotConfiguredError } from './uploadSlot';

const service = createAssetService(files);
const CACHE = 'file:///cache/';

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      async (url) =>
        new Response(String(url), { status: String(url).includes('gone') ? 404 : 200 }),
    );
});

afterEach(() => jest.restoreAllMocks());

const content = async (uri: string | null) =>
  new TextDecoder().decode(await files.readBytes(uri ?? 'none'));

test('assets that end in the same name do not share a file', async () => {
  // Both names come out as photo.png once the query is cut off; the 16 hex digits in front, taken
  // from a digest of the whole URL, keep the files apart.
  for (const url of ['https://a.test/1/photo.png?s=1', 'https://a.test/2/photo.png']) {
    const uri = await service.cacheRemoteAsset(url);
    expect(uri).toMatch(/^file:\/\/\/cache\/[0-9a-f]{16}-photo\.png$/);
    expect(await content(uri)).toBe(url);
  }
});

test.each([
  ['../../databases/main', '.._.._databases_main'],
  ['..', 'asset'],
  ['photo 1.png', 'photo_1.png'],
])('the file name %s stays inside the cache directory as %s', async (name, safe) => {
  expect(await service.cacheRemoteAsset('https://a.test/x', name)).toBe(CACHE + safe);
});

test('an error page is never kept as the asset', async () => {
  // The service swallows the failed download and gives null instead of rejecting.
  expect(await service.cacheRemoteAsset('https://a.test/gone', 'gone.png')).toBeNull();
  expect(await service.readLocalFileInfo(`${CACHE}gone.png`)).toEqual({
    uri: `${CACHE}gone.png`,
    exists: false,
    sizeBytes: null,
    mimeType: 'image/png',
  });
  // Looks for any file with the name in it, so a leftover partial download would show up as well.
  expect(files.list(CACHE).filter((file) => file.name.includes('gone'))).toEqual([]);
});

// "constructor" is an ending that a lookup in a plain object would find.
test.each([
  ['https://a.test/p.JPG?x=1', 'image/jpeg'],
  ['https://a.test/p.heic', null],
  ['https://a.test/p.constructor', null],
  ['', null],
])('%s looks like %s', (url, type) => {
  expect(guessMimeType(url)).toBe(type);
  expect(createAssetRef({ url }).mimeType).toBe(type);
});

test.each([
  ['HTTPS://a.test/p', 'HTTPS://a.test/p'],
  ['file:///x', 'file:///x'],
  ['//data/x', 'file://data/x'],
  ['', null],
])('%s resolves to %s', (url, resolved) => {
  expect(resolveAssetUrl({ url })).toBe(resolved);
});

test('an upload without a transport fails when it starts', async () => {
  // Creating the task must not throw; only start() rejects.
  const task = createUploadTask({ uri: 'file:///x', mimeType: 'image/png' });
  await expect(task.start()).rejects.toThrow(UploadContractNotConfiguredError);
});

import { act, renderHook } from '@testing-library/react-native';
import { preloadRuntime } from '../http/preloadRuntime';
import { networkState } from '../network/networkState';
import { publicImageCache, publicImageState } from './publicImageCache';
import { retainImage } from './retainedImages';
import { useCachedPublicImage } from './useCachedPublicImage';
import { useForegroundImageActivity } from './useForegroundImageActivity';

const FACE = 'https://img.test/face.png';
const FILE = { uri: 'file:///cache/face', bytes: 10, exists: () => true, dispose: () => {} };

afterEach(() => {
  act(() => {
    networkState.update({ foreground: true });
    publicImageCache.clear();
  });
});

test('a hidden screen loads nothing, and a visible one waits for a running preload', async () => {
  networkState.update({ foreground: false });
  const view = renderHook(() => useCachedPublicImage(FACE));
  expect(view.result.current).toBeUndefined();
  act(() => networkState.update({ foreground: true }));
  expect(view.result.current).toBe(FACE);

  const claim = jest.fn();
  await act(async () => {
    publicImageState.prefetches.set(FACE, { promise: Promise.resolve(true), claim });
    publicImageState.publish();
  });
  expect(view.result.current).toBeUndefined();
  expect(claim).toHaveBeenCalled();

  await act(async () => {
    publicImageState.prefetches.delete(FACE);
    retainImage(publicImageState, FACE, FILE);
    publicImageState.publish();
  });
  expect(view.result.current).toBe(FILE.uri);
  expect(publicImageState.inUse.get(FACE)).toBe(1);
  view.unmount();
  expect(publicImageState.inUse.size).toBe(0);
});

test("a network load counts as the user's traffic while its screen shows", () => {
  const { result, unmount } = renderHook(() => useForegroundImageActivity(FACE));
  const counts: number[] = [];
  const count = () => counts.push(preloadRuntime.foregroundRequests());
  result.current.onLoadStart();
  count();
  act(() => networkState.update({ foreground: false }));
  count();
  act(() => networkState.update({ foreground: true }));
  count();
  unmount();
  count();
  expect(counts).toEqual([1, 0, 1, 0]);
});

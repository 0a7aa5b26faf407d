/*
 * Plays through two troubles of the picker with fakes for the store, the app state and the
 * library. A photo taken while the app ended must reach only the owner who asked last, so
 * `pickImages` notes a name that `interruptedPick` compares. A picker cancelled before it was seen
 * must be launched a second time, and one that was seen must not.
 */
import { interruptedPick, pickImages } from './imagePicker';

const mockStored = new Map<string, string>();
jest.mock('expo-sqlite/kv-store', () => ({
  default: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStored.set(key, value),
  },
}));
const mockPhoto = { uri: 'photo.jpg', width: 4, height: 3 };
let mockTellPhase = () => {};
jest.mock('./appState', () => ({
  onAppStateChange: (listener: () => void) => {
    mockTellPhase = listener;
    return () => {};
  },
}));
const mockPicker = { countsAsOpen: false, timesSeen: 0, choice: {} };
jest.mock('expo-image-picker', () => ({
  async launchImageLibraryAsync() {
    // A refused launch returns without calling `mockTellPhase`, which is how `pickImages` sees
    // that nothing opened. It also clears the flag, so the second launch goes through.
    const isRefused = mockPicker.countsAsOpen;
    mockPicker.countsAsOpen = false;
    if (isRefused) return { canceled: true, assets: null };
    mockPicker.timesSeen += 1;
    mockTellPhase();
    return mockPicker.choice;
  },
  // The app ends while the camera is in front.
  launchCameraAsync: () => new Promise(() => {}),
  getPendingResultAsync: async () => ({ canceled: false, assets: [mockPhoto] }),
}));

test.each([
  ['goes to whoever asked', ['a'], 'a', [mockPhoto]],
  ['goes to nobody else', ['a'], 'b', null],
  ['is not taken for that of an earlier pick', ['a', undefined], 'a', null],
])('a photo that was taken while the app ended %s', async (_, picks, asks, gets) => {
  // Not awaited, because the fake camera never settles. The second pick of the last row has no
  // owner and must still displace `a`.
  for (const owner of picks) void pickImages('camera', owner ? { owner } : {});
  await Promise.resolve();
  expect(await interruptedPick(asks)).toEqual(gets);
});

const NOTHING = { canceled: true, assets: null };
test.each([
  ['a photo', 'after one that ended with its window', true, { assets: [mockPhoto] }, [mockPhoto]],
  ['nothing', 'after one that ended with its window', true, NOTHING, null],
  ['nothing', 'otherwise', false, NOTHING, null],
])('who chooses %s sees the picker once, %s', async (_what, _when, countsAsOpen, choice, got) => {
  Object.assign(mockPicker, { countsAsOpen, timesSeen: 0, choice });
  expect([await pickImages('library'), mockPicker.timesSeen]).toEqual([got, 1]);
});

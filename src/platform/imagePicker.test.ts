import { interruptedPick, pickImages } from './imagePicker';

const mockStored = new Map<string, string>();
jest.mock('expo-sqlite/kv-store', () => ({
  default: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStored.set(key, value),
  },
}));
const mockPhoto = { uri: 'photo.jpg', width: 4, height: 3 };
jest.mock('expo-image-picker', () => ({
  // The app ends while the camera is in front.
  launchCameraAsync: () => new Promise(() => {}),
  getPendingResultAsync: async () => ({ canceled: false, assets: [mockPhoto] }),
}));

test.each([
  ['goes to whoever asked', ['a'], 'a', [mockPhoto]],
  ['goes to nobody else', ['a'], 'b', null],
  ['is not taken for that of an earlier pick', ['a', undefined], 'a', null],
])('a photo that was taken while the app ended %s', async (_, picks, asks, gets) => {
  for (const owner of picks) void pickImages('camera', owner ? { owner } : {});
  await Promise.resolve();
  expect(await interruptedPick(asks)).toEqual(gets);
});

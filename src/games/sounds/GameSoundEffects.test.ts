import { createAudioActivity } from '../../core/audio/contentAudioActivity';
import { GameSoundEffects } from './GameSoundEffects';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

function sounds(stored: boolean | null = null) {
  const heard: string[] = [];
  const contentAudio = createAudioActivity();
  const effects = new GameSoundEffects({
    contentAudio,
    configurePlayback: async () => {},
    activateAudio: async () => {},
    readSwitch: async () => stored,
    storeSwitch: async () => {},
    appState: () => 'active',
    onAppStateChange: () => () => {},
    createPlayer: (sound) => ({
      subscribe: () => () => {},
      seek: async () => {},
      release() {},
      play: () => void heard.push(sound),
      pause: () => void heard.push(`end of ${sound}`),
    }),
  });
  effects.acquire();
  return { effects, heard, speak: (on: boolean) => contentAudio.set(heard, on) };
}

test('taps in quick succession click once, and a silent player is stopped at last', async () => {
  const { effects, heard } = sounds();
  for (const wait of [0, 50, 50]) {
    await pass(wait);
    effects.play('tap');
  }
  await pass(1080);
  expect(heard).toEqual(['tap', 'end of tap', 'tap', 'end of tap']);
});

test.each([
  ['correct', 1000, ['correct']],
  ['correct', 3000, []],
  ['tap', 50, []],
] as const)('%s during a pronunciation of %i ms', async (sound, ms, expected) => {
  const { effects, heard, speak } = sounds();
  await pass();
  speak(true);
  effects.play(sound);
  await pass(ms);
  speak(false);
  await pass();
  expect(heard).toEqual(expected);
});

test('the stored switch counts, unless the learner was faster', async () => {
  const [slow, fast] = [sounds(false), sounds(false)];
  fast.effects.setEnabled(true);
  await pass();
  expect([slow.effects.getEnabled(), fast.effects.getEnabled()]).toEqual([false, true]);
});

/*
 * Checks the item player and the autoplay controller against in-memory fakes, without React or a
 * real sound engine. The fake player is a plain store, so a test moves playback along by updating
 * its state, while reports are gathered as "stage kind" strings. The autoplay half replays the
 * screen by calling `follow` through `draw`, the way a render would.
 */
import type { PlaybackView } from '../../core/audio/playbackController';
import { NetworkError, NotFoundError } from '../../core/errors/appError';
import { createStore } from '../../core/state/store';
import type { ReadingAudio } from '../api/readingRecords';
import { createAutoplay } from './autoplay';
import { createItemPlayer } from './itemPlayer';

/**
 * A timer callback runs after the promise steps already queued, so the stored preference has been
 * read by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

describe('playing an item', () => {
  const target = { roundId: 'round', itemId: 'item', deviceKey: 'phone' };
  const link = (expires_at: string | null): ReadingAudio => ({
    status: 'available',
    playback: { url: 'https://sound.test/a', expires_at },
  });

  // The same `target` object has to go to `allow` and `play`, since the player compares it by
  // identity.
  function setUp(answer: ReadingAudio | Error) {
    const sound = createStore({ state: 'idle', isPlaying: false } as PlaybackView);
    const player = { ...sound, load: jest.fn(async () => {}), release: jest.fn() };
    const reports: string[] = [];
    const item = createItemPlayer({
      api: {
        audio: async () => (answer instanceof Error ? Promise.reject(answer) : answer),
        async report(_round, _item, { stage, error_kind }) {
          reports.push(`${stage} ${error_kind}`);
          return { accepted: true };
        },
      },
      player,
      newKey: () => 'key',
      isForeground: () => true,
    });
    item.activate();
    item.allow(target);
    return { item, player, reports };
  }

  // A null expiry counts as still valid, while a past one fails before loading and is reported as
  // a timeout. Unavailable and restricted answers are shown but not reported.
  test.each<[ReadingAudio | Error, string | null, string[]]>([
    [link(null), null, []],
    [link('2020-01-01T00:00:00Z'), 'temporary', ['authorization timeout']],
    [{ status: 'unavailable', playback: null }, 'unavailable', []],
    [new NotFoundError(), 'restricted', []],
    [new NetworkError(), 'temporary', ['authorization network']],
  ])('after the answer %j the failure is %s', async (answer, failure, reported) => {
    const { item, reports } = setUp(answer);
    await item.play(target);
    expect(item.getSnapshot()).toMatchObject({ failure, authorizing: false });
    expect(reports).toEqual(reported);
  });

  // The second play replaces the first before its answer arrives, so only one address reaches
  // `load`. Sound had started, which makes the stage `play`; the repeated error adds no report.
  test('of two quick plays the second is heard, and its breakdown reported once', async () => {
    const { item, player, reports } = setUp(link(null));
    await Promise.all([item.play(target), item.play(target)]);
    expect(player.load).toHaveBeenCalledTimes(1);
    player.update({ state: 'playing', isPlaying: true });
    player.update({ state: 'error', isPlaying: false });
    player.update({ state: 'error' });
    expect(reports).toEqual(['play decoder']);
  });
});

describe('autoplay', () => {
  function setUp(stored: boolean | null) {
    const storage = { getBoolean: async () => stored, setBoolean: async () => {} };
    const autoplay = createAutoplay(storage, () => true);
    const play = jest.fn();
    const draw = (state: 'hidden' | 'revealed', canPlay = false, active = true) =>
      autoplay.follow({ scope: 'round', active, item: { item_id: 'a', state }, canPlay, play });
    autoplay.activate();
    draw('hidden');
    return { autoplay, play, draw };
  }

  // In the last case the draw during the reveal passes `active` as false, which drops the request
  // before it is armed.
  test.each([
    ['nothing stored', null, true, 1],
    ['switched off', false, true, 0],
    ['a dialog opened meanwhile', true, false, 0],
  ])('with %s', async (_name, stored, staysActive, plays) => {
    const { autoplay, play, draw } = setUp(stored);
    await settle();
    await autoplay.reveal(async () => draw('revealed', false, staysActive));
    draw('revealed', true);
    draw('revealed', true);
    expect(play).toHaveBeenCalledTimes(plays);
  });

  // The switch is turned off while the read is under way and the fake still answers true; the read
  // may then only set `ready`.
  test('a late read does not flip the switch back', async () => {
    const { autoplay } = setUp(true);
    autoplay.change(false);
    await settle();
    expect(autoplay.getSnapshot()).toEqual({ enabled: false, ready: true });
  });
});

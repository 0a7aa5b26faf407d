/*
 * Tests the clip player, the dialogue player and the preloader without real sound or downloads.
 * view puts a plain store in place of the playback, feeds its changes to the player's track and
 * hands back ways to finish a clip or read its source. The preloader gets promises that the test
 * settles by hand, which makes the order of starts and releases checkable.
 */
import type { PlaybackView } from '../../core/audio/playbackController';
import { IDLE_PLAYBACK_SNAPSHOT } from '../../core/audio/playbackRules';
import { createStore } from '../../core/state/store';
import type { ContentAudio } from '../../learning/data/material';
import { createClipPlayer } from './clipPlayer';
import { createDialoguePlayer } from './dialoguePlayer';
import { createGameAudioPreloader } from './gameAudioPreload';
import type { GamePlayer, GamePlayerPorts } from './gamePlayer';

const clip = (url: string, expiresAt: string | null = null): ContentAudio => ({
  status: 'available',
  playback: { url, expiresAt },
});

function view<Player extends GamePlayer<unknown>>(create: (ports: GamePlayerPorts) => Player) {
  const store = createStore<PlaybackView>({
    ...IDLE_PLAYBACK_SNAPSHOT,
    finishedSequence: 0,
    pauseOnBackground: false,
  });
  const playback = {
    ...store,
    // Goes straight to playing with no loading step, so the clip player marks a clip ready at its
    // first load.
    load: async (uri: unknown) =>
      store.update({ sourceUri: String(uri), state: 'playing', isPlaying: true }),
    play: () => store.update({ state: 'playing', isPlaying: true }),
    pause: () => store.update({ state: 'paused', isPlaying: false }),
    release: () => store.update(IDLE_PLAYBACK_SNAPSHOT),
  };
  const player = create({ playback, isVisible: () => true });
  store.subscribe(player.track);
  // Returns to idle and raises the count in one update, because the players recognise an end by
  // the count.
  const finish = () =>
    store.update({
      ...IDLE_PLAYBACK_SNAPSHOT,
      finishedSequence: store.getSnapshot().finishedSequence + 1,
    });
  return { player, finish, update: store.update, source: () => store.getSnapshot().sourceUri };
}

// The first play leaves a ready mark. A fresh renewal is loaded and stays ready; a stale or absent
// one clears the target and turns the mark to failed, which the later stop must not undo.
test.each([
  [clip('fresh'), 'fresh', 'ready'],
  [clip('stale', '2001-01-01'), null, 'failed'],
  [undefined, null, 'failed'],
])('a clip that has played and then expired, renewed as %j', async (renewed, source, mark) => {
  const card = view((ports) => createClipPlayer(ports, async () => renewed));
  await card.player.play('word', clip('old'), 1);
  card.finish();
  await card.player.play('word', clip('old', '2001-01-01'), 1);
  card.player.stop();
  expect(card.player.getSnapshot().target?.uri ?? null).toBe(source);
  expect(card.player.getSnapshot().marks.get('word')).toBe(mark);
});

test('a dialogue is heard only at its end; another clip stops it, and its position redraws nothing', async () => {
  const segments = ['a', 'b'].map((id) => ({ id, label: id, audio: clip(id) }));
  const dialogue = view(createDialoguePlayer);
  dialogue.player.play(segments, false, true);
  dialogue.finish();
  const playing = dialogue.player.getSnapshot();
  // Changes neither the finished count nor the shown state, so track publishes nothing and the
  // snapshot remains the same object.
  dialogue.update({ currentTimeSeconds: 1 });
  expect(dialogue.player.getSnapshot()).toBe(playing);

  // This player has a playback of its own, yet taking the shared claim stops the dialogue and
  // empties its source.
  await view((ports) => createClipPlayer(ports, async () => null)).player.play('x', clip('x'), 1);
  expect(dialogue.source()).toBeNull();
  expect(dialogue.player.getSnapshot()).toMatchObject({ heard: false, failed: false });

  dialogue.player.play(segments, true, true);
  dialogue.finish();
  dialogue.finish();
  expect(dialogue.player.getSnapshot().heard).toBe(true);
});

test('two downloads at a time; one that was dropped keeps no file and is loaded anew', async () => {
  const started: string[] = [];
  const released: string[] = [];
  const arrive = new Map<string, () => void>();
  const { setSources } = createGameAudioPreloader((url) => {
    started.push(url);
    return new Promise((resolve) =>
      arrive.set(url, () => resolve({ release: () => released.push(url) })),
    );
  });
  setSources(['a', 'b', 'c']);
  // Dropping a aborts it, but its entry stays until its promise settles. Wanting it again
  // therefore starts nothing yet, and c still waits for a free place.
  setSources(['b', 'c']);
  setSources(['a', 'b', 'c']);
  expect(started).toEqual(['a', 'b']);
  for (const url of ['a', 'b']) arrive.get(url)?.();
  // Lets the promise steps run first: a gives its file back and starts anew, then the end of b
  // frees a place for c.
  await new Promise((resolve) => setTimeout(resolve));
  expect([started, released]).toEqual([['a', 'b', 'a', 'c'], ['a']]);
});

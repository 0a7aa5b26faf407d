import { silentPlayer } from './testing';

function later() {
  let resolve = (_url: string) => {};
  let reject = (_error: Error) => {};
  const promise = new Promise<string>((yes, no) => {
    [resolve, reject] = [yes, no];
  });
  return { address: () => promise, resolve, reject };
}

test('the owner pauses and resumes, and plays again after its end or a failure', async () => {
  const { player, loaded, broken, finish } = silentPlayer();
  const asked: boolean[] = [];
  const states: string[] = [];
  const press = async () => {
    await player.press('a', (again) => {
      asked.push(again);
      return again ? 'fresh' : 'stored';
    });
    states.push(player.getSnapshot().state);
  };
  await press();
  await press();
  await press();
  finish();
  expect(player.getSnapshot().state).toBe('ended');
  broken.add('stored');
  await press();
  await press();
  expect(states).toEqual(['playing', 'paused', 'playing', 'error', 'playing']);
  expect(loaded).toEqual(['stored', 'stored', 'fresh']);
  expect(asked).toEqual([false, false, true]);
});

test.each(['resolve', 'reject'] as const)(
  'an address that comes to %s late is dropped',
  async (end) => {
    const { player, loaded } = silentPlayer();
    const first = later();
    const pressed = player.press('a', first.address);
    expect(player.getSnapshot()).toMatchObject({ owner: 'a', state: 'loading', fetching: true });
    await player.press('b', 'second');
    if (end === 'resolve') first.resolve('first');
    else first.reject(new Error('no address'));
    await pressed;
    expect(loaded).toEqual(['second']);
    expect(player.getSnapshot()).toMatchObject({ owner: 'b', state: 'playing' });
  },
);

test('a missing address is told to the latest press, which may try again', async () => {
  const { player } = silentPlayer();
  await expect(player.press('a', () => Promise.reject(new Error('gone')))).rejects.toThrow('gone');
  expect(player.getSnapshot().owner).toBeNull();
});

test('a moving position reaches the progress and nobody else', async () => {
  const { player, view } = silentPlayer();
  await player.press('a', 'clip');
  const redraw = jest.fn();
  player.subscribe(redraw);
  expect(player.progress.getSnapshot()).toBeNull();
  view.update({ currentTimeSeconds: 1, durationSeconds: 4 });
  expect(player.progress.getSnapshot()).toBe(0.25);
  expect(redraw).not.toHaveBeenCalled();
});

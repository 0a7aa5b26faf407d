import { createLatest } from './latest';
import { createScopedAction } from './scopedAction';

const later = () => {
  let end: (failure?: Error) => void = () => {};
  const work = new Promise<void>((resolve, reject) => {
    end = (failure) => (failure ? reject(failure) : resolve());
  });
  return { work, end };
};

describe('a scoped action', () => {
  test('runs alone, and tells its own failure only while somebody waits for it', async () => {
    let generation = 1;
    const action = createScopedAction(() => generation);

    const first = later();
    const running = action.run(() => first.work);
    expect(await action.run(async () => {})).toBe(false);
    first.end();
    expect(await running).toBe(true);

    await expect(action.run(() => Promise.reject(new Error('no')))).rejects.toThrow('no');

    const overtaken = later();
    const late = action.run(() => overtaken.work);
    generation += 1;
    overtaken.end(new Error('too late'));
    expect(await late).toBe(false);
  });

  test('gives way at once when cancelled, and its end does not free the next one', async () => {
    const action = createScopedAction();
    const [old, next] = [later(), later()];
    let signal: AbortSignal | undefined;
    const cancelled = action.run((scope) => {
      signal = scope.signal;
      return old.work;
    });
    action.cancel();
    const running = action.run(() => next.work);
    old.end();
    expect([await cancelled, signal?.aborted, action.isRunning()]).toEqual([false, true, true]);
    next.end();
    expect([await running, action.isRunning()]).toEqual([true, false]);
  });
});

describe('latest wins', () => {
  test('earlier work is aborted, and its failure is dropped', async () => {
    const latest = createLatest();
    const old = later();
    const overtaken = latest.run(() => old.work);
    const furtherPage = latest.current();
    await expect(latest.run(() => Promise.reject(new Error('no')))).rejects.toThrow('no');
    old.end(new Error('too late'));
    expect(await overtaken).toBe(false);
    expect([furtherPage.isCurrent(), furtherPage.signal.aborted]).toEqual([false, true]);
  });

  test('nothing counts after a cancel or for a scope that has ended', async () => {
    let wanted = true;
    const latest = createLatest(() => wanted);
    expect(await latest.run(async () => latest.cancel())).toBe(false);
    expect(await latest.run(async () => {})).toBe(true);
    wanted = false;
    expect(await latest.run(async () => {})).toBe(false);
  });
});

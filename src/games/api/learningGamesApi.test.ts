/*
 * Starts a lesson while the sandbox spoils its answers, then retries once they are sound. The
 * unreadable answer must leave the write pending, and the retry must show the attempt without
 * creating another.
 */
import { spoilAnswers } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { createGameWriter } from './gameWriter';
import { learningGamesApi as api } from './learningGamesApi';

test.each([{ progress: null }, { question: { id: 'a' } }, { knowledge: [{ text: {} }] }])(
  'a start answered with %j stays pending, and its retry finds the same attempt',
  async (spoil) => {
    const { sandbox, account } = connectSandbox();
    const { course, lesson } = sandbox.world.games.path(account)[0]!;
    const { attempts } = sandbox.world.games.of(account);
    const before = attempts.length;
    const newId = () => crypto.randomUUID();
    const writer = createGameWriter({ owner: account.id, getGeneration: () => 1, newId });
    const show = jest.fn();

    const stop = spoilAnswers(sandbox, spoil);
    await writer.write(async (id) => show(await api.start(id, course.id, lesson.id, 'practice')));
    expect(writer.getSnapshot().canRetry).toBe(true);
    stop();
    await writer.retry();
    expect(show).toHaveBeenCalledTimes(1);
    // The spoiled start had already created the attempt; the retry repeats its request id, so two
    // calls add just one.
    expect(attempts).toHaveLength(before + 1);
  },
);

/*
 * Runs the real lesson writes and API client against a sandbox server, and checks what the learner
 * would see and hear. `lesson` wires `journeyWrites` to a plain `seen` object in place of a
 * screen: adopted attempts land in `seen.attempt`, sounds and skip notices in `seen.news`. Each
 * test that uses it must await `start` first, because the other writes act on the attempt last
 * shown. Failures are provoked through `sandbox.switches`.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { setLogLevel } from '../../core/logging/logger';
import type { GameAttempt } from '../api/attemptRecords';
import { isOutsideGameScope } from '../api/gameFailures';
import { createGameWriter } from '../api/gameWriter';
import { learningGamesApi } from '../api/learningGamesApi';
import { teachingPages } from './journeyRules';
import { journeyWrites } from './journeyWrites';

beforeAll(() => setLogLevel('error'));

function lesson(title: string, questionKind?: string) {
  const { sandbox, account } = connectSandbox();
  // The lesson is picked by its title among the account's games, so a title the sandbox lacks
  // fails here at once.
  const stock = sandbox.world.games.path(account).find((one) => one.lesson.title === title)!;
  const writer = createGameWriter({
    owner: account.id,
    getGeneration: () => 1,
    newId: () => crypto.randomUUID(),
  });
  // Sounds and skipped kinds share one list, which lets a test check their order as well as their
  // presence.
  const seen = { attempt: undefined as GameAttempt | undefined, news: [] as string[] };
  // `replaced` is passed the old attempt first and the new one second, and this port keeps the
  // first. After a restart `seen.attempt` is therefore the old attempt with its
  // `replacementAttemptId` set, which the conflict test relies on.
  const writes = journeyWrites({
    route: { courseId: stock.course.id, lessonId: stock.lesson.id, mode: 'learn', questionKind },
    write: writer.write,
    shown: () => seen.attempt,
    adopt: (attempt) => Object.assign(seen, { attempt }),
    replaced: (attempt) => Object.assign(seen, { attempt }),
    playSound: (sound) => seen.news.push(sound),
    skipNotice: () => (kind) => seen.news.push(kind),
  });
  const held = () => sandbox.world.games.of(account).attempts.at(-1)!;

  async function choose(right: boolean) {
    // The solution is read from the sandbox's own record of the latest attempt, while the options
    // come from the attempt that was shown.
    const { id: questionId, solution } = held().asked!.task;
    // Takes the first option whose correctness equals `right`. A solution without an `optionId`
    // makes every option count as wrong.
    const option = seen.attempt!.question!.options!.find(
      ({ id }) => right === ('optionId' in solution && id === solution.optionId),
    )!;
    await writes.command({
      kind: 'answer',
      questionId,
      answer: { type: 'choice', optionId: option.id },
    });
    await writes.command({ kind: 'continue' });
  }
  return { ...writes, sandbox, seen, writer, choose };
}

test('what is missed returns, is reviewed when missed again, and then completes the lesson', async () => {
  const { start, choose, command, seen } = lesson('你好吗', 'R06');
  await start('practice');
  for (const right of [false, true, true, true]) await choose(right);
  expect(seen.attempt?.question).toMatchObject({ kind: 'R02', stage: 'consolidation' });
  for (const right of [false, false, false]) await choose(right);
  expect(seen.attempt).toMatchObject({ phase: 'review', review: { canRetry: true } });
  await command({ kind: 'retry_knowledge' });
  await choose(true);
  // Eight answers were sent, 4 + 3 + 1, yet the summary reports five answered: repeats do not each
  // add to the count.
  expect(seen.attempt?.summary).toMatchObject({ answered: 5, corrected: 1, accuracy: 60 });
  expect(seen.news.slice(-3)).toEqual(['wrong', 'correct', 'complete']);
});

test('skipping all there is ends the attempt without a notice', async () => {
  const { start, command, seen } = lesson('你好吗', 'L01');
  await start('practice');
  await command({
    kind: 'skip_question_kind',
    questionId: seen.attempt!.question!.id,
    questionKind: 'L01',
  });
  // The attempt has ended, so `command` does not tell the skip notice and the list stays empty.
  expect([seen.attempt?.phase, seen.news]).toEqual(['ended', []]);
});

test('a conflict that a new read does not explain is shown; a replaced attempt sends nothing', async () => {
  const { start, restart, command, sandbox, seen, writer } = lesson('你好吗');
  await start('learn');
  // Eight materials fall into seven pages, the last of which holds two.
  expect(
    teachingPages(seen.attempt!.study!.teaching!.materials).map((page) => page.length),
  ).toEqual([1, 1, 1, 1, 1, 1, 2]);
  // The switch fires once, so the restart gets the conflict while the read that follows it is
  // answered normally with an unchanged attempt.
  sandbox.switches.add({
    path: '/api/v1/learning/*',
    times: 1,
    answer: { status: 409, code: 'CONFLICT' },
  });
  await restart();
  expect(writer.getSnapshot()).toMatchObject({ error: { kind: 'conflict' }, canRetry: false });
  await restart();
  // The second restart has marked the shown attempt as replaced, so the command must return before
  // any request and leave this count as it is.
  const calls = sandbox.switches.calls.length;
  await command({ kind: 'continue' });
  expect(sandbox.switches.calls).toHaveLength(calls);
});

test('another protocol and the other language’s course are refused', async () => {
  const { sandbox } = connectSandbox();
  const { id, lessons } = sandbox.world.content.courses.named('path-lo');
  // `catch` turns the rejection into the verdict of `isOutsideGameScope`. A call that succeeded
  // would yield a lesson, not true, and fail the test.
  expect(await learningGamesApi.lesson(id, lessons[0]!.id).catch(isOutsideGameScope)).toBe(true);
  sandbox.switches.add({
    path: '/api/v1/learning/*',
    answer: { data: { protocolVersion: '2', items: [] } },
  });
  await expect(learningGamesApi.courses()).rejects.toThrow('学习服务暂不支持当前课程流程');
});

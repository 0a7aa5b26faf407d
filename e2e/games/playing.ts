import { expect, type Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { type TextChooser, textsFor } from '../../src/core/i18n/useText';
import type { GameStudyPreferences } from '../../src/games/api/courseRecords';
import { writeCharacter } from '../hanzi/writing';
import { button } from '../kit/locators';

/** A sample person's games as the sandbox knows them, solutions included. */
export function gamesOf(sandbox: Sandbox, who: string, chosen?: Partial<GameStudyPreferences>) {
  const account = accountOf(sandbox, who);
  const learner = sandbox.world.games.of(account);
  if (chosen) learner.preferences = { ...learner.preferences, onboarded: true, ...chosen };
  return {
    learner,
    attempt: () => learner.attempts.at(-1)!,
    pathOf(title: string, query = '') {
      const { course, lesson } = sandbox.world.games
        .path(account)
        .find(({ lesson }) => lesson.title === title)!;
      return `/learning/games/courses/${course.id}/lessons/${lesson.id}${query}`;
    },
  };
}

export type Games = ReturnType<typeof gamesOf>;

export async function learnWords(page: Page, text: TextChooser = textsFor('zh').text) {
  await button(page, '切换到生词 7').click();
  await button(page, text('生词学完 · 进入实战练习', 'ເລີ່ມຝຶກ')).click();
  await page.getByTestId('game-question-R06').waitFor();
}

interface Answering {
  text?: TextChooser;
  /** Chooses a wrong option. */
  wrong?: boolean;
  /** Called with the input made, where it has not left by then. */
  look?: (kind: string) => Promise<unknown>;
}

/** Answers the question that is being asked as a person would, and waits until it has counted. */
export async function answer(
  page: Page,
  games: Games,
  { text = textsFor('zh').text, wrong, look }: Answering = {},
) {
  const attempt = games.attempt();
  const { solution, kind, id } = attempt.asked!.task;
  const { full, assessment } = attempt.setting.stock;
  const question = attempt.view().question!;
  const view = page.getByTestId(`game-question-${kind}`);
  const textOf = (list: 'left' | 'right' | 'tokens', wanted: string) =>
    question[list]!.find((item) => item.id === wanted)!.text ?? '';
  const check = async () => {
    await look?.(kind);
    await page.getByTestId('game-check').click();
  };

  if (kind === 'L01') await button(view, text('播放发音', 'ຫຼິ້ນສຽງ')).click();
  if (kind === 'L03')
    await button(view, full ? '播放对话录音' : text('播放整段对话', 'ຫຼິ້ນບົດສົນທະນາ')).click();
  if (solution.type === 'choice') {
    const option = question.options!.find((one) => (one.id === solution.optionId) === !wrong)!;
    const target = button(view.getByTestId('game-options'), option.text ?? '');
    await expect(target).toBeEnabled({ timeout: 30_000 });
    if (!full) await look?.(kind);
    await target.click();
    if (full) await check();
  } else if (solution.type === 'pairs') {
    const left = view.getByTestId('game-pairs-left');
    for (const [index, { leftId, rightId }] of solution.pairs.entries()) {
      const place = question.left!.findIndex((item) => item.id === leftId);
      await left.getByRole('button').nth(place).click();
      if (index === 1 && !assessment) await look?.(kind);
      await button(view.getByTestId('game-pairs-right'), textOf('right', rightId)).click();
      if (!assessment) await expect(left.getByRole('button').nth(place)).toBeDisabled();
    }
    if (assessment) await check();
  } else if (solution.type === 'tokens') {
    for (const token of solution.tokenIds)
      await button(view.getByTestId('game-tokens'), textOf('tokens', token)).first().click();
    await check();
  } else if (solution.type === 'text') {
    if (question.spellingHelp)
      for (const key of solution.text) await button(view, `输入 ${key}`).click();
    else await view.getByRole('textbox').fill(solution.text);
    await check();
  } else {
    await writeCharacter(page, question.character!);
    await look?.(kind);
    await button(view, text('已练习', 'ຝຶກແລ້ວ')).click();
  }
  await expect.poll(() => attempt.phase !== 'question' || attempt.asked?.task.id !== id).toBe(true);
}

/** Leaves the feedback: by its button, or by waiting where the lesson goes on by itself. */
export async function goOn(page: Page, games: Games) {
  const attempt = games.attempt();
  const panel = page.getByTestId('game-feedback');
  const { phase, feedback } = attempt.view();
  if (phase === 'feedback' && (attempt.setting.stock.full || feedback?.outcome !== 'correct')) {
    await panel.getByRole('button', { name: /继续|再试|ສືບຕໍ່|ຕໍ່ໄປ/ }).click();
  }
  await expect.poll(() => attempt.phase, { timeout: 15_000 }).not.toBe('feedback');
  await expect(panel).toBeHidden();
}

/** Plays on to the end, and tells which kinds were asked. */
export async function playOn(page: Page, games: Games, answering?: Answering): Promise<string[]> {
  const kinds: string[] = [];
  for (let asked = games.attempt().asked; asked; asked = games.attempt().asked) {
    kinds.push(asked.task.kind);
    await answer(page, games, answering);
    await goOn(page, games);
  }
  return kinds;
}

import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { expect } from '../harness';
import { button } from '../kit/locators';

/** A sample lesson, its address, and the place in it that the backend has for a person. */
export function sampleLesson(sandbox: Sandbox, key: string, index = 0) {
  const course = sandbox.world.content.courses.named(key);
  const lesson = course.lessons[index];
  if (!lesson) throw new Error(`The course ${key} has no lesson ${index}.`);
  const placeOf = (who: string) =>
    sandbox.world.learning.of(accountOf(sandbox, who)).progress.resume(course).recentPosition;
  return { course, lesson, placeOf, path: `/lessons/${lesson.id}?courseId=${course.id}` };
}

/** With the wheel, as a person scrolls. */
export async function scrollBy(page: Page, distance: number): Promise<void> {
  await page.mouse.move(180, 300);
  await page.mouse.wheel(0, distance);
}

/** Until the lesson may be completed. */
export async function readToEnd(page: Page): Promise<void> {
  await expect(async () => {
    await scrollBy(page, 9000);
    await expect(button(page, '完成本课')).toBeEnabled({ timeout: 2000 });
  }).toPass({ timeout: 40_000 });
}

/** The next call of a path finds its token too old, and every try to renew it is lost. */
export function failRenewalAt(sandbox: Sandbox, path: string): void {
  sandbox.switches.add({ path, times: 1, answer: { status: 401, code: 'TOKEN_EXPIRED' } });
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', drop: 'before' });
}

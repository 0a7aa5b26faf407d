import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';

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

/** The next call of a path finds its token too old, and every try to renew it is lost. */
export function failRenewalAt(sandbox: Sandbox, path: string): void {
  sandbox.switches.add({ path, times: 1, answer: { status: 401, code: 'TOKEN_EXPIRED' } });
  sandbox.switches.add({ path: '/api/v1/identity/sessions/refresh', drop: 'before' });
}

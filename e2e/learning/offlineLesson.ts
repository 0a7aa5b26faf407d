import { resolve } from 'node:path';
import type { Page } from '@playwright/test';
import { build } from 'esbuild';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { revisionOf } from '../../sandbox/world/content/ids';
import type { OfflineReading } from './lessonInPage';

/**
 * Readies a page in which the app is not running. The function that it gives finishes the lesson
 * which Manivanh is in the middle of, offline, and tells the keys of the records left queued.
 */
export async function offlineLesson(page: Page, sandbox: Sandbox) {
  const { outputFiles } = await build({
    entryPoints: [resolve(__dirname, 'lessonInPage.ts')],
    bundle: true,
    write: false,
    globalName: 'lesson',
    external: ['expo-crypto'],
    resolveExtensions: ['.web.ts', '.ts', '.js'],
    define: { __DEV__: 'false', 'process.env': '{}' },
  });
  await page.addScriptTag({ content: outputFiles.map(({ text }) => text).join('') });

  const course = sandbox.world.content.courses.named('restaurant');
  const lesson = course.lessons[1];
  if (!lesson) throw new Error('The course has no second lesson.');
  return (times = 1) => {
    const reading: OfflineReading = {
      account: accountOf(sandbox, 'manivanh').id,
      lesson: { courseId: course.id, id: lesson.id, revisionId: revisionOf(lesson) },
      sectionIds: lesson.sections.map(({ instanceId }) => instanceId),
      times,
    };
    return page.evaluate<string[]>(`lesson.readOffline(${JSON.stringify(reading)})`);
  };
}

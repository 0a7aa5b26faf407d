/*
 * Warms the queries of the learning tab one after the other, first the daily sentence, then a
 * branch that depends on the language: today's study for `lo`, the recent course and its progress
 * for the others. The counterpart at the end marks the warm personal entries as invalid, so that
 * preloaded data cannot hide what a write has changed.
 */
import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { warmRemaining } from '../../../core/query/preloadLeases';
import { dailyApi, dailySentenceKey } from '../../../learning/data/dailyApi';
import { untilNextDailyDate } from '../../../learning/data/learningDay';
import {
  courseProgressApi,
  courseProgressKey,
  recentCourseKey,
} from '../../../learning/progress/courseProgressApi';
import { studyApi, todayStudyKey } from '../../../learning/today/studyApi';
import type { PreloadTask } from '../task/PreloadTask';
import type { PreloadContext } from './PreloadContext';

const WARM_MS = 300_000;
const PERSONAL_FAMILIES: readonly unknown[] = ['learning', 'recent-course', 'course-progress'];

/** The sentence of the day, and where the person stands. Nothing stays warm into the next day. */
export async function prepareLearning(task: PreloadTask, context: PreloadContext): Promise<void> {
  const { account, generation, language } = context;
  // The generation is part of the scope, so entries of an earlier one are not found under the new
  // keys.
  const scope = `${account}:${generation}`;
  // With two minutes left before the next daily date this gives 120,000 instead of 300,000.
  const warmMs = Math.min(WARM_MS, untilNextDailyDate());
  const read = <Data>(key: QueryKey, load: (signal: AbortSignal) => Promise<Data>) =>
    task.query(key, load, warmMs);

  await read(dailySentenceKey(language), (signal) => dailyApi.today(language, signal));
  if (language === 'lo') {
    await read(todayStudyKey(scope, language), (signal) => studyApi.today(language, signal));
    return;
  }
  const recent = await read(recentCourseKey(scope, language), (signal) =>
    courseProgressApi.recent(language, signal),
  );
  // Without a usable course there is no id to read progress for. That is a complete answer, so no
  // gap is noted.
  if (!recent || recent.unavailable === true) return;
  await read(courseProgressKey(scope, recent.courseId), (signal) =>
    courseProgressApi.progress(recent.courseId, signal),
  );
}

/** The learning pages read again at every focus, except what is warm: a write must end that. */
export function expireLearningPreloads(client: QueryClient): void {
  // With `none` the entries are only marked, and no request starts here. Entries whose warmth has
  // run out are left alone.
  void client.invalidateQueries({
    predicate: (query) => PERSONAL_FAMILIES.includes(query.queryKey[0]) && warmRemaining(query) > 0,
    refetchType: 'none',
  });
}

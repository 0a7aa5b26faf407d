import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { randomUuid } from '../../platform/crypto';
import { announced } from '../data/learningWrites';
import {
  type CompleteBody,
  type CourseProgressSummary,
  type CourseResumePoint,
  isProgress,
  isRecentCourse,
  isResumePoint,
  type LessonCompletion,
  type PositionBody,
  type StartBody,
} from './progressRecords';

const ROOT = '/api/v1/learning';

/** Makes session ids and idempotency keys. */
export const progressUuid = (): string => randomUuid();

export const recentCourseKey = (scopeKey: string, language: LanguageCode) =>
  ['recent-course', scopeKey, language] as const;

export const courseProgressKey = (scopeKey: string, courseId: string | undefined) =>
  ['course-progress', scopeKey, courseId] as const;

/** The server may write an absent field as null. */
function withoutNulls(point: CourseResumePoint): CourseResumePoint {
  const given = Object.entries(point).filter(([, value]) => value !== null);
  return Object.fromEntries(given) as unknown as CourseResumePoint;
}

async function record<Answer>(lessonId: string, step: string, body: StartBody, key: string) {
  const path = `${ROOT}/lessons/${pathSegment(lessonId)}/${step}`;
  const headers = { 'Idempotency-Key': key };
  return (await announced(httpClient.post<Answer>(path, body, { headers }))).data;
}

export const courseProgressApi = {
  /** Null for an account that has begun no course. */
  async recent(language: LanguageCode, signal?: AbortSignal): Promise<CourseResumePoint | null> {
    const { data } = await httpClient.get<CourseResumePoint | null>(`${ROOT}/recent-course`, {
      query: { language },
      signal,
      validate: isRecentCourse,
    });
    return data ? withoutNulls(data) : null;
  },

  async resume(courseId: string): Promise<CourseResumePoint> {
    const path = `${ROOT}/courses/${pathSegment(courseId)}/resume`;
    const { data } = await httpClient.get<CourseResumePoint>(path, { validate: isResumePoint });
    return withoutNulls(data);
  },

  async progress(courseId: string, signal?: AbortSignal): Promise<CourseProgressSummary> {
    const path = `${ROOT}/courses/${pathSegment(courseId)}/progress`;
    const options = { signal, validate: isProgress };
    return (await httpClient.get<CourseProgressSummary>(path, options)).data;
  },

  async start(lessonId: string, body: StartBody, key: string): Promise<void> {
    await record(lessonId, 'start', body, key);
  },

  async position(lessonId: string, body: PositionBody, key: string): Promise<void> {
    await record(lessonId, 'progress', body, key);
  },

  complete: (lessonId: string, body: CompleteBody, key: string) =>
    record<LessonCompletion>(lessonId, 'complete', body, key),
};

export type CourseProgressApi = typeof courseProgressApi;

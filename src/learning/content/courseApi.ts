/*
 * Fetches the catalog, a course's outline and a lesson's content, and checks each answer against
 * its shape before a caller gets it. Only lessons go through `readCachedContent`; the other two
 * send a request on each call.
 */
import { answerOf, pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import {
  type CourseCategory,
  type CourseOutline,
  type CourseSummary,
  catalog,
  isOutline,
} from './courseRecords';
import { type LessonDocument, lesson } from './lessonRecords';
import { readCachedContent } from './readCachedContent';

const ROOT = '/api/v1/content';

export const courseApi = {
  async getCatalog(
    learningLanguage?: LanguageCode,
    category?: CourseCategory,
  ): Promise<readonly CourseSummary[]> {
    const query = { learningLanguage, category };
    return answerOf(catalog, await httpClient.get(`${ROOT}/courses`, { query })).items;
  },

  async getStructure(courseId: string): Promise<CourseOutline> {
    const path = `${ROOT}/courses/${pathSegment(courseId)}/structure`;
    return (await httpClient.get<CourseOutline>(path, { validate: isOutline })).data;
  },

  getLessonContent(lessonId: string, courseId?: string): Promise<LessonDocument> {
    // The course is part of the key, so a lesson opened with and without one is kept apart:
    // `lesson:c:a` and `lesson::a`.
    return readCachedContent(`lesson:${courseId ?? ''}:${lessonId}`, async () => {
      const path = `${ROOT}/lessons/${pathSegment(lessonId)}/content`;
      const answer = await httpClient.get(path, { query: { courseId } });
      // The cast changes only the type; at run time, `lesson` alone decides what is accepted.
      return answerOf(lesson, answer) as unknown as LessonDocument;
    });
  },
};

import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import {
  type CourseCategory,
  type CourseOutline,
  type CourseSummary,
  isCatalog,
  isOutline,
} from './courseRecords';
import { isLesson, type LessonDocument } from './lessonRecords';
import { readCachedContent } from './readCachedContent';

const ROOT = '/api/v1/content';

export const courseApi = {
  async getCatalog(
    learningLanguage?: LanguageCode,
    category?: CourseCategory,
  ): Promise<readonly CourseSummary[]> {
    const { data } = await httpClient.get<{ items: readonly CourseSummary[] }>(`${ROOT}/courses`, {
      query: { learningLanguage, category },
      validate: isCatalog,
    });
    return data.items;
  },

  async getStructure(courseId: string): Promise<CourseOutline> {
    const path = `${ROOT}/courses/${pathSegment(courseId)}/structure`;
    return (await httpClient.get<CourseOutline>(path, { validate: isOutline })).data;
  },

  getLessonContent(lessonId: string, courseId?: string): Promise<LessonDocument> {
    return readCachedContent(`lesson:${courseId ?? ''}:${lessonId}`, async () => {
      const path = `${ROOT}/lessons/${pathSegment(lessonId)}/content`;
      const options = { query: { courseId }, validate: isLesson };
      return (await httpClient.get<LessonDocument>(path, options)).data;
    });
  },
};

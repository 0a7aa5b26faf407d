import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useQuery } from '../../core/query';
import { scoped } from '../data/learningScope';
import { useFocusRead } from '../data/useFocusRead';
import { useLearningScope } from '../data/useLearningScope';
import { courseProgressApi, courseProgressKey, recentCourseKey } from './courseProgressApi';

export function useCourseProgress(courseId?: string) {
  const scope = useLearningScope();
  const queryKey = courseProgressKey(scope.key, courseId);
  const enabled = scope.authenticated && Boolean(courseId);
  const query = useQuery({
    queryKey,
    queryFn: ({ signal }) =>
      scoped(scope, () => courseProgressApi.progress(courseId ?? '', signal)),
    enabled,
  });
  useFocusRead(queryKey, query.refetch, enabled);
  return query;
}

/** Its data is null, which is a result, for an account that has begun no course. */
export function useRecentCourse(language: LanguageCode) {
  const scope = useLearningScope();
  const queryKey = recentCourseKey(scope.key, language);
  const query = useQuery({
    queryKey,
    queryFn: ({ signal }) => scoped(scope, () => courseProgressApi.recent(language, signal)),
    enabled: scope.authenticated,
    retry: false,
  });
  useFocusRead(queryKey, query.refetch, scope.authenticated);
  return query;
}

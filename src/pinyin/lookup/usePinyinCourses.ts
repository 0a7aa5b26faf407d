/*
 * Loads the pinyin courses with their progress and supplies the actions of the course view. The
 * query feeds `entries` and the featured course, while a separate controller handles resuming,
 * with its own busy and failed state. Losing focus cancels a running resume but leaves the list
 * alone.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useQuery, useRefreshOnReturn } from '../../core/query';
import { useController } from '../../core/state/useController';
import { courseProgressApi } from '../../learning/progress/courseProgressApi';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { createCourseResume, featuredOf, readPinyinCourses } from './pinyinCourses';

export function usePinyinCourses(enabled: boolean) {
  const { service } = useAuth();
  const scope = useAccountScope();
  const navigation = useSocialNavigation();
  const list = useQuery({
    queryKey: ['pinyin-courses', scope.account ?? 'guest', scope.generation],
    queryFn: ({ signal }) => readPinyinCourses(signal),
    enabled,
    retry: false,
  });
  useRefreshOnReturn(list, enabled);

  const openCourse = (courseId: string) => navigation.navigate('CourseStructure', { courseId });
  const [resuming, { resume, cancel }] = useController(
    () =>
      createCourseResume({
        // Null makes `resume` open the course itself, so a session that cannot send still gets
        // somewhere and sees no error.
        readPoint: async (courseId) =>
          scope.canSend() ? courseProgressApi.resume(courseId) : null,
        // Asks the service at each call instead of using the captured `scope`, so a session change
        // during the request is noticed.
        getGeneration: () => service.getGeneration(),
        openCourse,
        openLesson: (courseId, lessonId) =>
          navigation.navigate('LessonContent', { courseId, lessonId }),
      }),
    [scope, navigation],
  );
  useFocusEffect(useCallback(() => cancel, [cancel]));

  // An error hides a list that was loaded earlier, too.
  const entries = list.error ? [] : (list.data ?? []);
  return {
    entries,
    featured: featuredOf(entries),
    pending: list.isPending,
    failed: list.error !== null,
    reload: list.refetch,
    resuming,
    resume,
    openCourse,
  };
}

export type PinyinCourses = ReturnType<typeof usePinyinCourses>;

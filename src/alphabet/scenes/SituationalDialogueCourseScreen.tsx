import { useI18n } from '../../core/i18n/context';
import { isReadWaiting } from '../../core/network/readErrors';
import { useQuery } from '../../core/query';
import { courseApi } from '../../learning/content/courseApi';
import type { CourseOutline } from '../../learning/content/courseRecords';
import { useFocusRead } from '../../learning/data/useFocusRead';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { ScenarioDirectory } from './ScenarioDirectory';

async function defaultCourseId(): Promise<string | undefined> {
  const catalog = await courseApi.getCatalog('lo');
  return catalog.find(({ presentationKind }) => presentationKind === 'situational_dialogue')?.id;
}

/** Null is a result: the catalog has no dialogue course. */
async function readOutline(courseId: string | undefined): Promise<CourseOutline | null> {
  const id = courseId ?? (await defaultCourseId());
  return id ? courseApi.getStructure(id) : null;
}

function DialogueCourse({ courseId }: { readonly courseId?: string | undefined }) {
  const { lang } = useI18n();
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const queryKey = ['courses', 'situational-dialogue', courseId];
  const read = useQuery({ queryKey, queryFn: () => readOutline(courseId) });
  useFocusRead(queryKey, read.refetch, true);
  const outline = read.data;
  return (
    <ScenarioDirectory
      structure={outline}
      language={lang}
      pending={!outline && isReadWaiting(read)}
      fetching={read.isFetching}
      error={read.error}
      onBack={goBack}
      onLesson={(lessonId) => {
        if (!outline) return;
        navigation.navigate('SituationalDialogueLesson', { courseId: outline.course.id, lessonId });
      }}
    />
  );
}

export function SituationalDialogueCourseScreen() {
  return <DialogueCourse courseId={useRouteParams('SituationalDialogueCourse').courseId} />;
}

export function SituationalDialogueEntryScreen() {
  return <DialogueCourse />;
}

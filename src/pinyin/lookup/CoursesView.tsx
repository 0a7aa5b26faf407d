/*
 * Draws the course mode of the pinyin page from the state and actions that `usePinyinCourses`
 * returns; the components here keep no state of their own. The featured course comes first, then
 * any loading, error or empty view, then a card for each course. The two kinds of press differ: a
 * card goes to the course's structure through `openCourse`, while the featured button calls
 * `resume`, which first asks for the saved position and may lead straight into a lesson.
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { CurriculumPicture } from '../../learning/content/CurriculumPicture';
import { AppButton, AppCard, AppListChevron, AppText, StateView } from '../../ui';
import { pinyinCopy } from './pinyinCopy';
import { type CourseEntry, isUnderWay } from './pinyinCourses';
import type { PinyinCourses } from './usePinyinCourses';

export function CoursesView({ courses }: { readonly courses: PinyinCourses }) {
  const { pick } = useText();
  // The hook empties `entries` on an error, which also leaves `featured` undefined. The empty view
  // must therefore check `failed` as well as the length, or a failed load would also be reported
  // as having no courses.
  const { entries, featured, pending, failed } = courses;
  // The featured course is not taken out of the list below it: with a single course, that course
  // appears once as featured and once as a card.
  return (
    <View style={styles.page}>
      <AppText colorVariant="secondary">{pick(pinyinCopy.introduction)}</AppText>
      {featured && <FeaturedCourse entry={featured} courses={courses} />}
      {pending && <StateView kind="loading" title={pick(pinyinCopy.loading)} />}
      {failed && (
        <StateView
          kind="error"
          title={pick(pinyinCopy.coursesFailed)}
          retryLabel={pick(pinyinCopy.retry)}
          onRetry={() => courses.reload()}
        />
      )}
      {!pending && !failed && entries.length === 0 && (
        <StateView kind="empty" title={pick(pinyinCopy.noCourses)} />
      )}
      {entries.map((entry) => (
        <CourseCard key={entry.course.id} entry={entry} onOpen={courses.openCourse} />
      ))}
    </View>
  );
}

function FeaturedCourse({ entry, courses }: { entry: CourseEntry; courses: PinyinCourses }) {
  const { pick, isLao } = useText();
  const { id, title, coverImage } = entry.course;
  // This `failed` belongs to the resume request, not to the course list. The next resume that
  // starts clears it, so the message goes away while the new request runs.
  const { busy, failed } = courses.resuming;
  // Only a course with status `in_progress` gets the resume wording. One that is not started, is
  // completed or has unreadable progress gets the start wording.
  return (
    <AppCard variant="outlined" testID="pinyin-featured" style={styles.featured}>
      <View style={styles.row}>
        {coverImage && (
          <CurriculumPicture
            image={coverImage}
            label={pick(pinyinCopy.cover)}
            style={styles.cover}
          />
        )}
        <AppText variant="h2" bold style={styles.words}>
          {title}
        </AppText>
      </View>
      <AppButton
        title={pick(isUnderWay(entry) ? pinyinCopy.resume : pinyinCopy.start)}
        context="learning"
        loading={busy}
        testID="pinyin-resume"
        onPress={() => void courses.resume(id)}
        style={styles.stretched}
      />
      {failed && (
        <AppText variant="bodySmall" colorVariant="error" isLao={isLao} role="alert">
          {pick(pinyinCopy.resumeFailed)}
        </AppText>
      )}
    </AppCard>
  );
}

function CourseCard({ entry, onOpen }: { entry: CourseEntry; onOpen: (id: string) => void }) {
  const { pick, isLao } = useText();
  const { course, progress } = entry;
  // The count needs both numbers, and comparing with null lets zero through: 0 of 12 lessons reads
  // `0/12`. Without progress the line is left out and the card still opens. `Boolean` turns an
  // empty subtitle into false, which React skips, so no bare string ends up inside the `View`.
  return (
    <AppCard
      variant="outlined"
      testID={`pinyin-course-${course.id}`}
      onPress={() => onOpen(course.id)}
    >
      <View style={styles.row}>
        {course.coverImage && (
          <CurriculumPicture thumbnail image={course.coverImage} label={pick(pinyinCopy.cover)} />
        )}
        <View style={styles.words}>
          <AppText bold>{course.title}</AppText>
          {Boolean(course.subtitle) && (
            <AppText m3Role="bodyMedium" colorVariant="secondary">
              {course.subtitle}
            </AppText>
          )}
          {progress?.completedCount != null && progress.lessonCount != null && (
            <AppText variant="caption" colorVariant="secondary" isLao={isLao}>
              {`${pick(pinyinCopy.lessonsDone)} ${progress.completedCount}/${progress.lessonCount}`}
            </AppText>
          )}
        </View>
        <AppListChevron />
      </View>
    </AppCard>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  featured: { gap: 16, marginBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  cover: { width: 104 },
  words: { flex: 1, gap: 2 },
  stretched: { alignSelf: 'stretch' },
});

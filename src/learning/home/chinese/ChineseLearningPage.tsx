/*
 * Gathers the reads behind the Chinese tab, turns them into what the resume card shows, and
 * supplies the navigation for the entries. The recent course comes first; its id then drives the
 * progress read, and both feed the screen beside the daily sentence. The same view that words the
 * card also decides where its button leads.
 */
import { useState } from 'react';
import { useI18n } from '../../../core/i18n/context';
import { isSettledFailure } from '../../../core/network/readErrors';
import { openTranslation } from '../../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { useTabReady } from '../../../navigation/readiness/useTabReady';
import { useAuth } from '../../../startup/auth/AuthContext';
import { HANZI_COURSE_ID } from '../../content/courseIds';
import { useCourseProgress, useRecentCourse } from '../../progress/useCourseProgress';
import { useCourseProgressSync } from '../../progress/useCourseProgressSync';
import { DailySentenceCard } from '../daily/DailySentenceCard';
import { useDailySentence } from '../daily/useDailySentence';
import { ChineseLearningScreen } from './ChineseLearningScreen';
import { chineseResumeView } from './chineseResumeView';

/** The learning tab of those who learn Chinese. */
export function ChineseLearningPage() {
  const navigation = useSocialNavigation();
  // The interface language, used for wording; the 'zh' given to the reads below is the language
  // being learnt.
  const { lang } = useI18n();
  const { isAuthenticated } = useAuth();
  const recent = useRecentCourse('zh');
  const daily = useDailySentence('zh');
  const record = recent.data;
  // A record that is unavailable, or whose read failed for good, yields no course id, so no
  // progress is asked for under it.
  const usable = record && !record.unavailable && !isSettledFailure(recent.error);
  const progress = useCourseProgress(usable ? record.courseId : undefined);
  // Progress holds back readiness only when a usable record came without an error. A record kept
  // through a failed read does not make the tab wait for its percentage.
  const awaitsProgress = usable && !recent.error && progress.isPending;
  useTabReady('learning', !recent.isPending && !daily.isPending && !awaitsProgress);
  useCourseProgressSync();

  // Loading counts only for someone signed in, so a guest gets the invitation to start instead of
  // a waiting card.
  const view = chineseResumeView(record, recent.error, isAuthenticated && recent.isPending, lang);
  const openCourse = (courseId: string) =>
    navigation.navigate('CourseStructure', { courseId, origin: 'chinese-home' });

  // The 'wait' action needs no branch, since it disables the button. The position check also lets
  // the compiler see that lessonId exists.
  function resume(): void {
    if (!record || view.action === 'expression') navigation.navigate('ChineseExpression');
    else if (view.action === 'lesson' && record.recentPosition) {
      const { lessonId } = record.recentPosition;
      navigation.navigate('LessonContent', { courseId: record.courseId, lessonId });
    } else openCourse(record.courseId);
  }

  const [refreshing, setRefreshing] = useState(false);
  async function refresh(): Promise<void> {
    // A pull during a running refresh, or by a guest, does nothing. Otherwise the recent course
    // alone is read again; the daily sentence is not part of it.
    if (refreshing || !isAuthenticated) return;
    setRefreshing(true);
    await recent.refetch();
    setRefreshing(false);
  }

  return (
    <ChineseLearningScreen
      dailyContent={<DailySentenceCard query={daily} emphasized />}
      resumeProgress={isSettledFailure(progress.error) ? undefined : progress.data?.progressPercent}
      resumeTitle={view.title}
      resumeHint={view.hint}
      resumeDisabled={view.action === 'wait'}
      resumeLoading={view.loading}
      onResume={resume}
      onHanziCourse={() => openCourse(HANZI_COURSE_ID)}
      onPinyin={() => navigation.navigate('Pinyin')}
      onExpression={() => navigation.navigate('ChineseExpression')}
      onLearningGames={() => navigation.navigate('LearningGames')}
      onBookmarks={() => navigation.navigate('Bookmarks')}
      onPinyinTable={() => navigation.navigate('PinyinTable')}
      onHanziDictionary={() => navigation.navigate('HanziDictionary')}
      onTranslate={() => openTranslation(navigation)}
      onSwitchLanguage={
        isAuthenticated
          ? () => navigation.navigate('LanguageSelect', { returnTo: 'home' })
          : undefined
      }
      refreshing={refreshing}
      onRefresh={refresh}
    />
  );
}

import { useCallback, useMemo, useState } from 'react';
import { isSettledFailure } from '../../../core/network/readErrors';
import { openNavigationEntry, openTranslation } from '../../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { useTabReady } from '../../../navigation/readiness/useTabReady';
import { useAuth } from '../../../startup/auth/AuthContext';
import { useLearntLanguage } from '../../../startup/auth/useAccountScope';
import { useCourseProgressSync } from '../../progress/useCourseProgressSync';
import { useStudyLanguage } from '../../today/useStudyLanguage';
import { useTodayStudyStats } from '../../today/useTodayStudyStats';
import { DailySentenceCard } from '../daily/DailySentenceCard';
import { useDailySentence } from '../daily/useDailySentence';
import type { DashboardRoute } from './dashboardEntries';
import { LearningDashboard } from './LearningDashboard';

/** The learning tab of those who learn Lao. */
export function LearningHomePage() {
  useCourseProgressSync();
  const navigation = useSocialNavigation();
  const { isAuthenticated } = useAuth();
  // Also while the session is restored, or the tiles would change places under the thumb.
  const readsLao = useLearntLanguage() === 'lo';
  const language = useStudyLanguage();
  const daily = useDailySentence(language);
  const today = useTodayStudyStats();
  useTabReady('learning', !daily.isPending && !today.isPending);

  const go = useMemo(
    () => ({
      discover: () => openNavigationEntry(navigation, 'discover', 'users'),
      translate: () => openTranslation(navigation),
      switchLanguage: () => navigation.navigate('LanguageSelect', { returnTo: 'home' }),
      to: (route: DashboardRoute) => navigation.navigate(route),
    }),
    [navigation],
  );

  const [refreshing, setRefreshing] = useState(false);
  const refetchDaily = daily.refetch;
  const refetchToday = today.refetch;
  const refresh = useCallback(async () => {
    setRefreshing(true);
    await Promise.allSettled([refetchDaily(), isAuthenticated && refetchToday()]);
    setRefreshing(false);
  }, [refetchDaily, refetchToday, isAuthenticated]);

  const stats = isSettledFailure(today.error) ? undefined : today.data?.stats;
  return (
    <LearningDashboard
      alphabetAvailable={language === 'lo'}
      readingContent={readsLao || undefined}
      onDiscover={go.discover}
      onTranslate={go.translate}
      onSwitchLanguage={isAuthenticated ? go.switchLanguage : undefined}
      onNavigate={go.to}
      dailyContent={<DailySentenceCard query={daily} emphasized />}
      refreshing={refreshing}
      onRefresh={refresh}
      statisticsLoading={isAuthenticated && !today.data && today.isFetching}
      streakDays={stats?.streakDays ?? '—'}
      bookTotal={stats?.bookTotal ?? '—'}
      sentenceCount="—"
    />
  );
}

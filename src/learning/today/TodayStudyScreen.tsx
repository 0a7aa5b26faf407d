import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { AppCard } from '../../ui/cards/AppCard';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { StudyCard } from './StudyCard';
import { cardKey, type StudyController, type StudyState } from './StudyController';
import { type StudyApi, studyApi, type TodayStudyDeck } from './studyApi';
import { todayStudyCopy } from './todayStudyCopy';
import { useStudy } from './useStudy';

const FAILURE_TEXTS = { load: 'loadError', save: 'saveError', conflict: 'conflict' } as const;

/** Today's flash cards, one at a time. */
export function TodayStudyScreen({ api = studyApi }: { readonly api?: StudyApi }) {
  const { surface } = useTheme().colors;
  const copy = todayStudyCopy[useI18n().lang];
  const goBack = useGoBack();
  const isGuest = useAccount() === null;
  const { state, study } = useStudy(api);
  return (
    <AppSafeAreaView
      edges={['top', 'bottom']}
      testID="today-study-screen"
      style={[styles.fill, { backgroundColor: surface }]}
    >
      <AppTopAppBar
        title={copy.title}
        navigationIcon="close"
        backAccessibilityLabel={copy.close}
        onBack={goBack}
      />
      <AppScrollView style={styles.fill} contentContainerStyle={styles.content}>
        <RestoreNotice />
        {isGuest ? <Guest /> : <Study state={state} study={study} />}
      </AppScrollView>
    </AppSafeAreaView>
  );
}

function Guest() {
  const copy = todayStudyCopy[useI18n().lang];
  const requestSignIn = useSignInRequest();
  return (
    <Notice glyph="sparkles" title={copy.guest}>
      <AppText center m3Role="bodyMedium" colorVariant="secondary">
        {copy.hint}
      </AppText>
      <StudyButton title={copy.login} onPress={requestSignIn} />
    </Notice>
  );
}

function Study({ state, study }: { readonly state: StudyState; readonly study: StudyController }) {
  const { colors } = useTheme();
  const copy = todayStudyCopy[useI18n().lang];
  const { data, loading, revealed, saving, error } = state;

  if (error) {
    return (
      <View style={styles.status}>
        <AppText role="alert" center colorVariant="error">
          {copy[FAILURE_TEXTS[error]]}
        </AppText>
        <StudyButton title={copy.retry} onPress={study.retry} />
      </View>
    );
  }
  if (!data) {
    return (
      <View style={styles.status}>
        <DelayedActivityIndicator networkRead color={colors.learning} />
        <AppText center colorVariant="secondary">
          {copy.loading}
        </AppText>
      </View>
    );
  }

  const { date, stats, items } = data;
  const [item] = items;
  return (
    <>
      <View style={styles.lines}>
        <AppText m3Role="bodySmall" colorVariant="secondary">
          {`${date} · ${copy.learned} ${stats.learnedNew} · ${copy.reviewed} ${stats.reviewed}`}
        </AppText>
        {item && (
          <AppText bold m3Role="titleMedium" testID="study-phase">
            {`${copy[item.phase]} · ${copy.left} ${items.length}`}
          </AppText>
        )}
      </View>
      {item ? (
        <StudyCard
          key={cardKey(item)}
          item={item}
          revealed={revealed}
          busy={saving}
          checking={loading}
          reveal={study.reveal}
          rate={study.rate}
          refresh={study.load}
        />
      ) : (
        <NoCards deck={data} onRefresh={study.load} />
      )}
    </>
  );
}

function NoCards({ deck, onRefresh }: { deck: TodayStudyDeck; onRefresh: () => Promise<void> }) {
  const copy = todayStudyCopy[useI18n().lang];
  const navigation = useSocialNavigation();
  const done = deck.stats.bookTotal !== 0 || deck.stats.dueCount !== 0;
  return (
    <Notice glyph={done ? 'trophy' : 'bookmark'} title={done ? copy.done : copy.empty}>
      <StudyButton title={copy.add} onPress={() => navigation.navigate('CourseCatalog')} />
      <StudyButton
        variant="secondary"
        title={copy.books}
        onPress={() => navigation.navigate('Bookmarks')}
      />
      <StudyButton
        variant="ghost"
        title={copy.refresh}
        onPress={onRefresh}
        style={styles.centred}
      />
    </Notice>
  );
}

function Notice(props: { glyph: MainTabGlyph; title: string; children: ReactNode }) {
  const { greenPill, greenInk } = useTheme().colors.semantic.learningHome;
  return (
    <AppCard shape="xl" contentInset={20} style={styles.notice}>
      <View style={[styles.glyph, { backgroundColor: greenPill }]}>
        <MainTabIcon name={props.glyph} size={34} color={greenInk} />
      </View>
      <AppText role="heading" center bold m3Role="titleMedium" style={styles.noticeTitle}>
        {props.title}
      </AppText>
      {props.children}
    </AppCard>
  );
}

function StudyButton(props: AppButtonProps) {
  return <AppButton context="learning" {...props} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 14, padding: 16 },
  lines: { gap: 2 },
  status: { gap: 16, paddingVertical: 64 },
  centred: { alignSelf: 'center' },
  notice: { gap: 12 },
  noticeTitle: { marginBottom: 8 },
  glyph: {
    alignSelf: 'center',
    width: 72,
    height: 72,
    marginTop: 8,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

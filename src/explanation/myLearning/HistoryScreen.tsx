import BookOpen from 'lucide-react-native/icons/book-open';
import { StyleSheet, View } from 'react-native';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { learningApi } from '../../learning/data/learningApi';
import type { DictionaryHistoryRecord } from '../../learning/data/learningRecords';
import { useLearningPages } from '../../learning/data/useLearningReads';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useAccount } from '../../startup/auth/useAccountScope';
import { SettingsListScreen, SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { Feedback, LoginPrompt, More, useLearningView } from './LearningParts';

export function HistoryScreen() {
  const { copy } = useLearningView();
  const account = useAccount();
  const goBack = useGoBack('Settings');
  return (
    <SettingsListScreen title={copy.history} testID="learning-history-screen" onBack={goBack}>
      <View style={styles.page}>
        <LoginPrompt />
        {account !== null && <Searches />}
      </View>
    </SettingsListScreen>
  );
}

function Searches() {
  const { copy, lang, navigation } = useLearningView();
  const history = useLearningPages('dictionary-history', learningApi.history);
  if (history.isPending) return <Feedback kind="loading" />;

  function hint({ searchedAt, availability }: DictionaryHistoryRecord): string {
    const time = formatShortDateTime(Date.parse(searchedAt), lang);
    if (!availability || availability === 'current') return time;
    return `${time}\n${copy[availability]} · ${copy.retained}`;
  }

  return (
    <>
      {history.isError && <Feedback kind="error" />}
      {!history.isError && history.items.length === 0 && (
        <Feedback kind="empty" title={copy.emptyHistory} />
      )}
      {history.items.length > 0 && (
        <SettingsListSection first>
          {history.items.map((search, place) => (
            <SettingsListRow
              // biome-ignore lint/suspicious/noArrayIndexKey: a search has no id, and its row no state.
              key={place}
              Icon={BookOpen}
              label={search.queryText}
              value={copy.searchAgain}
              hint={hint(search)}
              accessibilityLabel={`${copy.searchAgain} · ${search.queryText}`}
              onPress={() => navigation.navigate('Dictionary', { query: search.queryText })}
            />
          ))}
        </SettingsListSection>
      )}
      {history.hasNextPage && (
        <More loading={history.isFetchingNextPage} onPress={() => void history.fetchNextPage()} />
      )}
    </>
  );
}

const styles = StyleSheet.create({ page: { gap: 12 } });

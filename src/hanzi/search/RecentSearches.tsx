import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { readingLabel } from '../../pinyin/table/readingLabel';
import { AppButton } from '../../ui';
import { distinctQueries, RECENT_COUNT } from '../data/dictionaryHistory';
import type { DictionaryHistory } from '../data/useDictionaryHistory';
import { HanziText } from '../views/HanziText';
import { Tile, TileRow } from '../views/Tile';
import { HistoryNote } from './HistoryNote';
import { searchCopy } from './searchCopy';

interface RecentSearchesProps {
  readonly history: DictionaryHistory;
  readonly onChoose: (query: string) => void;
  readonly onClear: () => void;
}

export const RecentSearches = memo(function RecentSearches({
  history,
  onChoose,
  onClear,
}: RecentSearchesProps) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const queries = distinctQueries(history.items).slice(0, RECENT_COUNT);
  return (
    <View>
      <View style={styles.heading}>
        <HanziText
          role="heading"
          size={15}
          weight="700"
          color={palette.heading}
          style={styles.gives}
        >
          {pick(searchCopy.recent)}
        </HanziText>
        <AppButton
          title={pick(searchCopy.clearHistory)}
          variant="ghost"
          size="small"
          disabled={queries.length === 0 || history.clearing}
          testID="hanzi-history-clear"
          onPress={onClear}
        />
      </View>
      {queries.length === 0 && <HistoryNote history={history} size={13} color={palette.muted} />}
      <TileRow>
        {queries.map((query) => {
          const entry = history.details.get(query);
          const spoken = entry?.readings.map(({ pinyin }) => readingLabel(pinyin)).join('/');
          const meaning = entry?.meanings[0]?.definition;
          return (
            <Tile
              key={query}
              title={query}
              size={16}
              lines={1}
              testID={`hanzi-recent-${query}`}
              onPress={() => onChoose(query)}
            >
              {spoken ? (
                <HanziText size={13} color={palette.primary}>
                  {spoken}
                </HanziText>
              ) : null}
              {meaning ? (
                <HanziText size={12} color={palette.muted} numberOfLines={1} style={styles.meaning}>
                  {`(${meaning})`}
                </HanziText>
              ) : null}
            </Tile>
          );
        })}
      </TileRow>
    </View>
  );
});

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  gives: { flexShrink: 1 },
  meaning: { flexShrink: 1000 },
});

import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../ui';
import { PageCard } from '../views/DictionaryPage';
import { FailureLine, HanziText, LargeCharacter } from '../views/HanziText';
import { Tile, TileRow } from '../views/Tile';
import { type RadicalFlow, type RadicalState, strokeFilters } from './RadicalFlow';
import { radicalCopy } from './radicalCopy';

interface RadicalCharactersProps {
  readonly radical: string;
  readonly state: RadicalState;
  readonly flow: RadicalFlow;
}

/** The chosen radical, its stroke filter and the characters filed under it. */
export function RadicalCharacters({ radical, state, flow }: RadicalCharactersProps) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const { strokeCount, items, loading, error, hasMore } = state;
  return (
    <PageCard>
      <View style={styles.heading}>
        <View style={[styles.radical, { backgroundColor: palette.badgeSurface }]}>
          <LargeCharacter size={40} weight="700" color={palette.primary}>
            {radical}
          </LargeCharacter>
        </View>
        <HanziText color={palette.secondary} style={styles.words}>
          {pick(radicalCopy.filter)}
        </HanziText>
      </View>
      <TileRow centred>
        {[undefined, ...strokeFilters(state)].map((count) => (
          <Tile
            key={count ?? 'all'}
            title={count === undefined ? pick(radicalCopy.all) : String(count)}
            size={14}
            selected={count === strokeCount}
            testID={`hanzi-strokes-${count ?? 'all'}`}
            style={styles.filter}
            onPress={() => void flow.filter(count)}
          />
        ))}
      </TileRow>
      <View style={[styles.divider, { backgroundColor: palette.divider }]} />
      {!loading && !error && items.length === 0 && (
        <HanziText color={palette.secondary}>{pick(radicalCopy.nothing)}</HanziText>
      )}
      <TileRow centred>
        {items.map(({ character }) => (
          <CharacterTile key={character} character={character} />
        ))}
      </TileRow>
      {loading && (
        <HanziText color={palette.secondary} aria-live="polite">
          {pick(radicalCopy.loading)}
        </HanziText>
      )}
      {error && <FailureLine>{pick(radicalCopy.failed)}</FailureLine>}
      {(error || hasMore) && (
        <AppButton
          title={pick(error ? radicalCopy.retry : radicalCopy.more)}
          variant="secondary"
          loading={loading}
          testID={error ? 'hanzi-radical-retry' : 'hanzi-radical-more'}
          onPress={() => void (error ? flow.retry() : flow.more())}
        />
      )}
    </PageCard>
  );
}

const CharacterTile = memo(function CharacterTile({ character }: { readonly character: string }) {
  const navigation = useSocialNavigation();
  return (
    <Tile
      title={character}
      size={24}
      testID={`hanzi-radical-character-${character}`}
      onPress={() => navigation.navigate('HanziDetail', { character })}
    />
  );
});

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  radical: { width: 68, height: 68, borderRadius: 18, justifyContent: 'center' },
  words: { flex: 1 },
  filter: { borderRadius: 24 },
  divider: { height: 1 },
});

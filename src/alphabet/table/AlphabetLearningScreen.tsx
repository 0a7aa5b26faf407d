import { useCallback, useMemo, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useQuery } from '../../core/query';
import { usePlaybackMotion } from '../../design/playback';
import { useFontScale } from '../../design/typography/useFontScale';
import { ArgonProvider } from '../../games/kit/ArgonProvider';
import { AText } from '../../games/kit/AText';
import { layout, useCoursePalette } from '../../games/kit/look';
import { gameSoundEffects } from '../../games/sounds/gameSounds';
import { useGoBack } from '../../navigation/back/useGoBack';
import { AppSafeAreaView, AppTopAppBar, ScreenContainer } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { alphabetApi } from '../letters/alphabetApi';
import { audioStateOf } from '../letters/letterPlayer';
import { useLetterPlayer } from '../letters/useLetterPlayer';
import { AlphabetLetterCard } from './AlphabetLetterCard';
import { ClassChips } from './ClassChips';
import { tableCopy } from './tableCopy';
import { badgeOf, type ClassFilter, gridOf, shownLetters, TABLE } from './tableRules';

export function AlphabetLearningScreen() {
  return (
    <ArgonProvider>
      <AlphabetLearningContent />
    </ArgonProvider>
  );
}

function AlphabetLearningContent() {
  const { pick, isLao } = useText();
  const palette = useCoursePalette();
  const goBack = useGoBack();
  const reducedMotion = usePlaybackMotion();
  const { columns, cardWidth } = gridOf(useWindowDimensions().width, useFontScale());
  const [filter, setFilter] = useState<ClassFilter>('all');
  const [pressedId, setPressedId] = useState<string | null>(null);
  const [sound, player] = useLetterPlayer();
  const { data, error, isPending, isFetching } = useQuery({
    queryKey: ['alphabet-learning', 'published'],
    queryFn: () => alphabetApi.getPublishedLetters(),
  });
  const letters = useMemo(() => shownLetters(data ?? [], filter), [data, filter]);

  const play = useCallback(
    (id: string) => {
      // First the player: while an earlier letter sounds, the game's sounds keep quiet.
      void player.play(id);
      gameSoundEffects.play('tap');
    },
    [player],
  );
  const release = useCallback(
    (id: string) => setPressedId((pressed) => (pressed === id ? null : pressed)),
    [],
  );

  const failed = error && !isFetching && !data;
  const empty = !isPending && !error && letters.length === 0;
  const header = (
    <View style={styles.header}>
      {sound.failure && (
        <AText role="alert" size={14} weight="600" color={palette.onError}>
          {pick(tableCopy[sound.failure])}
        </AText>
      )}
      <ClassChips filter={filter} onChoose={setFilter} />
      {!data?.length && <ReadFeedback pending={isPending} fetching={isFetching} error={error} />}
      {(failed || empty) && (
        <AText center size={14} weight="500" color={palette.pathLabel} style={styles.note}>
          {pick(failed ? tableCopy.readFailed : tableCopy.empty)}
        </AText>
      )}
    </View>
  );

  return (
    <ScreenContainer testID="alphabet-table-screen">
      <AppTopAppBar title={pick(tableCopy.title)} onBack={goBack} />
      <AppSafeAreaView
        edges={['bottom']}
        style={[layout.fill, { backgroundColor: palette.canvas }]}
      >
        <FlatList
          key={columns}
          data={letters}
          keyExtractor={({ id }) => id}
          numColumns={columns}
          initialNumToRender={4}
          maxToRenderPerBatch={2}
          windowSize={3}
          showsVerticalScrollIndicator={false}
          columnWrapperStyle={styles.row}
          contentContainerStyle={styles.content}
          ListHeaderComponent={header}
          renderItem={({ item }) => (
            <AlphabetLetterCard
              item={item}
              cardWidth={cardWidth}
              reducedMotion={reducedMotion}
              lao={isLao}
              category={pick(badgeOf(item))}
              selected={item.id === sound.letterId}
              highlighted={item.id === (pressedId ?? sound.letterId)}
              audioState={audioStateOf(sound, item.id)}
              onPlay={play}
              onPressIn={setPressedId}
              onPressOut={release}
            />
          )}
        />
      </AppSafeAreaView>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: TABLE.maxWidth,
    alignSelf: 'center',
    padding: TABLE.padding,
    paddingBottom: 32,
  },
  header: { gap: 12, paddingBottom: 4 },
  // A margin, since the list's spacers know nothing of a gap.
  row: { gap: TABLE.gap, marginTop: TABLE.gap },
  note: { paddingVertical: 32 },
});

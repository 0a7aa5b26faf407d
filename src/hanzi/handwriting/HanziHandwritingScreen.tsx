import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { onAppStateChange } from '../../platform/appState';
import { hanziHandwriting } from '../../platform/hanziRecognition';
import type { HandwritingRecogniser } from '../../platform/recogniser/recogniserTypes';
import { AppButton } from '../../ui';
import { ButtonRow } from '../views/ButtonRow';
import { CharacterChoices } from '../views/CharacterChoices';
import { DictionaryPage, PageCard, PageColumn } from '../views/DictionaryPage';
import { FailureLine, HanziText, LargeCharacter } from '../views/HanziText';
import { HandwritingCanvas } from './HandwritingCanvas';
import { HANDWRITING_ISSUES, handwritingCopy } from './handwritingCopy';
import { createHandwritingLookup, foundNothing, isBusy } from './handwritingLookup';
import { InkDrawing } from './InkDrawing';
import type { InkStroke } from './ink';

export function HanziHandwritingScreen() {
  const { pick } = useText();
  const goBack = useGoBack('HanziDictionary');
  return (
    <DictionaryPage
      testID="hanzi-handwriting-screen"
      bar={{ title: pick(handwritingCopy.title), onBack: goBack }}
    >
      {hanziHandwriting ? (
        <WritingDesk native={hanziHandwriting} />
      ) : (
        <PageColumn>
          <HanziText>{pick(handwritingCopy.unsupported)}</HanziText>
        </PageColumn>
      )}
    </DictionaryPage>
  );
}

function WritingDesk({ native }: { readonly native: HandwritingRecogniser }) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const [state, lookup] = useController(() => createHandwritingLookup(native), [native]);
  useFocusEffect(
    useCallback(() => {
      const stop = onAppStateChange((phase) => phase !== 'active' && lookup.leave());
      return () => {
        stop();
        lookup.leave();
      };
    }, [lookup]),
  );
  const visible = useReadVisibility();
  const { connectivity } = useNetworkState();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the network's return is worth a try too.
  useEffect(() => {
    if (visible) lookup.recheck();
  }, [visible, connectivity, lookup]);
  const { strokes, candidates, selected, modelReady, issue } = state;
  const blank = strokes.length === 0;

  // Candidates and confirmation come below the fold.
  const scroll = useRef<ScrollView>(null);
  const newest = selected ?? candidates[0];
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first candidate may be the chosen one.
  useEffect(() => {
    if (!newest) return undefined;
    const frame = requestAnimationFrame(() => scroll.current?.scrollToEnd());
    return () => cancelAnimationFrame(frame);
  }, [newest, selected]);

  return (
    <PageColumn
      scrollRef={scroll}
      scrollEnabled={!state.drawing}
      holdsHeight={candidates.length === 0}
    >
      <HanziText size={13} color={palette.secondary}>
        {pick(handwritingCopy.hint)}
      </HanziText>
      <HandwritingCanvas
        strokes={strokes}
        label={pick(handwritingCopy.pad)}
        onStroke={lookup.addStroke}
        onDrawingChange={lookup.setDrawing}
      />
      <ButtonRow>
        {(['undo', 'clear'] as const).map((action) => (
          <AppButton
            key={action}
            title={pick(handwritingCopy[action])}
            variant="outlined"
            disabled={blank}
            testID={`hanzi-ink-${action}`}
            onPress={lookup[action]}
          />
        ))}
      </ButtonRow>
      {!modelReady && (
        <HanziText size={12} color={palette.secondary}>
          {pick(handwritingCopy.downloadNote)}
        </HanziText>
      )}
      {modelReady !== null && (
        <AppButton
          title={pick(modelReady ? handwritingCopy.recognize : handwritingCopy.download)}
          context="learning"
          style={{ backgroundColor: palette.primary }}
          loading={isBusy(state)}
          disabled={modelReady && blank}
          testID={modelReady ? 'hanzi-ink-recognize' : 'hanzi-ink-download'}
          onPress={modelReady ? lookup.recognize : lookup.download}
        />
      )}
      {issue && <FailureLine>{pick(HANDWRITING_ISSUES[issue])}</FailureLine>}
      {foundNothing(state) && (
        <HanziText aria-live="polite">{pick(handwritingCopy.nothing)}</HanziText>
      )}
      {candidates.length > 0 && (
        <>
          <HanziText role="heading" weight="600" color={palette.heading} aria-live="polite">
            {pick(handwritingCopy.choose)}
          </HanziText>
          <CharacterChoices
            text={candidates.join('')}
            selected={selected}
            onSelect={lookup.select}
          />
        </>
      )}
      {selected && <Confirmation strokes={strokes} character={selected} />}
    </PageColumn>
  );
}

function Confirmation({
  strokes,
  character,
}: {
  strokes: readonly InkStroke[];
  character: string;
}) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const navigation = useSocialNavigation();
  const square = [styles.square, { backgroundColor: palette.background }];
  return (
    <PageCard>
      <HanziText role="heading" weight="600" color={palette.heading}>
        {pick(handwritingCopy.compare)}
      </HanziText>
      <View style={styles.pair}>
        <View style={square}>
          <InkDrawing strokes={strokes} />
        </View>
        <View style={square}>
          <LargeCharacter
            size={72}
            weight="700"
            style={styles.character}
            testID="hanzi-ink-selected"
          >
            {character}
          </LargeCharacter>
        </View>
      </View>
      <AppButton
        title={pick(handwritingCopy.confirm)}
        context="learning"
        style={{ backgroundColor: palette.primary }}
        testID="hanzi-ink-confirm"
        onPress={() => navigation.navigate('HanziDetail', { character })}
      />
    </PageCard>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', justifyContent: 'center', gap: 16 },
  square: { width: 120, height: 120, borderRadius: 16, justifyContent: 'center' },
  character: { lineHeight: 92 },
});

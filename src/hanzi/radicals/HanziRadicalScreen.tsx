/*
 * Shows the catalogue of radicals as a grid, and below it the characters of the chosen one. Both
 * sit in a single list: rows of radicals are its items, and the characters are its footer. A flow
 * object loads the data and holds the choice, while the screen measures heights to work out where
 * to scroll. Every row has the same height, the grid's pitch, on which the list's layout and the
 * scrolling both rely.
 */
import { useFocusEffect } from '@react-navigation/native';
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useGoBack } from '../../navigation/back/useGoBack';
import { listHanziByRadical, listHanziRadicals } from '../data/hanziApi';
import { DictionaryPage, useColumnStyle } from '../views/DictionaryPage';
import { FailureLine, HanziText } from '../views/HanziText';
import { Tile } from '../views/Tile';
import { RadicalCharacters } from './RadicalCharacters';
import { RadicalFlow, type RadicalState } from './RadicalFlow';
import { radicalCopy } from './radicalCopy';

const WIDEST = 460;
const GAP = 6;

/** Squares of at least a touch target that fill the column. */
function useGrid() {
  // One gap is added because the last column needs none after it. A window 390 wide gives 364; at
  // font scale 1 a tile needs 48 plus the gap of 6, so 6 columns fit, with a pitch of 60. At font
  // scale 2 a tile needs 72, which leaves 4 columns.
  const room = Math.min(useWindowDimensions().width, WIDEST) - 32 + GAP;
  const least = Math.max(48, 32 * useFontScale() + 8);
  const columns = Math.max(1, Math.floor(room / (least + GAP)));
  return { columns, pitch: Math.floor(room / columns) };
}

export function HanziRadicalScreen() {
  const { pick } = useText();
  const goBack = useGoBack('HanziDictionary');
  const [state, flow] = useController(
    () => new RadicalFlow({ catalog: listHanziRadicals, page: listHanziByRadical }),
    [],
  );
  // Refreshes each time the screen gains focus and suspends when it loses it. The callback is
  // memoised, since a new one would run the effect again. `flow.suspend` is passed on by itself,
  // so it must work without its receiver.
  useFocusEffect(
    useCallback(() => {
      void flow.refresh();
      return flow.suspend;
    }, [flow]),
  );

  const { radicals, radical } = state;
  // With a catalogue there, a new read would only take somebody back to the first characters.
  useAutomaticReadRecovery(state.readError, flow.refresh, radicals.length === 0);
  const { columns, pitch } = useGrid();
  // Thirteen radicals in 6 columns become rows of 6, 6 and 1. Memoising keeps the row arrays the
  // same between renders, without which the memoised rows would all be drawn again.
  const rows = useMemo(
    () =>
      Array.from({ length: Math.ceil(radicals.length / columns) }, (_, row) =>
        radicals.slice(row * columns, (row + 1) * columns).map((one) => one.radical),
      ),
    [radicals, columns],
  );

  const list = useRef<FlatList<string[]>>(null);
  // Zero until the header is laid out; row offsets and the scroll target both start from it.
  const [headerHeight, setHeaderHeight] = useState(0);
  const [viewHeight, setViewHeight] = useState(0);
  // Counts choices instead of watching the radical, so that choosing the same one again scrolls
  // too.
  const [choices, setChoices] = useState(0);
  // Must stay the same function between renders, as it is a prop of the memoised rows.
  const choose = useCallback(
    (chosen: string) => {
      void flow.select(chosen);
      setChoices((count) => count + 1);
    },
    [flow],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a choice moves the list.
  useEffect(() => {
    // No choice has been made on the first render, so the list stays at the top.
    if (choices === 0) return undefined;
    // A row of radicals stays in sight, to say where the catalogue went.
    const offset = headerHeight + (rows.length - 1) * pitch;
    // The offset brings the last row to the top: with a header of 80 and 10 rows of 60 it is 620.
    // Waiting for a frame lets the footer be rendered first, as there may be too little content to
    // scroll that far without it.
    const frame = requestAnimationFrame(() =>
      list.current?.scrollToOffset({ offset, animated: false }),
    );
    // A further choice, or leaving the screen, drops a scroll that has not happened yet.
    return () => cancelAnimationFrame(frame);
  }, [choices]);

  // `getItemLayout` must agree with the real heights, hence the fixed pitch and the measured
  // header. The rows do not change with a choice, so `extraData` tells the list to draw again. The
  // footer is one pitch shorter than the view, which leaves room for the last row above it.
  return (
    <DictionaryPage
      testID="hanzi-radical-screen"
      bar={{ title: pick(radicalCopy.title), onBack: goBack }}
    >
      <FlatList
        ref={list}
        testID="hanzi-radical-list"
        data={rows}
        extraData={radical}
        keyExtractor={(row) => row.join('')}
        initialNumToRender={8}
        maxToRenderPerBatch={4}
        windowSize={3}
        getItemLayout={(_, index) => ({
          index,
          length: pitch,
          offset: headerHeight + index * pitch,
        })}
        contentContainerStyle={useColumnStyle(WIDEST)}
        onLayout={({ nativeEvent }) => setViewHeight(nativeEvent.layout.height)}
        renderItem={({ item }) => (
          <RadicalRow
            radicals={item}
            pitch={pitch}
            selected={item.find((one) => one === radical)}
            onChoose={choose}
          />
        )}
        ListHeaderComponent={
          <View
            style={styles.header}
            onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
          >
            <CatalogStatus state={state} />
          </View>
        }
        ListFooterComponent={
          radical === null ? null : (
            // As high as the list from the start, so that it can be scrolled to while it loads.
            <View style={[styles.footer, { minHeight: viewHeight - pitch }]}>
              <RadicalCharacters radical={radical} state={state} flow={flow} />
            </View>
          )
        }
      />
    </DictionaryPage>
  );
}

function CatalogStatus({ state }: { readonly state: RadicalState }) {
  const { secondary } = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  // A failure hides the other messages, and loading comes before empty. Once radicals are there
  // and nothing is loading, only the explanation remains.
  const { radicals, catalogLoading, catalogError } = state;
  return (
    <>
      <HanziText size={13} color={secondary}>
        {pick(radicalCopy.explanation)}
      </HanziText>
      {catalogError ? (
        <FailureLine>{pick(radicalCopy.catalogFailed)}</FailureLine>
      ) : (
        (catalogLoading || radicals.length === 0) && (
          <HanziText aria-live="polite">
            {pick(catalogLoading ? radicalCopy.catalogLoading : radicalCopy.catalogEmpty)}
          </HanziText>
        )
      )}
    </>
  );
}

interface RadicalRowProps {
  readonly radicals: readonly string[];
  readonly pitch: number;
  /**
   * Undefined in rows that do not hold the chosen radical, so a choice redraws only the row that
   * loses the mark and the one that gains it.
   */
  readonly selected: string | undefined;
  readonly onChoose: (radical: string) => void;
}

const RadicalRow = memo(function RadicalRow({
  radicals,
  pitch,
  selected,
  onChoose,
}: RadicalRowProps) {
  // Smaller than the pitch by one gap. Across, the row's `gap` fills it; downwards, it is the part
  // of the row's height left free.
  const square = { width: pitch - GAP, height: pitch - GAP, paddingHorizontal: 0 };
  return (
    <View style={[styles.row, { height: pitch }]}>
      {radicals.map((radical) => (
        <Tile
          key={radical}
          title={radical}
          size={22}
          selected={radical === selected}
          testID={`hanzi-radical-${radical}`}
          style={square}
          onPress={() => onChoose(radical)}
        />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { gap: 8, paddingBottom: 14 },
  row: { flexDirection: 'row', gap: GAP },
  footer: { paddingTop: 8 },
});

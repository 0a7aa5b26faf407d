/*
 * Lists the characters read from the photo as tiles, and reports a press to its owner. The choices
 * come from the recognised text, not from the placed symbols, so a character without a known place
 * can be chosen too. Which tile is marked follows from the search state alone; the card remembers
 * nothing. When there is nothing to choose, one line says why.
 */
import Check from 'lucide-react-native/icons/check';
import ListFilter from 'lucide-react-native/icons/list-filter';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { selectableCharacters } from '../letters/hanLetters';
import { PageCard } from '../views/DictionaryPage';
import { HanziText } from '../views/HanziText';
import { Tile } from '../views/Tile';
import { isBusy } from './PhotoFlow';
import { photoCopy } from './photoCopy';
import type { PhotoSearchState } from './photoSearch';

interface RecognitionCardProps {
  readonly state: PhotoSearchState;
  readonly onChoose: (character: string) => void;
}

export function RecognitionCard({ state, onChoose }: RecognitionCardProps) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  const { result, phase, selected } = state;
  // A missing result counts as empty text. The characters serve as keys and test IDs below, so the
  // list must not repeat one.
  const found = selectableCharacters(result?.text ?? '');
  // Shown only when no character was found. A reading in progress comes first; after that, a
  // result means that the text held nothing selectable, and no result that nothing has been read.
  const status = phase === 'recognizing' ? 'reading' : result ? 'nothing' : 'notRead';
  return (
    <PageCard>
      <View style={styles.header}>
        <View style={styles.title}>
          <ListFilter size={16} color={palette.primary} />
          <HanziText role="heading" weight="700" color={palette.heading} style={styles.gives}>
            {pick(photoCopy.found)}
          </HanziText>
        </View>
        <HanziText size={12} color={palette.muted}>
          {pick(photoCopy.foundHint)}
        </HanziText>
      </View>
      {found.length === 0 ? (
        <HanziText size={13} color={palette.muted} aria-live="polite">
          {pick(photoCopy[status])}
        </HanziText>
      ) : (
        <View testID="hanzi-character-choices" style={styles.grid}>
          {found.map((character) => {
            // Compared by text, so a symbol tapped on the photo marks its tile here as well.
            // Without a selection the right side is undefined and no tile matches.
            const chosen = character === selected?.text;
            return (
              <View key={character} style={styles.cell}>
                <Tile
                  title={character}
                  size={22}
                  selected={chosen}
                  disabled={isBusy(state)}
                  testID={`hanzi-choice-${character}`}
                  style={chosen && styles.chosen}
                  onPress={() => onChoose(character)}
                />
                {chosen && (
                  <View style={[styles.check, { backgroundColor: palette.primary }]}>
                    <Check size={11} strokeWidth={3} color={palette.onPrimary} />
                  </View>
                )}
              </View>
            );
          })}
        </View>
      )}
    </PageCard>
  );
}

/**
 * The grid's negative margin cancels the padding of the outer cells, so the tiles line up with the
 * card's edges, four to a row. The check mark lets touches through to the tile it overlaps.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  title: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  gives: { flexShrink: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -4 },
  cell: { width: '25%', padding: 4 },
  chosen: { borderWidth: 2 },
  check: {
    position: 'absolute',
    top: 0,
    right: 0,
    padding: 3,
    borderRadius: 9,
    pointerEvents: 'none',
  },
});

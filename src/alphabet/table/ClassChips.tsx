/*
 * Draws a sideways-scrolling row of class filter chips, one per entry of CLASS_FILTERS. The chosen
 * filter lives with the parent: a press only reports its key through `onChoose`, and the highlight
 * moves once the parent passes the new `filter` back.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AText } from '../../games/kit/AText';
import { useCoursePalette } from '../../games/kit/look';
import { AppPressable, AppScrollView } from '../../ui';
import { CLASS_FILTERS, type ClassFilter, TABLE } from './tableRules';

interface Props {
  readonly filter: ClassFilter;
  /**
   * Keep this function's identity stable between renders, or `memo` below can't skip any.
   */
  readonly onChoose: (filter: ClassFilter) => void;
}

export const ClassChips = memo(function ClassChips({ filter, onChoose }: Props) {
  const { pick } = useText();
  const { primary, onPrimary, surface, outline, pathLabel } = useCoursePalette();
  // Both looks set the same two colours, so switching between them changes no size. A chip under
  // the finger is already filled, before `filter` has changed.
  const filled = { backgroundColor: primary, borderColor: primary };
  const plain = { backgroundColor: surface, borderColor: outline };
  return (
    <AppScrollView horizontal style={styles.toEdges} contentContainerStyle={styles.row}>
      {CLASS_FILTERS.map(({ key, label }) => (
        <AppPressable
          key={key}
          role="button"
          aria-selected={key === filter}
          feedback="none"
          onPress={() => onChoose(key)}
          style={({ pressed }) => [styles.chip, pressed || key === filter ? filled : plain]}
        >
          {({ pressed }) => (
            <AText size={14} weight="700" color={pressed || key === filter ? onPrimary : pathLabel}>
              {pick(label)}
            </AText>
          )}
        </AppPressable>
      ))}
    </AppScrollView>
  );
});

/**
 * The negative margin cancels a parent's padding of TABLE.padding and the row adds it back inside,
 * so chips start in line with the content yet scroll out to the edges.
 */
const styles = StyleSheet.create({
  toEdges: { marginHorizontal: -TABLE.padding },
  row: { gap: 8, paddingHorizontal: TABLE.padding },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 22,
  },
});

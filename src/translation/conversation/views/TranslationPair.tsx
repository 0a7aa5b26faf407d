/*
 * Draws one card of the history from two `PairHalf` components and makes it selectable. The halves
 * report their natural heights, and the larger one becomes the minimum of both. A long press
 * selects the pair; once any pair is selected, a tap toggles it and the card acts as one checkbox
 * with its inner buttons out of reach. A custom comparison keeps unchanged cards from being drawn
 * again.
 */
import Check from 'lucide-react-native/icons/check';
import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { createShadowStyle } from '../../../design/tokens';
import type { TranslationSide } from '../../jobs/translationTypes';
import { PairHalf, type PairProps } from './PairHalf';

/**
 * Values are compared by identity, so a callback created anew on each render would defeat the
 * memo. `except` skips one name, here the entry, whose fields are compared separately.
 */
const isShallowEqual = (first: object, second: object, except?: string) =>
  Object.entries(first).every(
    ([name, value]) => name === except || value === (second as Record<string, unknown>)[name],
  );

/** Entries are built anew whenever any of them changes; only what a pair holds counts. */
const isUnchanged = (before: PairProps, after: PairProps) =>
  isShallowEqual(before, after, 'entry') && isShallowEqual(before.entry, after.entry);

/** What was sent above its translation, in two halves of one height. */
export const TranslationPair = memo(function TranslationPair(pair: PairProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  const { entry, selectionMode, selected, deleting } = pair;
  // Both are 0 until the first layout, so the halves start at their own heights and are evened out
  // afterwards.
  const [heights, setHeights] = useState({ source: 0, target: 0 });
  const translated = entry.status === 'translated';
  // A pair that is pending or failed cannot be selected, nor can any while a deletion runs.
  // Undefined removes the gesture and the screen reader action together.
  const select = translated && !deleting ? () => pair.onToggleSelection(entry) : undefined;
  const isCheckbox = selectionMode && translated;
  // Measured heights of 120 and 90 make both halves 120 plus a hairline. The hairline allows for
  // the lower half's top border, which counts towards its height but not towards the measured
  // content.
  const minHeight = Math.max(heights.source, heights.target) + StyleSheet.hairlineWidth;

  // The minimum goes on the outer view and the measuring on the inner one. Measured on the same
  // view, a height could never shrink again, as it would include the minimum.
  const half = (side: TranslationSide) => (
    <View
      style={[
        { minHeight },
        side === 'target' && styles.lower,
        side === 'target' && {
          backgroundColor: palette.targetSurface,
          borderColor: palette.divider,
        },
      ]}
    >
      <View
        onLayout={({ nativeEvent }) => {
          const height = Math.ceil(nativeEvent.layout.height);
          // Returning the known object for an equal height lets React skip the update, so layout
          // and state do not chase each other.
          setHeights((known) => (known[side] === height ? known : { ...known, [side]: height }));
        }}
      >
        <PairHalf pair={pair} side={side} onSelect={select} />
      </View>
    </View>
  );

  // Outside selection mode the card is not accessible itself, as it would swallow the buttons
  // inside it. In selection mode the roles turn round: the halves are hidden and a translated card
  // is announced by its source text.
  return (
    <Pressable
      testID="conversation-pair"
      accessible={isCheckbox}
      tabIndex={isCheckbox ? 0 : -1}
      {...(isCheckbox && {
        role: 'checkbox',
        'aria-label': entry.source,
        'aria-checked': selected,
      })}
      disabled={deleting}
      delayLongPress={450}
      onLongPress={select}
      onPress={selectionMode ? select : undefined}
      style={[
        styles.card,
        createShadowStyle('level1', palette.shadow),
        { backgroundColor: palette.card, borderColor: palette.cardOutline },
      ]}
    >
      <View
        aria-hidden={selectionMode}
        style={[styles.halves, { pointerEvents: selectionMode ? 'none' : 'auto' }]}
      >
        {half('source')}
        {half('target')}
      </View>
      {/* Laid over the card: a thicker border would move its text. */}
      {selected && <View style={[styles.outline, { borderColor: palette.primary }]} />}
      {isCheckbox && (
        <View
          style={[
            styles.mark,
            { borderColor: selected ? palette.primary : palette.muted },
            selected && { backgroundColor: palette.primary },
          ]}
        >
          {selected && <Check size={14} strokeWidth={3} color={palette.onPrimary} />}
        </View>
      )}
    </Pressable>
  );
}, isUnchanged);

/**
 * The halves' radius of 15 is the card's 16 less its border of 1, so their corners follow its
 * inside edge. The outline's inset of -1 lays it over that border.
 */
const styles = StyleSheet.create({
  card: { marginVertical: 6, borderRadius: 16, borderWidth: 1, cursor: 'auto' },
  halves: { borderRadius: 15, overflow: 'hidden' },
  lower: { borderTopWidth: StyleSheet.hairlineWidth },
  outline: {
    position: 'absolute',
    inset: -1,
    borderRadius: 16,
    borderWidth: 2,
    pointerEvents: 'none',
  },
  mark: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    borderWidth: 1.5,
  },
});

// The items of a pair question, and the pages that they are turned in.
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../../core/i18n/useText';
import { AppButton } from '../../../ui/button/AppButton';
import { MaterialSymbol } from '../../../ui/symbols/MaterialSymbol';
import type { GameLanguage } from '../../api/questionRecords';
import { useMatchedLook } from '../../audio/GameAudioControls';
import { AText } from '../../kit/AText';
import { Tile } from '../../kit/buttons';
import { hasLaoScript } from '../../kit/laoScript';
import { layout, useCoursePalette } from '../../kit/look';
import { Hint, Pronunciation } from '../notes';
import { SelectionIndicator } from './SelectionIndicator';

/**
 * Items per page on one side; `PairQuestion` slices its lists with the same number.
 */
export const PAGE_SIZE = 4;

/**
 * Gives 1 for 0 to 4 items and 2 for 5 to 8. The minimum of 1 keeps the last page index at 0 for
 * an empty side, where it would otherwise be -1.
 */
export const pageCount = (items: number) => Math.max(1, Math.ceil(items / PAGE_SIZE));

interface ItemProps {
  readonly text: string;
  readonly pronunciation?: string | undefined;
  readonly selected: boolean;
  readonly matched: boolean;
  readonly disabled: boolean;
  /**
   * Text for screen readers, which may say more than `text`, for instance that the item is
   * matched.
   */
  readonly label: string;
  readonly minHeight?: number;
  readonly onPress: () => void;
}

/**
 * The tile of the full experience. Lao text is set larger, at 18 instead of 14.
 */
export function PairTile({ text, matched, minHeight = 60, ...props }: ItemProps) {
  const { muted, ink } = useCoursePalette();
  // Matched wins over selected, so an item whose pair was just accepted stops looking chosen even
  // before the choice is cleared.
  const selected = props.selected && !matched;
  return (
    <Tile
      tone={matched ? 'off' : selected ? 'selected' : 'plain'}
      accessibilityLabel={props.label}
      aria-selected={selected}
      disabled={props.disabled || matched}
      style={[styles.tile, { minHeight }, matched && styles.matched]}
      onPress={props.onPress}
    >
      <AText
        center
        size={14}
        color={matched ? muted : ink}
        style={hasLaoScript(text) && styles.lao}
      >
        {text}
      </AText>
      <Pronunciation>{props.pronunciation}</Pronunciation>
    </Tile>
  );
}

/**
 * The counterpart of `PairTile` outside the full experience. It shows neither the pronunciation
 * nor a custom minimum height.
 */
export function PairButton({ text, selected, matched, disabled, label, onPress }: ItemProps) {
  const { muted } = useCoursePalette();
  // The empty view has the same 20 by 20 size as the indicator, so the title keeps its place when
  // the selection changes.
  const free = selected ? <SelectionIndicator /> : <View style={styles.noMark} />;
  return (
    <AppButton
      {...useMatchedLook(matched)}
      variant="secondary"
      title={text}
      accessibilityLabel={label}
      selected={selected && !matched}
      disabled={disabled || matched}
      trailingIcon={matched ? <MaterialSymbol name="check" size={20} color={muted} /> : free}
      onPress={onPress}
    />
  );
}

interface PagesProps {
  readonly side: 'left' | 'right';
  readonly label: string;
  /**
   * Counted from zero; 1 is added for display.
   */
  readonly page: number;
  /** Of the side's items. */
  readonly count: number;
  readonly disabled: boolean;
  readonly locale: GameLanguage;
  /**
   * Receives the zero-based index of the page to show. The page itself is kept by the parent.
   */
  readonly onChange: (page: number) => void;
}

/**
 * The controls for turning one side's pages, absent when everything fits on a single page.
 */
export function PairPages({ side, label, page, count, disabled, locale, onChange }: PagesProps) {
  const { text } = textsFor(locale);
  const pages = pageCount(count);
  if (pages <= 1) return null;
  // A target outside the range disables its button: on page 0 of 2, "previous" would lead to -1
  // and is off, while "next" leads to 1 and is on.
  const turn = (title: string, to: number) => (
    <AppButton
      variant="text"
      fullWidth={false}
      title={title}
      accessibilityLabel={`${label} · ${title}`}
      disabled={disabled || to < 0 || to >= pages}
      onPress={() => onChange(to)}
    />
  );
  return (
    <View testID={`game-pair-pages-${side}`}>
      <Hint center aria-live="polite">{`${label} · ${page + 1}/${pages}`}</Hint>
      <View style={[layout.wrap, styles.turns]}>
        {turn(text('上一组', 'ກ່ອນໜ້າ'), page - 1)}
        {turn(text('下一组', 'ຕໍ່ໄປ'), page + 1)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { paddingVertical: 4 },
  matched: { opacity: 0.55, borderBottomWidth: 1, transform: [{ scale: 0.98 }] },
  lao: { fontSize: 18, lineHeight: 22.5 },
  noMark: { width: 20, height: 20 },
  turns: { justifyContent: 'center', gap: 0 },
});

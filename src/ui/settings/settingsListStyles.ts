import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, type ViewStyle } from 'react-native';
import { LAYOUT_TOKENS, LIST_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import { TYPE_SCALE } from '../../design/typography/typeScale';

/** Screens also use these for their own notes and values. */
export const settingsListStyles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    width: '100%',
    alignSelf: 'center',
    paddingHorizontal: LIST_TOKENS.horizontal,
    paddingBottom: LAYOUT_TOKENS.contentEnd,
  },
  /** Rows bring their own side padding, so the list begins that much outside the column. */
  listBleed: { marginHorizontal: -LIST_TOKENS.horizontal },
  /** A note inside a section. */
  listNote: { paddingHorizontal: LIST_TOKENS.horizontal },
  rowTitle: { ...TYPE_SCALE.bodyLarge, letterSpacing: 0 },
  rowHint: { ...TYPE_SCALE.bodySmall, letterSpacing: 0 },
  /** A value text in a custom trailing element. */
  rowValue: { flexShrink: 1, minWidth: 0 },
  /** A note under a section. */
  note: { paddingVertical: LIST_TOKENS.headingGap },
});

/** The column of a settings page: for a scroll view or list that a screen brings itself. */
export function useSettingsListContentStyle(): ViewStyle {
  const gutter = resolveAdaptiveGutter(useWindowDimensions().width);
  return useMemo(
    () => ({
      ...settingsListStyles.content,
      paddingHorizontal: gutter,
      maxWidth: LAYOUT_TOKENS.maxWidth.settings + 2 * gutter,
    }),
    [gutter],
  );
}

/*
 * Draws bordered buttons and the wrapping row that holds them. A tile keeps no state of its own:
 * the caller passes `selected` and changes it in answer to `onPress`, and from it follow the
 * colours, the weight of the title and what a screen reader is told.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import { HanziText } from './HanziText';

export interface TileProps {
  readonly title: string;
  readonly onPress: () => void;
  readonly size?: number;
  /**
   * Left out, the title has no limit and wraps over as many lines as it needs.
   */
  readonly lines?: number;
  /** Given for a tile that is one of a choice. */
  readonly selected?: boolean;
  readonly disabled?: boolean;
  /**
   * Left out, a screen reader has the visible title to go by.
   */
  readonly label?: string;
  readonly testID?: string;
  readonly style?: StyleProp<ViewStyle>;
  /** Stands after the title. */
  readonly children?: ReactNode;
}

/** A small button for a character, a reading or a number; light enough to draw hundreds. */
export function Tile({
  title,
  onPress,
  size = 15,
  lines,
  selected,
  disabled = false,
  label,
  testID,
  style,
  children,
}: TileProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  return (
    <AppPressable
      role="button"
      aria-label={label}
      aria-selected={selected}
      aria-pressed={selected}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={[
        styles.tile,
        {
          backgroundColor: selected ? palette.selectedSurface : palette.surface,
          borderColor: selected ? palette.selectedOutline : palette.outline,
        },
        style,
      ]}
    >
      <HanziText
        size={size}
        numberOfLines={lines}
        weight={selected ? '600' : '400'}
        color={selected ? palette.selectedText : palette.heading}
        style={styles.title}
      >
        {title}
      </HanziText>
      {children}
    </AppPressable>
  );
}

interface TileRowProps {
  readonly centred?: boolean;
  readonly testID?: string;
  readonly children: ReactNode;
}

export function TileRow({ centred = false, testID, children }: TileRowProps) {
  return (
    <View testID={testID} style={[styles.row, centred && styles.centred]}>
      {children}
    </View>
  );
}

/**
 * With 11 of padding and 1 of border on both sides, a title up to 24 wide leaves the tile at its
 * minimum of 48. `maxWidth` keeps a long title inside the row, and `flexShrink` on the title makes
 * it give way to the children beside it.
 */
const styles = StyleSheet.create({
  tile: {
    minWidth: 48,
    minHeight: 48,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 12,
  },
  title: { flexShrink: 1 },
  centred: { justifyContent: 'center' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});

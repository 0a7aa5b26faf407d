import { memo, useMemo } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SNAP_ROW } from '../../platform/browserStyles';
import { Text } from '../../social/kit/Text';
import { ADJUSTABLE_WHEEL } from '../../ui/fields/AppNumberWheel';
import { adjustableProps } from '../../ui/fields/adjustableProps';
import { useWheel } from '../../ui/fields/useWheel';
import type { DateParts } from './birthDate';

type OnValue = (part: keyof DateParts, value: number) => void;

/** In large text on a small phone, an equal share would cut off the four digits of a year. */
const SHARES = { year: 4, month: 3, day: 3 } as const satisfies Record<keyof DateParts, number>;

interface WheelProps {
  readonly part: keyof DateParts;
  readonly label: string;
  readonly first: number;
  readonly last: number;
  readonly value: number;
  readonly rowHeight: number;
  /** The label stands under the number. */
  readonly stacked: boolean;
  readonly disabled: boolean;
  readonly loop: boolean;
  readonly onChange: OnValue;
  /** The value in the band while the wheel turns. It must not redraw. */
  readonly onPreview: OnValue;
}

/** A wheel that loops holds its values three times and always comes to rest in the middle copy. */
export const Wheel = memo(function Wheel(props: WheelProps) {
  const {
    part,
    label,
    first,
    last,
    value,
    rowHeight,
    stacked,
    disabled,
    loop,
    onChange,
    onPreview,
  } = props;
  const { divider } = useTheme().colors.semantic.profileBirthdayEditor;
  const count = last - first + 1;
  const middle = loop ? count : 0;
  const rows = useMemo(
    () => Array.from({ length: loop ? 3 * count : count }, (_, row) => first + (row % count)),
    [first, count, loop],
  );

  const choose = (chosen: number) => {
    if (!disabled) onChange(part, chosen);
  };
  // Only a hand chooses: a late report of a place would bring an older value back.
  const { ref, scrollProps, pick } = useWheel(
    {
      count: rows.length,
      rowHeight,
      onTurn: (row, byHand) => byHand && onPreview(part, first + (row % count)),
      onRest: (row, byHand) => byHand && choose(first + (row % count)),
    },
    middle + value - first,
  );

  return (
    <View
      {...adjustableProps({
        label,
        minimum: first,
        maximum: last,
        now: value,
        disabled,
        onAdjust: (direction) => choose(Math.min(last, Math.max(first, value + direction))),
      })}
      aria-valuetext={`${value}${label}`}
      style={[styles.window, { flex: SHARES[part], height: 3 * rowHeight }]}
    >
      <ScrollView
        ref={ref}
        testID={`birthday-wheel-${label}`}
        {...scrollProps}
        {...ADJUSTABLE_WHEEL}
        scrollEnabled={!disabled}
        contentContainerStyle={{ paddingVertical: rowHeight }}
      >
        {rows.map((number, row) => {
          const copy = Math.floor(row / count);
          return (
            <Row
              key={`${copy}:${number}`}
              {...{ row, number, label, stacked }}
              height={rowHeight}
              isNamed={copy === (loop ? 1 : 0)}
              isChosen={number === value}
              onPress={pick}
            />
          );
        })}
      </ScrollView>
      <View style={[styles.band, { top: rowHeight, height: rowHeight, borderColor: divider }]} />
    </View>
  );
});

interface RowProps {
  readonly row: number;
  readonly number: number;
  readonly label: string;
  readonly height: number;
  readonly stacked: boolean;
  /** Of the copy that carries the test ids. */
  readonly isNamed: boolean;
  readonly isChosen: boolean;
  readonly onPress: (row: number) => void;
}

const Row = memo(function Row({
  row,
  number,
  label,
  height,
  stacked,
  isNamed,
  isChosen,
  onPress,
}: RowProps) {
  const { ink, muted } = useTheme().colors.semantic.profileBirthdayEditor;
  const digits = (
    <Text isNum style={[styles.number, { color: isChosen ? ink : muted }]}>
      {number}
    </Text>
  );
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      testID={isNamed ? `birthday-option-${label}-${number}` : undefined}
      onPress={() => onPress(row)}
      style={[styles.row, SNAP_ROW, { height }]}
    >
      {isChosen ? (
        <View
          testID={isNamed ? `birthday-selected-${label}` : undefined}
          style={[styles.row, !stacked && styles.beside]}
        >
          {digits}
          <Text style={[styles.label, { color: ink }]}>{label}</Text>
        </View>
      ) : (
        digits
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  window: { minWidth: 0, overflow: 'hidden' },
  row: { alignItems: 'center', justifyContent: 'center' },
  beside: { flexDirection: 'row', gap: 4 },
  number: { fontSize: 22, lineHeight: 30 },
  label: { fontSize: 14, lineHeight: 24 },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
});

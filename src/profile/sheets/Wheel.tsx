import { memo, useCallback, useEffect, useMemo, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { ROW_SNAPS, wheelScrollProps } from '../../ui/fields/AppNumberWheel';
import { adjustableProps } from '../../ui/fields/adjustable';
import { valueAtOffset } from '../../ui/fields/numberWheel';
import type { DateParts } from './birthDate';

type Scrolled = NativeSyntheticEvent<NativeScrollEvent>;
type OnValue = (part: keyof DateParts, value: number) => void;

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
  const view = useRef<ScrollView>(null);
  // Only a hand chooses: a late report of the wheel's own jump would bring an older value back.
  const isTurned = useRef(false);

  const count = last - first + 1;
  const middle = loop ? count : 0;
  const rows = useMemo(
    () => Array.from({ length: loop ? 3 * count : count }, (_, row) => first + (row % count)),
    [first, count, loop],
  );

  const show = (shown: number) => {
    view.current?.scrollTo({ y: (middle + shown - first) * rowHeight, animated: false });
  };
  const place = () => show(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these moves the chosen row.
  useEffect(place, [value, first, middle, rowHeight]);

  function choose(chosen: number): void {
    isTurned.current = false;
    if (disabled) return;
    onChange(part, chosen);
    show(chosen);
  }
  const latestChoose = useLatest(choose);
  const press = useCallback((chosen: number) => latestChoose.current(chosen), []);

  const valueAt = ({ nativeEvent }: Scrolled) =>
    valueAtOffset(rows, nativeEvent.contentOffset.y, rowHeight) ?? value;
  function rest(event: Scrolled): void {
    if (isTurned.current) choose(valueAt(event));
  }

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
      style={[styles.window, { height: 3 * rowHeight }]}
    >
      <ScrollView
        ref={view}
        testID={`birthday-wheel-${label}`}
        {...wheelScrollProps(rowHeight, disabled)}
        onLayout={place}
        // On the phone new rows may arrive after the jump that was meant for them.
        onContentSizeChange={place}
        onScrollBeginDrag={() => {
          isTurned.current = true;
        }}
        onScroll={(event) => isTurned.current && onPreview(part, valueAt(event))}
        onScrollEndDrag={(event) => !event.nativeEvent.velocity?.y && rest(event)}
        onMomentumScrollEnd={rest}
        contentContainerStyle={{ paddingVertical: rowHeight }}
      >
        {rows.map((number, row) => {
          const copy = Math.floor(row / count);
          return (
            <Row
              key={`${copy}:${number}`}
              {...{ number, label, stacked }}
              height={rowHeight}
              isNamed={copy === (loop ? 1 : 0)}
              isChosen={number === value}
              onPress={press}
            />
          );
        })}
      </ScrollView>
      <View style={[styles.band, { top: rowHeight, height: rowHeight, borderColor: divider }]} />
    </View>
  );
});

interface RowProps {
  readonly number: number;
  readonly label: string;
  readonly height: number;
  readonly stacked: boolean;
  /** Of the copy that carries the test ids. */
  readonly isNamed: boolean;
  readonly isChosen: boolean;
  readonly onPress: (value: number) => void;
}

const Row = memo(function Row({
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
      onPress={() => onPress(number)}
      style={[styles.row, ROW_SNAPS, { height }]}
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
  window: { flex: 1, minWidth: 0, overflow: 'hidden' },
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

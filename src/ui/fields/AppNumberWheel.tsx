import { memo, useState } from 'react';
import {
  PanResponder,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { twoDigits } from '../../core/i18n/twoDigits';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { useKitText } from '../../design/typography/useKitText';
import { SNAP_ROW } from '../../platform/browserStyles';
import { adjustableProps } from './adjustableProps';
import { useWheel } from './useWheel';
import { wheelRowHeight } from './wheel';

interface AppNumberWheelProps {
  label: string;
  /** The choices, top to bottom. */
  values: readonly number[];
  value: number;
  /** Called all through a scroll, often with an unchanged value. */
  onChange: (value: number) => void;
  disabled?: boolean | undefined;
  /** Shows 5 as "05". */
  pad?: boolean | undefined;
  isLao?: boolean | undefined;
  testID?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/** Numbers on a wheel that stops row by row. Several of them side by side make a time or a date. */
export function AppNumberWheel({
  label,
  values,
  value,
  onChange,
  disabled = false,
  pad = false,
  isLao,
  testID,
  style,
}: AppNumberWheelProps) {
  const { colors } = useTheme();
  const fontScale = useFontScale();
  const rowHeight = wheelRowHeight(useKitText(isLao).isLao, fontScale);
  const index = Math.max(0, values.indexOf(value));
  const choose = (choice: number | undefined) => {
    if (!disabled && choice !== undefined) onChange(choice);
  };
  // Only a hand chooses: a late report of a place would bring an older value back.
  const chooseRow = (row: number, byHand: boolean) => {
    if (byHand) choose(values[row]);
  };
  const { ref, scrollProps, pick } = useWheel(
    { count: values.length, rowHeight, onTurn: chooseRow, onRest: chooseRow },
    index,
  );
  const [grip] = useState(createGrip);

  return (
    <View style={[styles.column, style]}>
      <AppText aria-hidden center m3Role="labelLarge">
        {label}
      </AppText>
      <View
        testID={testID}
        {...adjustableProps({
          label,
          minimum: values[0],
          maximum: values.at(-1),
          now: value,
          disabled,
          onAdjust: (direction) => choose(values[index + direction] ?? values[index]),
        })}
        style={[styles.window, { height: 3 * rowHeight }]}
      >
        <ScrollView
          ref={ref}
          {...scrollProps}
          {...ADJUSTABLE_WHEEL}
          scrollEnabled={!disabled}
          testID={testID && `${testID}-scroll`}
        >
          {/* Inside: on Android a view that holds a touch keeps it from the scroll views within. */}
          <View {...grip} style={{ paddingVertical: rowHeight }}>
            {values.map((choice, row) => (
              <WheelRow
                key={choice}
                row={row}
                text={pad ? twoDigits(choice) : String(choice)}
                height={rowHeight}
                color={choice === value ? colors.onSurface : colors.onSurfaceVariant}
                disabled={disabled}
                onPress={pick}
                testID={testID && `${testID}-option-${choice}`}
              />
            ))}
          </View>
        </ScrollView>
        <View
          style={[
            styles.band,
            { top: rowHeight, height: rowHeight, borderColor: colors.outlineVariant },
          ]}
        />
      </View>
    </View>
  );
}

interface WheelRowProps {
  row: number;
  text: string;
  height: number;
  color: string;
  disabled: boolean;
  onPress: (row: number) => void;
  testID: string | undefined;
}

// While the wheel turns, only the row that leaves the middle and the one that enters are drawn anew.
const WheelRow = memo(function WheelRow(props: WheelRowProps) {
  const { row, text, height, color, disabled, onPress, testID } = props;
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={disabled}
      onPress={() => onPress(row)}
      testID={testID}
      style={[styles.row, SNAP_ROW, { height }]}
    >
      <AppText m3Role="titleLarge" style={{ color }}>
        {text}
      </AppText>
    </Pressable>
  );
});

/** More than a finger trembles while it taps a row, less than a sheet needs to follow it. */
const GRIP = 4;

/** A finger that begins on a wheel turns it and pulls nothing that lies around, such as a sheet. */
const createGrip = () =>
  PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.hypot(dx, dy) > GRIP,
    onPanResponderTerminationRequest: () => false,
    onShouldBlockNativeResponder: () => false,
  }).panHandlers;

/** For the scroll view inside an adjustable window, which speaks for all the rows. */
export const ADJUSTABLE_WHEEL = {
  tabIndex: -1,
  importantForAccessibility: 'no-hide-descendants',
  bounces: false,
  overScrollMode: 'never',
  decelerationRate: 'fast',
} as const;

const styles = StyleSheet.create({
  column: { flex: 1, minWidth: 0, gap: 8 },
  window: { overflow: 'hidden' },
  row: { alignItems: 'center', justifyContent: 'center' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    pointerEvents: 'none',
  },
});

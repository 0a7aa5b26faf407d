import { memo } from 'react';
import {
  Platform,
  Pressable,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { twoDigits } from '../../core/i18n/twoDigits';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { adjustableProps } from './adjustable';
import { wheelRowHeight } from './numberWheel';
import { useWheelScroll } from './useWheelScroll';

export interface AppNumberWheelProps {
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
  isLao = false,
  testID,
  style,
}: AppNumberWheelProps) {
  const { colors } = useTheme();
  const fontScale = useFontScale();
  const rowHeight = wheelRowHeight(isLao, fontScale);
  const index = Math.max(0, values.indexOf(value));
  const choose = (choice: number | undefined) => {
    if (!disabled && choice !== undefined) onChange(choice);
  };
  const { view, handlers, grip, jump } = useWheelScroll({ values, index, rowHeight, choose });

  return (
    <View style={[styles.column, style]}>
      <AppText aria-hidden center m3Role="labelLarge" isLao={isLao}>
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
          ref={view}
          {...handlers}
          testID={testID && `${testID}-scroll`}
          {...wheelScrollProps(rowHeight, disabled)}
        >
          {/* Inside: on Android a view that holds a touch keeps it from the scroll views within. */}
          <View {...grip} style={{ paddingVertical: rowHeight }}>
            {values.map((choice) => (
              <WheelRow
                key={choice}
                choice={choice}
                text={pad ? twoDigits(choice) : String(choice)}
                height={rowHeight}
                color={choice === value ? colors.onSurface : colors.onSurfaceVariant}
                isLao={isLao}
                disabled={disabled}
                onPress={jump}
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
  choice: number;
  text: string;
  height: number;
  color: string;
  isLao: boolean;
  disabled: boolean;
  onPress: (choice: number) => void;
  testID: string | undefined;
}

// While the wheel turns, only the row that leaves the middle and the one that enters are drawn anew.
const WheelRow = memo(function WheelRow(props: WheelRowProps) {
  const { choice, text, height, color, isLao, disabled, onPress, testID } = props;
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={disabled}
      onPress={() => onPress(choice)}
      testID={testID}
      style={[styles.row, ROW_SNAPS, { height }]}
    >
      <AppText m3Role="titleLarge" isLao={isLao} style={{ color }}>
        {text}
      </AppText>
    </Pressable>
  );
});

/** A browser knows no snap interval, only places to stop at. */
const onWeb = (style: object) => (Platform.OS === 'web' ? (style as ViewStyle) : undefined);
export const WHEEL_SNAPS = onWeb({ scrollSnapType: 'y mandatory', overscrollBehavior: 'contain' });
export const ROW_SNAPS = onWeb({ scrollSnapAlign: 'center' });

/** For the scroll view inside an adjustable window, which speaks for all the rows. */
export const wheelScrollProps = (rowHeight: number, disabled: boolean): ScrollViewProps => ({
  tabIndex: -1,
  importantForAccessibility: 'no-hide-descendants',
  nestedScrollEnabled: true,
  scrollEnabled: !disabled,
  showsVerticalScrollIndicator: false,
  bounces: false,
  overScrollMode: 'never',
  snapToInterval: rowHeight,
  decelerationRate: 'fast',
  scrollEventThrottle: 16,
  style: WHEEL_SNAPS,
});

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

/*
 * Draws what lies inside a button's surface: the label with its icons, and an optional gradient
 * behind them. Waiting does not move anything, because label and trailing icon turn transparent in
 * place while the spinner is laid over them. The trailing icon is outside the layout flow, so the
 * surface style must reserve room for it through its paddings. The overlays let touches through to
 * the pressable around them.
 */
import { type ReactNode, useId } from 'react';
import {
  ActivityIndicator,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
} from 'react-native';
import { LinearGradient, Rect, Stop, Svg } from 'react-native-svg';
import { BUTTON_METRICS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';

interface ButtonLabelProps {
  readonly title: string;
  readonly isCircle: boolean;
  readonly small: boolean;
  /**
   * Lifts the limit of one line.
   */
  readonly wraps: boolean;
  /**
   * Changes test IDs alone; `showIndicator` decides what is drawn.
   */
  readonly busy: boolean;
  readonly showIndicator: boolean;
  readonly color: ColorValue;
  readonly textStyle: StyleProp<TextStyle>;
  readonly allowFontScaling: boolean | undefined;
  readonly leadingIcon: ReactNode;
  readonly trailingIcon: ReactNode;
  readonly labelContent: ReactNode;
  readonly testID: string | undefined;
}

/** Label and icons; the spinner lies over them, so that the button keeps its width. */
export function ButtonLabel(props: ButtonLabelProps) {
  const { title, isCircle, busy, showIndicator, leadingIcon, trailingIcon, testID } = props;
  const named = (part: string) => testID && `${testID}-${part}`;
  // Content from the caller replaces the text as a whole, so the text style, the line limit and
  // the `label` test ID do not apply to it.
  const label = props.labelContent ?? (
    <AppText
      center
      m3Role={props.small ? 'labelMedium' : 'labelLarge'}
      numberOfLines={props.wraps ? undefined : 1}
      allowFontScaling={props.allowFontScaling}
      style={[styles.text, props.textStyle]}
      testID={named('label')}
    >
      {title}
    </AppText>
  );
  // When nothing is to be hidden this is false, which React Native skips in a style array.
  const hidden = showIndicator && styles.hidden;
  return (
    <>
      <View style={[styles.label, hidden]} testID={busy ? named('loading') : undefined}>
        {isCircle ? (
          <View aria-hidden>{leadingIcon ?? props.labelContent ?? trailingIcon}</View>
        ) : leadingIcon ? (
          <View style={styles.row}>
            <View aria-hidden testID={busy ? undefined : named('leading-icon')}>
              {leadingIcon}
            </View>
            {label}
          </View>
        ) : (
          label
        )}
      </View>
      {showIndicator && (
        <View aria-hidden style={styles.over}>
          <ActivityIndicator size="small" color={props.color} />
        </View>
      )}
      {!isCircle && trailingIcon && (
        <View aria-hidden style={[styles.trailing, hidden]}>
          {trailingIcon}
        </View>
      )}
    </>
  );
}

interface ButtonGradientProps {
  readonly gradient: readonly [string, string];
  readonly radius: number;
  readonly testID: string | undefined;
}

/**
 * The layer clips itself to the radius it is given, so a grown button must hand in its current one
 * or the corners would no longer match.
 */
export function ButtonGradient({ gradient: [from, to], radius, testID }: ButtonGradientProps) {
  // Each gradient needs an ID of its own, or two buttons on one page could end up with the same
  // colours. The colons that `useId` may produce are removed to keep the `url(#...)` reference
  // plain.
  const id = `button-${useId().replaceAll(':', '')}`;
  return (
    <View
      aria-hidden
      style={[styles.over, styles.clipped, { borderRadius: radius }]}
      testID={testID && `${testID}-background`}
    >
      <Svg width="100%" height="100%">
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor={from} />
          <Stop offset="1" stopColor={to} />
        </LinearGradient>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

/**
 * `flexShrink` lets a long label give way beside its leading icon instead of pushing out of the
 * row. The trailing icon sits one horizontal padding from the right edge. With a padding of 18 and
 * another 28 reserved for icon and gap, the label ends 46 before that edge.
 */
const styles = StyleSheet.create({
  label: { maxWidth: '100%', overflow: 'hidden' },
  hidden: { opacity: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: BUTTON_METRICS.contentGap },
  text: { flexShrink: 1 },
  over: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  clipped: { overflow: 'hidden' },
  trailing: {
    position: 'absolute',
    top: 0,
    right: BUTTON_METRICS.horizontalPadding,
    bottom: 0,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});

/*
 * Draws the app's button and handles its press, focus and busy state. Props and theme are first
 * folded into one `look`, from which height, radius, colours and label style are worked out, so
 * that these agree on the same facts. The caller's style is split: surface parts go to the
 * pressable, placement goes to the touch target around it. Layout feeds back into the look,
 * because a button that measures higher than planned is drawn again with a radius and a focus ring
 * for its real height. With `playback` set, another pressable and another content take over, while
 * the shared props, the target and the ring stay the same.
 */
import { type ReactNode, type Ref, useState } from 'react';
import {
  type Insets,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { PlaybackContent } from '../../design/playback/PlaybackContent';
import {
  isWaitingState,
  type PlaybackPresentation,
  playbackState,
  spokenPlayback,
} from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { BUTTON_METRICS as METRICS } from '../../design/tokens';
import { hasLao } from '../../design/typography/scripts';
import { ControlTextAlignmentContext } from '../../design/typography/textContexts';
import { useFontScale } from '../../design/typography/useFontScale';
import { useKitText } from '../../design/typography/useKitText';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { isFocusVisible } from '../../platform/focusVisible';
import { AppPressable } from '../pressable/AppPressable';
import { coursePressStyle, useCourseAppearance } from '../pressable/course';
import { PlaybackPressable } from '../pressable/PlaybackPressable';
import { ButtonGradient, ButtonLabel } from './ButtonContent';
import {
  type ButtonContext,
  type ButtonLook,
  type ButtonShape,
  type ButtonSize,
  type ButtonVariant,
  baseVariant,
  buttonHeight,
  buttonRadius,
  labelColor,
  labelTextStyle,
  surfaceStyle,
} from './buttonLook';
import { buttonHitSlop, hasSideMargin, splitButtonStyle, touchMargin } from './buttonStyle';
import { useButtonPress } from './useButtonPress';

export interface AppButtonProps {
  /** The label, what a screen reader says, and the name under which failures are told. */
  title: string;
  /** May return a promise: the button is busy until it settles, and tells when it fails. */
  onPress: () => unknown;
  /**
   * Aliases count as their base, `danger` for instance as `destructive`. The variant also picks
   * the default shape.
   */
  variant?: ButtonVariant | undefined;
  shape?: ButtonShape | undefined;
  size?: ButtonSize | undefined;
  /**
   * On by default for the rounded shape alone, and ignored for a circle.
   */
  fullWidth?: boolean | undefined;
  /** `fixed` keeps one line and one height, unless the script or the font size needs more. */
  contentSizing?: 'adaptive' | 'fixed' | undefined;
  /** Forces the focus ring on or off; without it the ring follows the focus. */
  focused?: boolean | undefined;
  context?: ButtonContext | undefined;
  textRole?: 'default' | 'dialogAction' | undefined;
  disabled?: boolean | undefined;
  loading?: boolean | undefined;
  /**
   * Changes the drawing in courses alone; elsewhere it only reaches assistive technology.
   */
  selected?: boolean | undefined;
  testID?: string | undefined;
  /**
   * Not used together with `playback`, whose own spoken text takes over.
   */
  accessibilityLabel?: string | undefined;
  /**
   * Can widen the touch area but not shrink it, since on each side the larger of this and the
   * button's own margin counts.
   */
  hitSlop?: Insets | number | null | undefined;
  /** Heights, corners and paddings are the button's own; margins and placement are yours. */
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * Holds while the button is busy too, and outranks the course colours.
   */
  disabledPalette?: { readonly text: string; readonly background: string } | undefined;
  labelAllowFontScaling?: boolean | undefined;
  /** Also the language of what the button says itself; that of the interface when not given. */
  isLao?: boolean | undefined;
  leadingIcon?: ReactNode;
  trailingIcon?: ReactNode;
  /**
   * Takes the place of the title on screen; the title still heads the failure messages.
   */
  labelContent?: ReactNode;
  /** From left to right; only an active primary button shows it. */
  backgroundGradient?: readonly [string, string] | undefined;
  playback?: PlaybackPresentation | undefined;
  /**
   * Points to the pressable, not to the touch target around it.
   */
  ref?: Ref<View> | undefined;
}

/**
 * The defaults build on each other from top to bottom: `ghost` gives the shape `text`, which gives
 * no full width, while `danger` gives `rounded` and with it the full width. So `shape` must stay
 * below `variant`, and `fullWidth` below `shape`.
 */
export function AppButton({
  title,
  onPress,
  variant = 'primary',
  shape = ['text', 'tertiary', 'ghost'].includes(variant) ? 'text' : 'rounded',
  size = 'medium',
  fullWidth = shape === 'rounded',
  contentSizing = 'adaptive',
  focused: forcedFocus,
  context,
  textRole = 'default',
  disabled = false,
  loading = false,
  selected,
  testID,
  accessibilityLabel = title,
  hitSlop,
  style,
  labelStyle,
  disabledPalette,
  labelAllowFontScaling,
  isLao,
  leadingIcon,
  trailingIcon,
  labelContent,
  backgroundGradient,
  playback,
  ref,
}: AppButtonProps) {
  const { colors } = useTheme();
  const isCourse = useCourseAppearance();
  const fontScale = useFontScale();
  // Zero as long as the button is no higher than planned, otherwise its measured height.
  const [grownHeight, setGrownHeight] = useState(0);
  const [hasFocus, setHasFocus] = useState(false);

  const { lang, isLao: speaksLao } = useKitText(isLao, title);
  const { busy, showIndicator, press } = useButtonPress({
    title,
    onPress,
    language: lang,
    disabled,
    loading,
    tellsSlow: !playback,
  });
  // Running work blocks the button just as `disabled` does, so both share one look and neither
  // shows a focus ring.
  const inactive = disabled || busy;

  const isCircle = shape === 'circle';
  const isText = shape === 'text';
  // The variant is reduced to its base here, so the look functions need not know the aliases. A
  // circle is never adaptive, not even with a Lao title or larger system text, because it has to
  // stay as wide as it is high.
  const look: ButtonLook = {
    variant: baseVariant(variant),
    shape,
    size,
    fullWidth: fullWidth && !isCircle,
    adaptive: !isCircle && (contentSizing === 'adaptive' || fontScale > 1 || hasLao(title)),
    inactive,
    selected: selected ?? false,
    hasTrailingIcon: Boolean(trailingIcon),
    isCourse,
    textRole,
    context,
    disabledPalette,
    colors,
  };
  const ownStyle: ViewStyle = StyleSheet.flatten(style) ?? {};
  const ownLabelStyle: TextStyle = StyleSheet.flatten(labelStyle) ?? {};
  // The caller's heights, corners and paddings are dropped here. `minHeight` is therefore handed
  // to `surfaceStyle` separately, where courses honour it.
  const { surface: ownSurface, outer } = splitButtonStyle(ownStyle);
  const height = buttonHeight(look);
  const radius = buttonRadius(look, grownHeight);
  const color = labelColor(look, ownLabelStyle);
  const surface = surfaceStyle(look, grownHeight, ownSurface, ownStyle.minHeight);
  // A caller who sets `borderBottomWidth` to 0 has taken away the edge that a press would sink
  // into. An undefined width passes, as the course edge then stays.
  const sinks = isCourse && !isText && !inactive && ownSurface.borderBottomWidth !== 0;

  const named = (part: string) => testID && `${testID}-${part}`;
  const spoken = playback ? spokenPlayback(playback, lang) : accessibilityLabel;

  // Both kinds of pressable get these same props, so behaviour common to them belongs here.
  // `inactive` is passed on rather than `disabled`, which also stops presses while work is
  // running.
  const pressable = {
    ref,
    testID,
    disabled: inactive,
    hitSlop: buttonHitSlop(height, isCircle, hitSlop),
    accessibilityRole: 'button',
    accessibilityLabel: spoken,
    'aria-disabled': inactive,
    'aria-busy': busy || isWaitingState(playbackState(playback?.state)),
    'aria-selected': selected,
    'aria-pressed': selected,
    onPress: press,
    // The state holds whether the focus should be seen, not merely whether the button has it.
    onFocus: (event: { readonly target: unknown }) => setHasFocus(isFocusVisible(event)),
    onBlur: () => setHasFocus(false),
    // Only a height beyond the planned one changes the look; the others cost no second drawing.
    onLayout: (event: { readonly nativeEvent: { readonly layout: { height: number } } }) => {
      const measured = event.nativeEvent.layout.height;
      // With 44 planned, a layout of 44 stores 0 again and changes nothing. A layout of 66 stores
      // 66, and a full-width button outside courses turns its ends from 22 to 33. When the label
      // gets shorter again, the value falls back to 0.
      setGrownHeight(measured > height ? measured : 0);
    },
  } as const;

  // The gradient comes first so that the label is painted over it.
  const content = (
    <ControlTextAlignmentContext value={true}>
      {backgroundGradient && variant === 'primary' && !isText && !inactive && (
        <ButtonGradient gradient={backgroundGradient} radius={radius} testID={testID} />
      )}
      {playback ? (
        <PlaybackContent
          presentation={isCircle ? { ...playback, iconOnly: true } : playback}
          isLao={speaksLao}
          color={String(color)}
          fontSize={ownLabelStyle.fontSize ?? METRICS.fontSize}
          testID={testID}
        />
      ) : (
        <ButtonLabel
          title={title}
          isCircle={isCircle}
          small={size === 'small'}
          wraps={look.adaptive}
          busy={busy}
          showIndicator={showIndicator}
          color={color}
          textStyle={labelTextStyle(look, ownLabelStyle)}
          allowFontScaling={labelAllowFontScaling}
          leadingIcon={leadingIcon}
          trailingIcon={trailingIcon}
          labelContent={labelContent}
          testID={testID}
        />
      )}
    </ControlTextAlignmentContext>
  );

  // The ring is placed from the edges of the touch target, so it starts from the blank above the
  // button and moves out by the outset. A button 44 high in its target of 48 leaves a blank of 2;
  // one grown to 66 leaves 0. The measured height matters in courses too, where a medium rounded
  // button is planned at 44 but is at least 48 high.
  const inset = touchMargin(Math.max(height, grownHeight)) - METRICS.focusOutset;
  // A circle is narrower than its target as well. The other shapes fill the target's width, so
  // just the outset counts.
  const sideInset = (isCircle ? touchMargin(height) : 0) - METRICS.focusOutset;
  // Order counts in the target's styles: `besideMargins` must follow `wide` to replace its width
  // of 100%, and `outer` comes last so that the caller's placement wins.
  return (
    <View
      testID={named('touch-target')}
      style={[
        styles.target,
        look.fullWidth ? styles.wide : styles.hugging,
        hasSideMargin(outer) && styles.besideMargins,
        isCircle && styles.circle,
        outer,
      ]}
    >
      {playback ? (
        <PlaybackPressable {...pressable} style={[surface, NO_FOCUS_RING]}>
          {content}
        </PlaybackPressable>
      ) : (
        <AppPressable
          {...pressable}
          feedback={isCourse ? 'state-layer' : 'ripple'}
          stateColor={color}
          focusIndicator={false}
          style={sinks ? ({ pressed }) => [surface, coursePressStyle(pressed)] : surface}
        >
          {content}
        </AppPressable>
      )}
      {!inactive && (forcedFocus ?? hasFocus) && (
        <View
          testID={named('focus')}
          style={[
            styles.ring,
            {
              top: inset,
              bottom: inset,
              left: sideInset,
              right: sideInset,
              borderRadius: radius + METRICS.focusOutset,
              borderColor: colors.semantic.defaultButton.background,
            },
          ]}
        />
      )}
    </View>
  );
}

/**
 * A button lower than the target is centred in it by `justifyContent`, and the ring's equal insets
 * at top and bottom rely on that.
 */
const styles = StyleSheet.create({
  target: {
    minWidth: METRICS.touchTarget,
    minHeight: METRICS.touchTarget,
    maxWidth: '100%',
    justifyContent: 'center',
  },
  wide: { alignSelf: 'stretch', width: '100%' },
  besideMargins: { width: 'auto' },
  hugging: { alignSelf: 'flex-start' },
  circle: { width: METRICS.touchTarget, alignItems: 'center' },
  /** Takes the place of the browser's outline. */
  ring: { position: 'absolute', borderWidth: METRICS.stateOutlineWidth, pointerEvents: 'none' },
});

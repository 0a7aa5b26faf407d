/*
 * Draws text whose scripts get their own font families, sized after the system's font setting. A
 * render resolves one style from the props, the theme and the contexts, then adjusts it with
 * measured insets, room for Lao marks and clamping. A control's label is laid out first, and
 * `centreLabel` stores what it measured for the next render. Texts inside other texts inherit the
 * scaling through context, and `memo` skips renders where `sameProps` finds no difference.
 */
import { Children, createElement, memo, type ReactNode, type Ref, use, useState } from 'react';
import {
  StyleSheet,
  Text,
  type TextLayoutEvent,
  type TextProps,
  type TextStyle,
} from 'react-native';
import { textUnitPixels } from '../../platform/fontScaling';
import { PressableText } from '../../platform/PressableText';
import { CLAMPED_TEXT_SHOWS_NEXT_LINE, CLAMPED_TEXT_STYLE } from '../../platform/textClamp';
import { useTheme } from '../theme/ThemeProvider';
import { androidScaledTextStyle, controlTextInsets } from './fontScaling';
import { hasLao } from './scripts';
import { withInsets, withLaoInkRoom } from './textBox';
import {
  ControlTextAlignmentContext,
  TextScalingContext,
  TextTypefaceContext,
} from './textContexts';
import { plainText, type RunLook, scriptRuns } from './textRuns';
import { resolveTextStyle, type TextLook } from './textStyle';
import { useFontScale } from './useFontScale';

export type AppTextProps = Omit<TextProps, 'allowFontScaling' | 'maxFontSizeMultiplier'> &
  TextLook & {
    ref?: Ref<Text> | undefined;
    children?: ReactNode;
    /** Whether the text follows the system's font size; inherited by texts inside. */
    allowFontScaling?: boolean | undefined;
    /** How much it may grow at most; 0 means any. Inherited as well. */
    maxFontSizeMultiplier?: number | undefined;
  };

const isPlain = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

const NO_INSETS = { key: '', paddingTop: 0, paddingBottom: 0 };

function ScriptAwareText({
  variant,
  m3Role,
  colorVariant,
  semanticRole,
  bold,
  medium,
  isLao,
  isNum,
  center,
  style,
  allowFontScaling,
  maxFontSizeMultiplier,
  accessibilityLabel,
  onTextLayout,
  children,
  ...rest
}: AppTextProps) {
  const { colors } = useTheme();
  const typeface = use(TextTypefaceContext);
  const inherited = use(TextScalingContext);
  const inControl = use(ControlTextAlignmentContext);
  const fontScale = useFontScale();
  const [measured, setMeasured] = useState(NO_INSETS);

  const content = plainText(children);
  const lines = rest.numberOfLines ?? 0;
  const live = rest['aria-live'];
  const own: TextStyle = StyleSheet.flatten(style) ?? {};
  const scaling = {
    allowed: allowFontScaling ?? inherited.allowed,
    maximum: maxFontSizeMultiplier ?? inherited.maximum,
    nested: inherited.nested,
  };
  const look = { variant, m3Role, colorVariant, semanticRole, bold, medium, isLao, isNum, center };
  const text = resolveTextStyle(look, {
    content,
    own,
    colors,
    typeface,
    scaling,
    fontScale,
    scale: androidScaledTextStyle,
  });
  // Once `resolveTextStyle` has scaled the sizes, the platform must not do it again: at a factor
  // of 2, 16 would become 32 and then 64.
  const platformScaling = {
    allowFontScaling: text.scaled ? false : scaling.allowed,
    maxFontSizeMultiplier: scaling.maximum,
  };

  // `Children.toArray` drops null and booleans, so a conditional child that is absent still leaves
  // plain text. An element does not, and turns centring off for the whole text.
  const onlyText = Children.toArray(children).every(isPlain);
  const centred = inControl && onlyText;
  let final = text.style;
  // A measurement counts only while this key stays the same. After a new text, font or size the
  // old insets are dropped in the same render, without waiting for the next layout event.
  const measureKey = centred
    ? JSON.stringify([
        content,
        final.fontFamily,
        final.fontSize,
        final.lineHeight,
        final.fontWeight,
        final.fontStyle,
      ])
    : '';
  const centreLabel = (event: TextLayoutEvent) => {
    onTextLayout?.(event);
    const insets = controlTextInsets(event.nativeEvent.lines, text.style, own.fontFamily);
    if (!insets) return;
    // Handing back the old object when nothing changed lets React drop the update, so a layout
    // with the same result does not set off another render.
    setMeasured((before) =>
      before.key === measureKey &&
      before.paddingTop === insets.paddingTop &&
      before.paddingBottom === insets.paddingBottom
        ? before
        : { key: measureKey, ...insets },
    );
  };
  if (centred && measured.key === measureKey) final = withInsets(final, measured);
  if (!scaling.nested && hasLao(content)) {
    final = withLaoInkRoom(final, !CLAMPED_TEXT_SHOWS_NEXT_LINE || lines <= 1);
  }
  if (lines > 0 && CLAMPED_TEXT_STYLE) final = { ...CLAMPED_TEXT_STYLE, ...final };

  // The script runs split one string into several texts, so the whole string is given as label and
  // read as one. A `variant` without an `m3Role` gets a label only from the caller.
  const single = isPlain(children) && (m3Role !== undefined || variant === undefined);
  const label = accessibilityLabel ?? (single ? content : undefined);
  const layoutHandler = centred ? centreLabel : onTextLayout;
  const runLook: RunLook = { ...text, ...platformScaling, typeface };
  const parts = Array.isArray(children) ? children : [children];
  const element = createElement(
    rest.onLongPress || rest.onPressIn || rest.onPressOut ? PressableText : Text,
    {
      ...rest,
      // Android's text views keep the pixels that they were made with.
      key: `font-${textUnitPixels()}`,
      ...platformScaling,
      ...(label === undefined ? null : { accessibilityLabel: label }),
      // React Native knows `aria-live` on views only, and drops it on texts.
      ...(live && { accessibilityLiveRegion: live === 'off' ? 'none' : live }),
      ...(layoutHandler ? { onTextLayout: layoutHandler } : null),
      style: final,
    },
    // Spread, so that React does not ask for keys where the caller wrote plain children.
    ...(own.fontFamily ? parts : parts.map((part, index) => scriptRuns(part, runLook, index))),
  );
  // With no elements inside, nothing could inherit, so the providers are left out. Otherwise
  // centring is switched off below, so that no inner text measures itself as a label.
  if (onlyText) return element;
  return (
    <TextScalingContext value={{ ...scaling, nested: true }}>
      <ControlTextAlignmentContext value={false}>{element}</ControlTextAlignmentContext>
    </TextScalingContext>
  );
}

function sameStyle(before: TextProps['style'], after: TextProps['style']): boolean {
  if (before === after) return true;
  const first: Record<string, unknown> = { ...StyleSheet.flatten(before) };
  const second: Record<string, unknown> = { ...StyleSheet.flatten(after) };
  const names = Object.keys(first);
  return (
    names.length === Object.keys(second).length &&
    names.every((name) => name in second && Object.is(first[name], second[name]))
  );
}

/**
 * `style` is compared by its flattened values, so a new object with equal entries causes no
 * render. Other props go by identity, so a fresh inline handler or child element does. The number
 * of keys must match too: a prop left out differs from one set to undefined.
 */
function sameProps(before: AppTextProps, after: AppTextProps): boolean {
  const first: Record<string, unknown> = { ...before };
  const second: Record<string, unknown> = { ...after };
  const names = Object.keys(first);
  return (
    names.length === Object.keys(second).length &&
    names.every(
      (name) => name === 'style' || (name in second && Object.is(first[name], second[name])),
    ) &&
    sameStyle(before.style, after.style)
  );
}

/** The app's text: every script in its own family, with room for Lao marks at any size. */
export const AppText = memo(ScriptAwareText, sameProps);
AppText.displayName = 'AppText';

/*
 * Draws a text field whose text belongs to the caller, either in an outline or, given
 * `characterSlots`, through `CharacterSlotField`. The outlined field itself keeps only focus,
 * whether its label has wrapped, whether a password shows, the height of its content and the text
 * last copied. From these and the props each render derives what may be edited, where the label
 * stands, which hint applies and the colours. Typing and the clear button both report through
 * `change`, which drops edits to a locked field.
 */
import { useEffect, useId, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { androidScaledTextStyle } from '../../design/typography/fontScaling';
import { hasLao } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { GROWS_WITH_TEXT, NO_FOCUS_RING } from '../../platform/browserStyles';
import { copyText } from '../../platform/clipboard';
import { useCourseAppearance } from '../pressable/course';
import { CharacterSlotField } from './CharacterSlotField';
import { FieldAccessories } from './FieldAccessories';
import { FloatingLabel } from './FloatingLabel';
import { type AppTextFieldProps, fieldAccess, fieldHint } from './textField';
import { floatingLabelLineHeight, outlineHeight } from './textFieldTypography';
import { useTypedText } from './useTypedText';

export type { AppTextFieldProps } from './textField';

/** The one field people type into. */
export function AppTextField({ characterSlots, ...props }: AppTextFieldProps) {
  // The two kinds are separate components, so each can call its own hooks. Switching between them
  // mounts a new field and loses inner state such as focus.
  return characterSlots ? (
    <CharacterSlotField {...props} slots={characterSlots} />
  ) : (
    <OutlinedField {...props} />
  );
}

/**
 * Props not named here reach the `TextInput` through `rest`. It is spread first, so that what this
 * component sets wins over it.
 */
function OutlinedField({
  ref,
  label,
  helper,
  error,
  disabled,
  readOnly,
  editable,
  labelPlacement = 'floating',
  clearable = false,
  characterLimit,
  style,
  inputStyle,
  value = '',
  multiline = false,
  secureTextEntry = false,
  allowFontScaling = true,
  maxFontSizeMultiplier,
  placeholder,
  accessibilityLabel,
  testID = 'text-field',
  onFocus,
  onBlur,
  onChangeText,
  onContentSizeChange,
  ...rest
}: Omit<AppTextFieldProps, 'characterSlots'>) {
  const { lang } = useI18n();
  const { colors } = useTheme();
  const course = useCourseAppearance();
  const fontScale = useFontScale();
  const hintId = useId();
  // An own reference, because the clear button needs the input even when the caller passes no
  // `ref`.
  const input = useRef<TextInput>(null);
  // Children have their references before this one is handed out.
  useImperativeHandle(ref, () => input.current as TextInput, []);

  const [focused, setFocused] = useState(false);
  const [wrapped, setWrapped] = useState(false);
  const [revealed, setRevealed] = useState(false);
  const [contentHeight, setContentHeight] = useState(0);
  // Holds the copied text and not a mere flag, so that a comparison with `value` tells whether the
  // note still applies. A failed copy stores undefined.
  const [copiedText, setCopiedText] = useState<string>();
  // Reset while rendering, so the note never stands beside another text: after A-17 is copied, the
  // arrival of B-20 removes it at once. This also covers a copy that finishes only after the value
  // has changed.
  if (copiedText !== undefined && copiedText !== value) setCopiedText(undefined);

  const empty = value === '';
  // Hides the password again once the field is empty, whether the person or the caller emptied it.
  // Edits that leave some text do not touch the choice to show it.
  useEffect(() => {
    if (empty) setRevealed(false);
  }, [empty]);

  const access = fieldAccess({ disabled, editable, readOnly });
  // Focus can outlast the right to edit, so a field that gets locked while focused loses its
  // active look.
  const active = focused && access.editable;
  // Lao letters in the label or the value set the hint in Lao type even when the interface has
  // another language.
  const isLao = lang === 'lo' || hasLao(label + value);
  // Nothing sets `wrapped` back to false, so a label that once moved above stays there, even if a
  // shorter one follows. This keeps it from jumping to and fro.
  const onTop = labelPlacement === 'top' || wrapped;
  // While the field is empty and without focus, a floating label lies where the text would be, so
  // the placeholder is held back until this is true.
  const raised = onTop || focused || !empty;
  const { count, overLimit, fault, hint } = fieldHint({
    value,
    error,
    helper,
    characterLimit,
    copied: copiedText !== undefined,
    language: lang,
  });

  const { semantic } = colors;
  // A fault wins over focus, so a faulty field keeps the error colour while someone types in it.
  const accent = fault
    ? colors.error
    : active
      ? semantic.defaultButton.background
      : colors.onSurfaceVariant;
  // The paddings below subtract this width, so border and padding add up to 16 either way (1 + 15
  // or 2 + 14) and the text does not shift on focus.
  const borderWidth = active || course ? 2 : 1;
  // In the course look the border follows focus alone; a fault shows in `accent` and in the colour
  // of the hint.
  const outline = course
    ? {
        borderRadius: 16,
        borderColor: focused ? semantic.courseUi.selectedOutline : semantic.courseUi.outline,
        backgroundColor: focused ? semantic.courseUi.surface : semantic.courseUi.input,
      }
    : {
        borderRadius: 12,
        borderColor: fault ? colors.error : active ? accent : semantic.controlOutline,
        backgroundColor: colors.surface,
      };

  // The text type is chosen for what can be seen: the value, else the placeholder, else the label.
  // It takes `||`, since an empty value must fall through to the next one.
  const typed = useTypedText({
    shown: value || placeholder || label,
    inputStyle: StyleSheet.flatten(inputStyle) ?? {},
    allowed: allowFontScaling,
    maximum: maxFontSizeMultiplier ?? 0,
  });
  // Includes the border, which is why the input inside gets this height less twice the border
  // width.
  const minHeight = outlineHeight(multiline, typed.lineHeight, fontScale);
  // Asked for the raised state to reserve room above the outline, and for the current state to
  // draw the label itself. The reserved room therefore stays the same when the label rises.
  const labelHeight = (up: boolean) =>
    floatingLabelLineHeight(label, up, fontScale, androidScaledTextStyle);

  // Guards the callback as well as the `editable` prop does the input, so a change event that
  // still arrives at a locked field goes no further.
  const change = (text: string) => {
    if (access.editable) onChangeText?.(text);
  };

  return (
    <View
      style={[
        styles.block,
        // Room for the upper half of the label, whether or not it has risen.
        { paddingTop: onTop ? 8 : Math.max(8, labelHeight(true) / 2) },
        style,
      ]}
    >
      {onTop && label ? (
        <AppText aria-hidden m3Role="labelLarge" style={{ color: accent }}>
          {label}
        </AppText>
      ) : null}
      <View>
        <View
          testID={`${testID}-outline`}
          style={[
            styles.outline,
            outline,
            { minHeight, borderWidth, paddingHorizontal: 16 - borderWidth },
            access.disabled && styles.disabled,
          ]}
        >
          <TextInput
            {...rest}
            ref={input}
            testID={testID}
            value={value}
            multiline={multiline}
            secureTextEntry={secureTextEntry && !revealed}
            editable={access.editable}
            placeholder={raised ? placeholder : undefined}
            placeholderTextColor={semantic.placeholder}
            allowFontScaling={allowFontScaling && !typed.scaled}
            maxFontSizeMultiplier={maxFontSizeMultiplier}
            accessibilityLabel={accessibilityLabel ?? label}
            accessibilityHint={hint}
            aria-describedby={hint ? hintId : undefined}
            aria-disabled={access.disabled}
            aria-invalid={Boolean(fault)}
            onChangeText={change}
            onFocus={(event) => {
              // The caller's handler is taken out of `rest`, so it has to be called here, or it
              // would be lost.
              setFocused(true);
              onFocus?.(event);
            }}
            onBlur={(event) => {
              setFocused(false);
              onBlur?.(event);
            }}
            onContentSizeChange={(event) => {
              // The height serves only a multiline field on platforms where `GROWS_WITH_TEXT` is
              // not set. There the input is as tall as its content, but never below the minimum:
              // content of 30 in a minimum of 54 still gives 54.
              if (multiline) setContentHeight(event.nativeEvent.contentSize.height);
              onContentSizeChange?.(event);
            }}
            style={[
              styles.input,
              {
                color: colors.onSurface,
                minHeight: minHeight - 2 * borderWidth,
                paddingVertical: 16 - borderWidth,
              },
              multiline && styles.multiline,
              multiline &&
                (GROWS_WITH_TEXT ?? {
                  height: Math.max(minHeight - 2 * borderWidth, contentHeight),
                }),
              typed.style,
            ]}
          />
          <FieldAccessories
            label={label}
            language={lang}
            testID={testID}
            multiline={multiline}
            revealed={revealed}
            onClear={
              access.editable && clearable && !empty
                ? () => {
                    // Empties the text through the same guard as typing, then gives the input the
                    // focus so that the person can go on typing.
                    change('');
                    input.current?.focus();
                  }
                : undefined
            }
            onToggleVisibility={
              access.editable && secureTextEntry ? () => setRevealed(!revealed) : undefined
            }
            onCopy={
              readOnly && !access.disabled && !empty
                ? async () => setCopiedText((await copyText(value)) ? value : undefined)
                : undefined
            }
          />
        </View>
        {!onTop && label ? (
          <FloatingLabel
            label={label}
            raised={raised}
            lineHeight={labelHeight(raised)}
            color={raised ? accent : colors.onSurfaceVariant}
            surface={outline.backgroundColor}
            multiline={multiline}
            besideButton={access.editable && secureTextEntry}
            onWrap={() => setWrapped(true)}
          />
        ) : null}
      </View>
      {hint || characterLimit !== undefined ? (
        <View style={styles.support}>
          <AppText
            id={hintId}
            m3Role="bodySmall"
            isLao={isLao}
            accessibilityLiveRegion="polite"
            testID={`${testID}-${fault ? 'error' : 'helper'}`}
            style={[styles.hint, { color: fault ? colors.error : colors.onSurfaceVariant }]}
          >
            {hint}
          </AppText>
          {characterLimit !== undefined && (
            <AppText
              m3Role="bodySmall"
              testID={`${testID}-count`}
              style={{ color: overLimit ? colors.error : colors.onSurfaceVariant }}
            >
              {`${count}/${characterLimit}`}
            </AppText>
          )}
        </View>
      ) : null}
    </View>
  );
}

/**
 * The input takes the width that the accessories leave, and `minWidth: 0` lets it shrink below its
 * natural width in a narrow row. The hint stretches even when it is empty, which keeps the
 * character count at the end of the line.
 */
const styles = StyleSheet.create({
  block: { gap: 4 },
  outline: { flexDirection: 'row', alignItems: 'center' },
  disabled: { opacity: 0.5 },
  input: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 0,
    includeFontPadding: false,
    // The outline shows the focus.
    ...NO_FOCUS_RING,
  },
  multiline: { textAlignVertical: 'top' },
  support: { flexDirection: 'row', gap: 8, paddingHorizontal: 16 },
  hint: { flex: 1 },
});

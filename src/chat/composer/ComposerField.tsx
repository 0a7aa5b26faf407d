import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { useTypedText } from '../../ui/fields/useTypedText';
import { usePalettes } from '../conversation/usePalettes';
import { wordsFor } from '../conversation/words';
import { LONGEST_DRAFT, type useCaret } from './useCaret';

interface ComposerFieldProps {
  readonly ref: Ref<TextInput>;
  readonly value: string;
  readonly caret: ReturnType<typeof useCaret>;
  readonly lao: boolean;
  readonly dating: boolean;
  readonly question: boolean;
  readonly onFocus: () => void;
  /** A control inside the field, at its end. */
  readonly children?: ReactNode;
}

/** No line of the field holds more. */
const MEASURED_LENGTH = 400;

/** The text field of the composer, one line high or tall. Large text raises both heights. */
export function ComposerField(props: ComposerFieldProps) {
  const { ref, value, caret, lao, dating, question, onFocus, children } = props;
  const { chat } = usePalettes();
  const { placeholder: placeholderColor } = useTheme().colors.semantic;
  const { text, copy } = wordsFor(lao);
  const fontScale = useFontScale();
  const [focused, setFocused] = useState(false);
  const [measured, setMeasured] = useState(0);

  const placeholder = question ? text('输入简短问题…', 'ພິມຄຳຖາມສັ້ນ…') : copy.placeholder;
  const typed = useTypedText({
    shown: value || placeholder,
    inputStyle: { fontSize: question ? 15 : dating ? 14 : 13, lineHeight: 20, letterSpacing: 0 },
  });
  const line = (typed.scaled && typed.style.lineHeight) || typed.lineHeight * fontScale;
  const tall = value !== '' && measured > line * 1.5;
  const height = tall ? Math.max(80, 2 * line + 16) : Math.max(dating ? 48 : 42, line + 10);
  const inner = height - 2 * BORDER;

  return (
    <View
      style={[
        styles.field,
        {
          height,
          backgroundColor: chat.slate50,
          borderColor: focused ? chat.primary : chat.slate200,
        },
      ]}
    >
      <View style={styles.text}>
        {/* A field never reports a content lower than itself, so a hidden copy is measured. */}
        <View aria-hidden style={styles.copy}>
          <Text
            allowFontScaling={!typed.scaled}
            onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.height)}
            style={typed.style}
          >
            {`${value.slice(0, MEASURED_LENGTH)}\u200b`}
          </Text>
        </View>
        <TextInput
          ref={ref}
          multiline
          value={value}
          selection={caret.pushed}
          maxLength={LONGEST_DRAFT}
          accessibilityLabel={copy.placeholder}
          placeholder={placeholder}
          placeholderTextColor={placeholderColor}
          allowFontScaling={!typed.scaled}
          onChangeText={caret.type}
          onSelectionChange={({ nativeEvent }) => caret.select(nativeEvent.selection, focused)}
          onFocus={() => {
            setFocused(true);
            onFocus();
          }}
          onBlur={() => setFocused(false)}
          style={[
            typed.style,
            styles.input,
            {
              height: inner,
              color: chat.slate900,
              paddingVertical: tall ? 7 : Math.floor((inner - line) / 2),
              textAlignVertical: tall ? 'top' : 'center',
            },
          ]}
        />
      </View>
      {children && <View style={[styles.end, tall && styles.lowEnd]}>{children}</View>}
    </View>
  );
}

const BORDER = 1;

const styles = StyleSheet.create({
  field: { flex: 1, flexDirection: 'row', borderWidth: BORDER, borderRadius: 21 },
  text: { flex: 1, marginHorizontal: 14, overflow: 'hidden' },
  copy: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  input: {
    paddingHorizontal: 0,
    // The border shows the focus.
    ...NO_FOCUS_RING,
  },
  end: { justifyContent: 'center', marginLeft: -12, marginRight: 3 },
  lowEnd: { justifyContent: 'flex-end', paddingBottom: 3 },
});

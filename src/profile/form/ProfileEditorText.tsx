import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { AppTextProps } from '../../design/typography/AppText';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { Text } from '../../social/kit/Text';

const STEPS = [
  { from: 20, zh: [20, 28], lo: [20, 30] },
  { from: 17, zh: [17, 24], lo: [17, 28] },
  { from: 14, zh: [14, 20], lo: [16, 26] },
  { from: 0, zh: [12, 18], lo: [13, 20] },
] as const;

/** The form's text: whatever size is asked for moves to one of four steps of the language. */
export function ProfileEditorText({ style, ...text }: AppTextProps) {
  const { isLao } = useText();
  const asked = StyleSheet.flatten(style)?.fontSize;
  const step = STEPS.find(({ from }) => asked !== undefined && asked >= from)?.[
    isLao ? 'lo' : 'zh'
  ];
  return (
    <Text
      {...text}
      style={[
        !isLao && { fontFamily: FONT_FAMILIES.zh },
        style,
        step && { fontSize: step[0], lineHeight: step[1] },
      ]}
    />
  );
}

export const editorSizes = StyleSheet.create({
  title: { fontSize: 20 },
  body: { fontSize: 14 },
  small: { fontSize: 12 },
});

import type { TextStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { datesTextLineHeight } from '../common/datesTextLineHeight';

export const useDateTones = () => useTheme().colors.semantic.stitchDatesMine;

export type DateTone = keyof ReturnType<typeof useDateTones>;

export interface DateTextProps extends Omit<AppTextProps, 'variant' | 'm3Role' | 'isLao'> {
  readonly size?: number;
  /** From 600 on the text is bold; the exact weight counts in Chinese only. */
  readonly weight?: 400 | 500 | 600 | 700 | 800 | 900;
  /** In Chinese only. */
  readonly lineHeight?: number | undefined;
  readonly tone?: DateTone;
  /** A colour of another palette, in place of the tone. */
  readonly color?: string | undefined;
  readonly tabular?: boolean;
}

/** The text of all date screens. It shrinks in a row instead of pushing its neighbours out. */
export function DateText({
  size = 14,
  weight = 400,
  lineHeight,
  tone = 'primaryText',
  color,
  tabular = false,
  style,
  ...text
}: DateTextProps) {
  const { isLao } = useText();
  const tones = useDateTones();
  const own: TextStyle = {
    flexShrink: 1,
    fontSize: size,
    lineHeight: datesTextLineHeight(size, isLao, lineHeight),
    color: color ?? tones[tone],
    ...(!isLao && { fontWeight: `${weight}` }),
    ...(tabular && { fontVariant: ['tabular-nums'] }),
  };
  return <AppText bold={weight >= 600} {...text} isLao={isLao} style={[own, style]} />;
}

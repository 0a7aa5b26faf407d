import type { TextStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { AppText } from '../../ui';

interface HanziTextProps extends Omit<AppTextProps, 'children'> {
  readonly children: string;
  readonly size?: number;
  readonly color?: string;
  readonly weight?: TextStyle['fontWeight'];
}

/** The dictionary's text: any size, on a line that suits its script. */
export function HanziText({
  size = 14,
  color,
  weight = '400',
  style,
  children,
  ...props
}: HanziTextProps) {
  const { text } = useTheme().colors.semantic.hanziDictionary;
  const isLao = hasLao(children);
  const lineHeight = Math.round(size * (isLao ? 1.7 : 1.45));
  return (
    <AppText
      {...props}
      isLao={isLao}
      style={[{ color: color ?? text, fontSize: size, lineHeight, fontWeight: weight }, style]}
    >
      {children}
    </AppText>
  );
}

/** A failure, which a screen reader tells when it comes. */
export function FailureLine({ children }: { readonly children: string }) {
  return (
    <HanziText size={13} color={useTheme().colors.status.error.text} aria-live="polite">
      {children}
    </HanziText>
  );
}

/** A character as a picture: it keeps its size whatever the system's text size. */
export function LargeCharacter(props: HanziTextProps) {
  return <HanziText center allowFontScaling={false} {...props} />;
}

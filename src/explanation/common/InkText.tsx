import { Children } from 'react';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';

type InkTextProps = AppTextProps & { readonly color?: string | undefined };

/** A text in a colour of its screen's palette. Unless told, it is Lao when it holds Lao letters. */
export function InkText({ color, isLao, style, ...text }: InkTextProps) {
  const lao =
    isLao ??
    Children.toArray(text.children).some((piece) => typeof piece === 'string' && hasLao(piece));
  return <AppText {...text} isLao={lao} style={[color !== undefined && { color }, style]} />;
}

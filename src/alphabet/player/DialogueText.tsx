import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { plainText } from '../../design/typography/textRuns';

type Props = Omit<AppTextProps, 'isLao'> & { readonly color?: string | undefined };

/** A dialogue mixes both languages, so each text is set by what it holds. */
export function DialogueText({ color, style, variant = 'body', ...rest }: Props) {
  return (
    <AppText
      {...rest}
      variant={variant}
      isLao={hasLao(plainText(rest.children))}
      style={[color !== undefined && { color }, style]}
    />
  );
}

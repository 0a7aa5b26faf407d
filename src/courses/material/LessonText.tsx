import { type TextPair, useText } from '../../core/i18n/useText';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { LaoText } from '../../ui';

/** An authored text as it is, or a pair of the app's own from which the interface language picks. */
export type Wording = string | TextPair;

export function useWording(wording: Wording): string {
  const { pick } = useText();
  return typeof wording === 'string' ? wording : pick(wording);
}

export interface LessonTextProps extends Omit<AppTextProps, 'children' | 'isLao'> {
  readonly children: Wording;
  readonly color?: string | undefined;
}

/** A lesson mixes both languages, so each text is set by what it holds. */
export function LessonText({ children, color, style, variant = 'body', ...rest }: LessonTextProps) {
  const content = useWording(children);
  const Text = hasLao(content) ? LaoText : AppText;
  return (
    <Text {...rest} variant={variant} style={[color !== undefined && { color }, style]}>
      {content}
    </Text>
  );
}

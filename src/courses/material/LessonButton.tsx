import { useText } from '../../core/i18n/useText';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { useWording, type Wording } from './LessonText';

export interface LessonButtonProps extends Omit<AppButtonProps, 'title' | 'isLao'> {
  readonly title: Wording;
  /** A reader's own colours, for as long as the button can be pressed. */
  readonly fill?: readonly [background: string, label: string] | undefined;
}

export function LessonButton({ title, fill, style, labelStyle, ...rest }: LessonButtonProps) {
  const { isLao } = useText();
  // A playback label keeps room for eight Lao letters; where they do not fit it triples in height.
  const cramped = useFontScale() > 1.5 && isLao && rest.playback !== undefined;
  return (
    <AppButton
      {...rest}
      title={useWording(title)}
      style={[fill && { backgroundColor: fill[0] }, style]}
      labelStyle={[fill && { color: fill[1] }, cramped && { fontSize: 12 }, labelStyle]}
    />
  );
}

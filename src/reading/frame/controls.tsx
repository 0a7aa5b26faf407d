import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { useView } from './useView';

/** A text in the language of the interface. */
export function Copy({ color, style, ...props }: AppTextProps & { color?: string }) {
  const { lao } = useView();
  return <AppText isLao={lao} {...props} style={[color ? { color } : null, style]} />;
}

/** A button in the language of the interface; the primary one is reading's green. */
export function ReadingButton({ style, ...props }: AppButtonProps) {
  const { lao, palette } = useView();
  const isGreen = !props.variant && !props.disabled;
  return (
    <AppButton
      isLao={lao}
      {...props}
      style={[isGreen && { backgroundColor: palette.primary }, style]}
    />
  );
}

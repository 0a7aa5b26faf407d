import type { AppTextProps } from '../../design/typography/AppText';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { MemberText } from '../../ui/member/MemberFeedback';
import { useView } from './useView';

/** A text in the language of the interface. */
export function Copy({ color, style, ...props }: AppTextProps & { color?: string }) {
  return <MemberText {...props} style={[color ? { color } : null, style]} />;
}

/** The primary one is reading's green. */
export function ReadingButton({ style, ...props }: AppButtonProps) {
  const { palette } = useView();
  const isGreen = !props.variant && !props.disabled;
  return <AppButton {...props} style={[isGreen && { backgroundColor: palette.primary }, style]} />;
}

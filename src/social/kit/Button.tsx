import { useText } from '../../core/i18n/useText';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';

export function Button(props: AppButtonProps) {
  return <AppButton {...props} isLao={useText().isLao} />;
}

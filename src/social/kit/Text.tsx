import { useText } from '../../core/i18n/useText';
import { AppText, type AppTextProps } from '../../design/typography/AppText';

export function Text(props: AppTextProps) {
  return <AppText {...props} isLao={useText().isLao} />;
}

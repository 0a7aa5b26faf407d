import { useText } from '../../core/i18n/useText';
import { AppButton } from '../../ui';
import type { AppButtonProps } from '../../ui/button/AppButton';

interface DemoButtonProps extends Omit<AppButtonProps, 'variant' | 'isLao' | 'testID'> {
  name: string;
}

export function DemoButton({ name, ...button }: DemoButtonProps) {
  return (
    <AppButton
      {...button}
      variant="outlined"
      isLao={useText().isLao}
      testID={`feedback-demo-${name}`}
    />
  );
}

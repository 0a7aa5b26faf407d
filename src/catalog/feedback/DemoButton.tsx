/*
 * Draws an outlined sample button; its variant and test id follow the spread, so callers can't
 * override them.
 */
import { AppButton } from '../../ui';
import type { AppButtonProps } from '../../ui/button/AppButton';

interface DemoButtonProps extends Omit<AppButtonProps, 'variant' | 'isLao' | 'testID'> {
  name: string;
}

export function DemoButton({ name, ...button }: DemoButtonProps) {
  return <AppButton {...button} variant="outlined" testID={`feedback-demo-${name}`} />;
}

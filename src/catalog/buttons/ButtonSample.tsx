import { memo } from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';
import { BUTTON_METRICS } from '../../design/tokens';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import type { InteractionState } from './buttonSamples';

export interface ButtonSampleProps extends Partial<Omit<AppButtonProps, 'title' | 'leadingIcon'>> {
  id: string;
  title: string;
  icon?: MaterialSymbolName | undefined;
  iconColor?: string | undefined;
  state: InteractionState;
  /** A press has switched this sample on. */
  isOn: boolean;
  onToggle: (id: string) => void;
}

/**
 * A button in the state that the page shows; what it is given itself wins. The page holds over a
 * hundred, so a press may draw only the one or two that change.
 */
export const ButtonSample = memo(function ButtonSample({
  id,
  icon,
  iconColor,
  state,
  isOn,
  onToggle,
  ...own
}: ButtonSampleProps) {
  const { colorSurface } = useTheme().colors.semantic;
  const button = {
    testID: `system-${id}`,
    fullWidth: false,
    onPress: () => onToggle(id),
    selected: state === 'selected' || isOn,
    disabled: state === 'disabled',
    loading: state === 'loading',
    focused: state === 'focused' || undefined,
    ...own,
  };
  const ink = button.disabled || button.loading ? colorSurface.onDisabled : iconColor;
  return (
    <AppButton
      {...button}
      leadingIcon={
        icon && (
          <MaterialSymbol
            name={icon}
            size={BUTTON_METRICS.iconSize}
            color={ink ?? colorSurface.onSurface}
          />
        )
      }
    />
  );
});

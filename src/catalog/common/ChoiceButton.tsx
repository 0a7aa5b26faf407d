/*
 * Wraps the app's button and puts a check mark before the title while it is selected, in an ink
 * that suits the button's variant and state.
 */
import { useTheme } from '../../design/theme/ThemeProvider';
import { BUTTON_METRICS } from '../../design/tokens';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';

interface ChoiceButtonProps extends AppButtonProps {
  selected: boolean;
}

/** One of several buttons of which one is on; a check mark shows to the eye what `selected` tells. */
export function ChoiceButton(props: ChoiceButtonProps) {
  // The default variant serves only to pick the ink; the button below gets the props as they came.
  const { selected, disabled, loading, variant = 'primary' } = props;
  const { semantic, onSurface } = useTheme().colors;
  const inks: Partial<Record<typeof variant, string>> = {
    primary: semantic.defaultButton.text,
    secondary: onSurface,
  };
  // Disabled or loading wins over the variant. A variant without an entry, such as outlined, gives
  // undefined and falls back to the link colour at the icon.
  const ink = disabled || loading ? semantic.colorSurface.onDisabled : inks[variant];
  return (
    <AppButton
      {...props}
      leadingIcon={
        selected && (
          <MaterialSymbol
            name="check"
            size={BUTTON_METRICS.iconSize}
            color={ink ?? semantic.link}
          />
        )
      }
    />
  );
}

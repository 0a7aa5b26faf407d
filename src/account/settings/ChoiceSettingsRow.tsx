/*
 * Wraps the shared settings row as a radio button, turning `checked` into both the accessibility
 * state and a trailing check mark.
 */
import { useTheme } from '../../design/theme/ThemeProvider';
import { LIST_TOKENS } from '../../design/tokens';
import { SettingsListRow, type SettingsListRowProps } from '../../ui/settings/SettingsListRow';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';

/**
 * Callers can pass just these display props; the role, state, chevron and trailing slot are set
 * after the spread, so the values given there win.
 */
interface ChoiceSettingsRowProps
  extends Pick<SettingsListRowProps, 'label' | 'hint' | 'value' | 'Icon' | 'accessibilityLabel'> {
  readonly checked: boolean;
  readonly onPress: () => void;
}

/** One choice of several on a settings page: a radio button that shows a check mark. */
export function ChoiceSettingsRow({ checked, ...row }: ChoiceSettingsRowProps) {
  const { colors } = useTheme();
  return (
    <SettingsListRow
      {...row}
      chevron={false}
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      trailing={
        checked ? (
          <MaterialSymbol
            name="check"
            size={LIST_TOKENS.icon}
            color={colors.semantic.defaultButton.background}
          />
        ) : undefined
      }
    />
  );
}

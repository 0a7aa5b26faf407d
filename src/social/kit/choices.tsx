import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { Row } from './layout';
import { Text } from './Text';

interface ChipProps {
  readonly kind: 'radio' | 'checkbox';
  readonly label: string;
  readonly checked: boolean;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

function Chip({ kind, label, checked, disabled = false, onPress }: ChipProps) {
  const { primary, outlineVariant, surface } = useTheme().colors;
  return (
    <AppPressable
      role={kind}
      accessibilityLabel={label}
      aria-checked={checked}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.chip,
        { borderColor: checked ? primary : outlineVariant, backgroundColor: surface },
        disabled && styles.disabled,
      ]}
    >
      <Text colorVariant={checked ? 'accent' : 'primary'}>
        {checked && kind === 'checkbox' ? `✓ ${label}` : label}
      </Text>
    </AppPressable>
  );
}

interface ChoiceProps<Value> {
  readonly label: string;
  readonly value: Value | null | undefined;
  readonly options: readonly { readonly value: Value; readonly label: string }[];
  /** Also called for the option that is chosen already. */
  readonly onChange: (value: Value) => void;
}

export function Choice<Value>({ label, value, options, onChange }: ChoiceProps<Value>) {
  return (
    <View role="radiogroup" aria-label={label} style={styles.choice}>
      <Text medium>{label}</Text>
      <Row>
        {options.map((option) => (
          <Chip
            key={String(option.value)}
            kind="radio"
            label={option.label}
            checked={option.value === value}
            onPress={() => onChange(option.value)}
          />
        ))}
      </Row>
    </View>
  );
}

interface ToggleProps {
  readonly label: string;
  readonly selected: boolean;
  readonly disabled?: boolean | undefined;
  readonly onPress: () => void;
}

export function Toggle({ label, selected, disabled = false, onPress }: ToggleProps) {
  return (
    <Chip kind="checkbox" label={label} checked={selected} disabled={disabled} onPress={onPress} />
  );
}

const styles = StyleSheet.create({
  choice: { gap: 8 },
  chip: {
    minHeight: 44,
    maxWidth: '100%',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    padding: 12,
  },
  disabled: { opacity: 0.5 },
});

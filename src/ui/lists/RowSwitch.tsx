import { Switch } from 'react-native';

interface RowSwitchProps {
  value: boolean;
  disabled: boolean;
}

/** Shows a state only: the row around it is what a person presses. */
export function RowSwitch({ value, disabled }: RowSwitchProps) {
  return <Switch value={value} disabled={disabled} focusable={false} accessible={false} />;
}

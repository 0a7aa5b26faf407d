import { Switch, View } from 'react-native';

interface RowSwitchProps {
  value: boolean;
  disabled: boolean;
}

// The browser's switch is a form field that the Tab key would stop at inside its row.
function makeInert(view: unknown) {
  if (view instanceof HTMLElement) view.inert = true;
}

export function RowSwitch({ value, disabled }: RowSwitchProps) {
  return (
    <View ref={makeInert}>
      <Switch value={value} disabled={disabled} />
    </View>
  );
}

import { Switch, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

interface RowSwitchProps {
  value: boolean;
  disabled: boolean;
}

// The browser's switch is a form field that the Tab key would stop at inside its row.
function makeInert(view: unknown) {
  if (view instanceof HTMLElement) view.inert = true;
}

export function RowSwitch({ value, disabled }: RowSwitchProps) {
  const { primary, semantic } = useTheme().colors;
  // Left alone, it is a teal that the app has nowhere else.
  const colors = !disabled && {
    activeThumbColor: primary,
    activeTrackColor: semantic.mainTabs.greenEnd,
  };
  return (
    <View ref={makeInert}>
      <Switch value={value} disabled={disabled} {...colors} />
    </View>
  );
}

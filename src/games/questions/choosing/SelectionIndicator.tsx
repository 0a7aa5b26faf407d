/*
 * Draws a selected radio button by centring a filled circle of size 8 over an empty ring of size
 * 20, and hides it from screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { MaterialSymbol } from '../../../ui/symbols/MaterialSymbol';
import { layout } from '../../kit/look';

export function SelectionIndicator() {
  const { onSurface } = useTheme().colors;
  return (
    <View aria-hidden>
      <MaterialSymbol name="radio_button_unchecked" size={20} color={onSurface} />
      <View style={[StyleSheet.absoluteFill, layout.centred]}>
        <MaterialSymbol name="circle" fill size={8} color={onSurface} />
      </View>
    </View>
  );
}

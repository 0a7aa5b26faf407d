import { type ColorValue, StyleSheet, View } from 'react-native';
import { LIST_TOKENS } from '../../design/tokens';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { AppListChevron } from './AppList';
import type { ListItemKind } from './listItem';
import { RowSwitch } from './RowSwitch';

interface TrailingControlProps {
  kind: ListItemKind;
  selected: boolean;
  blocked: boolean;
  color: ColorValue;
}

/** What a row of this kind shows at its end. */
export function TrailingControl({ kind, selected, blocked, color }: TrailingControlProps) {
  switch (kind) {
    case 'navigation':
    case 'edit':
      return <AppListChevron />;
    case 'check':
      return selected ? <MaterialSymbol name="check" color={color} /> : null;
    case 'radio':
      return (
        <View style={[styles.box, styles.round, { borderColor: color }]}>
          {selected && <View style={[styles.dot, { backgroundColor: color }]} />}
        </View>
      );
    case 'checkbox':
      return (
        <View style={[styles.box, styles.square, { borderColor: color }]}>
          {selected && <MaterialSymbol name="check" size={20} color={color} />}
        </View>
      );
    case 'switch':
      return <RowSwitch value={selected} disabled={blocked} />;
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  box: {
    width: LIST_TOKENS.icon,
    height: LIST_TOKENS.icon,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  round: { borderRadius: LIST_TOKENS.icon / 2 },
  square: { borderRadius: LIST_TOKENS.contentGap },
  dot: { width: 12, height: 12, borderRadius: 6 },
});

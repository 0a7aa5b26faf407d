import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFontScale } from '../../design/typography/useFontScale';

/** Equal shares of one row; with large text, one below the other. */
export function ButtonRow({ children }: { readonly children: ReactNode }) {
  const stacked = useFontScale() > 1.4;
  return (
    <View style={[styles.buttons, !stacked && styles.row]}>
      {Children.map(children, (child) => (
        <View style={!stacked && styles.share}>{child}</View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { gap: 8 },
  row: { flexDirection: 'row' },
  share: { flex: 1, justifyContent: 'center' },
});

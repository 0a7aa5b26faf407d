import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

export function Row({ children }: { readonly children?: ReactNode }) {
  return <View style={styles.row}>{children}</View>;
}

export function Card({ children }: { readonly children?: ReactNode }) {
  const { surface, outlineVariant } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: surface, borderColor: outlineVariant }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  card: { borderWidth: 1, borderRadius: 20, padding: 16, gap: 12 },
});

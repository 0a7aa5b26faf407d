import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

/** The grey outline of a post or a comment that is still loading. */
export function EntrySkeleton({ bodyHeight }: { readonly bodyHeight: number }) {
  const grey = { backgroundColor: useTheme().colors.surfaceContainer };
  return (
    <View style={styles.entry}>
      <View style={[styles.avatar, grey]} />
      <View style={styles.texts}>
        <View style={[styles.name, grey]} />
        <View style={[styles.body, grey, { height: bodyHeight }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', gap: 12 },
  avatar: { width: 36, height: 36, borderRadius: 18 },
  texts: { flex: 1, gap: 10 },
  name: { width: '40%', height: 14, borderRadius: 7 },
  body: { borderRadius: 12 },
});

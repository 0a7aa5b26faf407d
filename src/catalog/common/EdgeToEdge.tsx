import { StyleSheet, View, type ViewProps } from 'react-native';
import { LIST_TOKENS } from '../../design/tokens';

/** For rows, which keep a margin of their own: their texts begin in line with the texts around. */
export function EdgeToEdge(props: ViewProps) {
  return <View {...props} style={styles.rows} />;
}

const styles = StyleSheet.create({ rows: { marginHorizontal: -LIST_TOKENS.horizontal } });

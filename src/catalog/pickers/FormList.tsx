import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LIST_TOKENS } from '../../design/tokens';
import { AppList } from '../../ui/lists/AppList';

/** Rows whose texts begin in line with the content around the list. */
export function FormList({ children }: { readonly children?: ReactNode }) {
  return (
    <View style={styles.list}>
      <AppList>{children}</AppList>
    </View>
  );
}

const styles = StyleSheet.create({ list: { marginHorizontal: -LIST_TOKENS.horizontal } });

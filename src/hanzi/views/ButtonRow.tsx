import { Children, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useFontScale } from '../../design/typography/useFontScale';

/** What gutters, icons and the insets of two buttons take, and two labels of four characters. */
const AROUND_LABELS = 224;
const LABELS = 112;

interface ButtonRowProps {
  readonly withIcons?: boolean;
  readonly children: ReactNode;
}

/** Equal shares of one row; where they would break a label, one below the other. */
export function ButtonRow({ withIcons = false, children }: ButtonRowProps) {
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  const stacked = fontScale > 1.4 || (withIcons && width < AROUND_LABELS + LABELS * fontScale);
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

/*
 * Arranges cards and rows vertically. `CardStack` only puts a token gap between its children,
 * whereas `CardGroup` draws one bordered surface and wraps each child in a row, with hairlines
 * between the rows. The two share no state.
 */
import { Children, isValidElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { CARD_TOKENS } from '../../design/tokens';

interface CardStackProps {
  children?: ReactNode;
  /**
   * A key of the gap tokens rather than a number, so stacks can only use distances that the design
   * defines.
   */
  spacing?: keyof typeof CARD_TOKENS.gap | undefined;
  testID?: string | undefined;
}

export function CardStack({ children, spacing = 'md', testID }: CardStackProps) {
  return (
    <View testID={testID} style={[styles.stack, { gap: CARD_TOKENS.gap[spacing] }]}>
      {children}
    </View>
  );
}

interface CardGroupProps {
  children?: ReactNode;
  dividers?: boolean | undefined;
  testID?: string | undefined;
}

/** Several rows in one card. */
export function CardGroup({ children, dividers = true, testID }: CardGroupProps) {
  const { card } = useTheme().colors.semantic;
  // `Children.toArray` drops null, undefined and booleans before the rows are numbered. With
  // `[null, A, B]`, A gets index 0 and no divider, and B gets index 1 and one above it. A fragment
  // counts as a single row. Elements keep the keys that `toArray` gives them; text falls back to
  // its index.
  return (
    <View
      testID={testID}
      style={[styles.group, { borderColor: card.border, backgroundColor: card.card }]}
    >
      {Children.toArray(children).map((child, index) => (
        <View key={isValidElement(child) && child.key !== null ? child.key : index}>
          {dividers && index > 0 && (
            <View aria-hidden style={[styles.divider, { backgroundColor: card.divider }]} />
          )}
          {child}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { width: '100%' },
  group: {
    borderWidth: CARD_TOKENS.border,
    borderRadius: CARD_TOKENS.density.standard.radius,
    overflow: 'hidden',
  },
  divider: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: CARD_TOKENS.density.standard.padding,
  },
});

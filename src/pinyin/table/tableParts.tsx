// The text and the card that every card of the pinyin table is made of.
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppCard, AppText } from '../../ui';
import { CARD_INSET } from './tableView';

export const useTablePalette = () => useTheme().colors.semantic.pinyinTable;

interface TableTextProps extends Omit<AppTextProps, 'children'> {
  readonly children: string;
  /** Before the system's font scale, which is applied here. */
  readonly size: number;
  readonly ink?: keyof ReturnType<typeof useTablePalette>;
}

export function TableText({ size, ink = 'ink', style, children, ...props }: TableTextProps) {
  const color = useTablePalette()[ink];
  const fontSize = size * useFontScale();
  const isLao = hasLao(children);
  const lineHeight = fontSize * (isLao ? 1.6 : 1.35);
  return (
    <AppText
      {...props}
      variant="body"
      isLao={isLao}
      allowFontScaling={false}
      style={[{ color, fontSize, lineHeight }, style]}
    >
      {children}
    </AppText>
  );
}

export function TableCard({ testID, children }: { testID: string; children: ReactNode }) {
  return (
    <AppCard
      variant="outlined"
      surfaceColor={useTablePalette().surface}
      contentInset={CARD_INSET}
      testID={testID}
      style={styles.card}
    >
      {children}
    </AppCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });

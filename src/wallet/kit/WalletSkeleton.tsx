/*
 * Stands in for a page that is still loading, with the label as its only text. Screen readers meet
 * one busy element with that label instead of a row of empty boxes.
 */
import { View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { WalletText } from './typography';
import { WalletCard } from './WalletCard';

export function WalletSkeleton({ label }: { label: string }) {
  const backgroundColor = useTheme().colors.semantic.ui.surfaceMuted;
  // A plain function rather than a component: it calls no hooks and shares the one colour read
  // above.
  const block = (width: number | '100%', height: number) => (
    <View style={{ width, height, borderRadius: 10, backgroundColor }} />
  );
  return (
    <View accessible accessibilityLabel={label} aria-busy style={{ gap: 20 }}>
      <WalletText colorVariant="secondary">{label}</WalletText>
      <WalletCard>
        {block(100, 20)}
        {block(180, 48)}
        {block('100%', 48)}
      </WalletCard>
      {block(120, 16)}
      {block('100%', 56)}
      {block('100%', 16)}
      {block('100%', 16)}
    </View>
  );
}

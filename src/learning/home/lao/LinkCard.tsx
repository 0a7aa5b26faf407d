import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../../core/i18n/useText';
import { MainTabIcon } from '../../../design/icons/MainTabIcon';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppGradient } from '../../../ui/gradient/AppGradient';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { TitleAndHint } from '../HomeText';
import { useCardStyle } from '../homeLook';

interface LinkCardProps {
  readonly icon: ReactNode;
  /** Behind the icon. */
  readonly gradient: readonly [start: string, end: string];
  readonly title: TextPair;
  readonly hint: TextPair;
  readonly label?: TextPair;
  readonly onPress: () => void;
  readonly testID: string;
}

/** A card of the full width that leads to another screen. */
export function LinkCard({ icon, gradient, title, hint, label = title, ...rest }: LinkCardProps) {
  const { muted } = useTheme().colors.semantic.mainTabs;
  const { pick } = useText();
  return (
    <AppPressable
      role="button"
      aria-label={pick(label)}
      {...rest}
      style={[useCardStyle(), styles.card]}
    >
      <View aria-hidden style={styles.icon}>
        <AppGradient start={gradient[0]} end={gradient[1]} />
        <View>{icon}</View>
      </View>
      <View style={styles.texts}>
        <TitleAndHint title={title} hint={hint} />
      </View>
      <MainTabIcon name="chevronRight" size={18} color={muted} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  icon: {
    width: 46,
    height: 46,
    borderRadius: 15,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1 },
});

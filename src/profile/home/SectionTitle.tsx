/*
 * Lays out a section heading with an optional text button at its end.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface SectionTitleProps {
  readonly title: string;
  readonly action?: string;
  readonly onPress?: () => void;
  readonly disabled?: boolean;
}

/**
 * An absent or empty `action` leaves just the title, even if `onPress` is given. The spoken label
 * joins both texts, as in "Posts · Manage", because the action word alone would not tell which
 * section it belongs to.
 */
export function SectionTitle({ title, action, onPress, disabled = false }: SectionTitleProps) {
  return (
    <View style={styles.row}>
      <Text role="heading" variant="h4" bold style={styles.title}>
        {title}
      </Text>
      {action && (
        <AppPressable
          role="button"
          aria-label={`${title} · ${action}`}
          disabled={disabled}
          onPress={onPress}
          style={[styles.action, disabled && styles.disabled]}
        >
          <Text medium colorVariant="accent">
            {action}
          </Text>
        </AppPressable>
      )}
    </View>
  );
}

/**
 * `flex: 1` gives the title the spare width, which pushes the action to the far edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  action: {
    minHeight: 48,
    minWidth: 60,
    alignItems: 'flex-end',
    justifyContent: 'center',
    borderRadius: 12,
  },
  disabled: { opacity: 0.5 },
});

import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet } from 'react-native';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { postComposerStyles, usePostPalette } from './postComposerStyles';

interface PostChipProps {
  readonly children: string;
  readonly icon: LucideIcon;
  readonly label: string;
  readonly onPress: () => void;
  readonly testID?: string | undefined;
  readonly disabled?: boolean | undefined;
  readonly active?: boolean | undefined;
}

export function PostChip({ children, icon: Icon, label, active, ...press }: PostChipProps) {
  const palette = usePostPalette();
  const color = active ? palette.primary : palette.body;
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      hitSlop={6}
      style={[
        styles.chip,
        active
          ? { backgroundColor: palette.primarySoft, borderColor: palette.primaryOutline }
          : { backgroundColor: palette.surface, borderColor: palette.outline },
        press.disabled && postComposerStyles.disabled,
      ]}
    >
      <Icon size={14} color={color} />
      <Text variant="caption" medium numberOfLines={1} style={[styles.text, { color }]}>
        {children}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 32,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 999,
  },
  text: { flexShrink: 1 },
});

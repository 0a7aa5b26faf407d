import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { postComposerStyles as shared, usePostPalette } from './postComposerStyles';

interface PostIconButtonProps {
  readonly icon: LucideIcon;
  readonly label: string;
  readonly onPress: () => void;
  readonly disabled?: boolean | undefined;
  readonly selected?: boolean | undefined;
  /** Light on dark, for lying on a photo. */
  readonly inverse?: boolean | undefined;
  readonly compact?: boolean | undefined;
  /** Without its circle. */
  readonly plain?: boolean | undefined;
  /** An inverse circle that nothing shines through. */
  readonly solid?: boolean | undefined;
  readonly visualSize?: number | undefined;
  readonly testID?: string | undefined;
}

export function PostIconButton({
  icon: Icon,
  label,
  selected = false,
  inverse,
  compact,
  plain,
  solid,
  visualSize: size = compact ? 32 : 36,
  ...press
}: PostIconButtonProps) {
  const palette = usePostPalette();
  const color = inverse ? palette.onViewer : selected ? palette.primary : palette.body;

  function surface(): ViewStyle {
    if (inverse) return { backgroundColor: solid ? palette.toolbar : palette.photoScrim };
    return selected
      ? {
          borderWidth: 1,
          borderColor: palette.primaryOutline,
          backgroundColor: palette.primarySoft,
        }
      : { borderWidth: 1, borderColor: palette.outline, backgroundColor: palette.background };
  }

  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      aria-selected={selected}
      stateColor={color}
      hitSlop={compact ? 6 : 0}
      style={[
        shared.centred,
        compact ? styles.compact : styles.target,
        press.disabled && styles.off,
      ]}
    >
      <View
        style={[
          shared.centred,
          { width: size, height: size, borderRadius: size / 2 },
          !plain && surface(),
        ]}
      >
        {plain && inverse && (
          <View style={[shared.cover, shared.centred]}>
            <Icon size={20} strokeWidth={4.5} color={palette.photoScrim} />
          </View>
        )}
        <View>
          <Icon size={20} color={color} />
        </View>
      </View>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  target: { width: 48, height: 48, borderRadius: 24 },
  compact: { width: 36, height: 40, borderRadius: 18 },
  off: { opacity: 0.35 },
});

import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LIST_TOKENS } from '../../design/tokens';
import { AppListChevron } from '../lists/AppList';
import { AppListItem, type AppListItemProps } from '../lists/AppListItem';
import { MaterialSymbol } from '../symbols/MaterialSymbol';

export interface SettingsListRowProps
  extends Pick<
    AppListItemProps,
    | 'value'
    | 'onPress'
    | 'disabled'
    | 'isLao'
    | 'valueIsLao'
    | 'accessibilityLabel'
    | 'accessibilityHint'
    | 'accessibilityRole'
    | 'accessibilityState'
    | 'style'
    | 'testID'
  > {
  label: string;
  /** Stands under the label, and is the spoken hint unless there is another. */
  hint?: string | undefined;
  /** A line icon. */
  Icon?: ComponentType<{ size: number; strokeWidth: number; color: string }> | undefined;
  /** Something larger than an icon, such as an avatar; wins over `Icon`. */
  leading?: ReactNode;
  /** A control of its own in a row that cannot be pressed. */
  trailing?: ReactNode;
  /** A lock in place of the chevron. */
  locked?: boolean | undefined;
  /** Shown on every row that can be pressed, unless this says no. */
  chevron?: boolean | undefined;
  /** False for a row that shows no sign of a press. */
  pressBackground?: boolean | undefined;
}

export function rowLeadingWidth({
  leading,
  Icon,
}: Pick<SettingsListRowProps, 'leading' | 'Icon'>): number {
  return leading ? LIST_TOKENS.avatar : Icon ? LIST_TOKENS.icon : 0;
}

export function SettingsListRow({
  label,
  hint,
  Icon,
  leading,
  trailing,
  locked = false,
  onPress,
  chevron = Boolean(onPress),
  pressBackground = true,
  ...row
}: SettingsListRowProps) {
  const { colors } = useTheme();
  const { value } = row;

  const glyph = locked ? (
    <MaterialSymbol name="lock" size={LIST_TOKENS.icon} color={colors.onSurfaceVariant} />
  ) : chevron ? (
    <AppListChevron />
  ) : null;
  const ownEnd = Boolean(trailing) || locked || (chevron && !onPress);
  return (
    <AppListItem
      {...row}
      title={label}
      description={hint}
      kind={onPress ? (chevron && !locked ? 'navigation' : 'action') : 'information'}
      onPress={onPress}
      leadingWidth={rowLeadingWidth({ leading, Icon })}
      leading={
        leading ||
        (Icon && <Icon size={LIST_TOKENS.icon} strokeWidth={1.8} color={colors.onSurface} />)
      }
      trailing={
        ownEnd ? (
          <View style={styles.end}>
            {trailing}
            {glyph}
          </View>
        ) : undefined
      }
      trailingInteractive={!onPress && Boolean(trailing)}
      feedback={pressBackground ? 'state-layer' : 'none'}
      accessibilityLabel={row.accessibilityLabel ?? (onPress ? label : undefined)}
      accessibilityHint={row.accessibilityHint ?? hint}
      // Android goes on reading a value that is only taken away; an empty one replaces it.
      accessibilityValue={{ text: value ?? '' }}
    />
  );
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center', gap: LIST_TOKENS.elementGap },
});

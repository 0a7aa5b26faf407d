import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { coursePressStyle } from '../../ui/pressable/course';
import { AText } from './AText';
import { type Tone, toneStyle, useCoursePalette } from './look';

interface TileProps extends Omit<AppPressableProps, 'style'> {
  readonly tone?: Tone;
  readonly style?: StyleProp<ViewStyle>;
}

/** The chunky pressable of options, blocks and clips: it sinks into its bottom edge, if it has one. */
export function Tile({ tone = 'plain', style, ...rest }: TileProps) {
  const palette = useCoursePalette();
  const own = StyleSheet.flatten([styles.tile, toneStyle(palette, tone), style]);
  const sinks = (own.borderBottomWidth ?? 0) > 1;
  return (
    <AppPressable
      accessibilityRole="button"
      {...rest}
      style={({ pressed }) => [own, sinks && coursePressStyle(pressed)]}
    />
  );
}

interface AButtonProps {
  readonly children?: ReactNode;
  readonly onPress?: (() => void) | undefined;
  readonly secondary?: boolean;
  readonly coral?: boolean;
  readonly disabled?: boolean;
  readonly selected?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly label?: string;
}

export function AButton(props: AButtonProps) {
  const { children, secondary, coral, disabled = false, selected = false } = props;
  const palette = useCoursePalette();
  let [fill, edge, ink]: [string, string, string] = [
    coral ? palette.errorAction : palette.primary,
    coral ? palette.onError : palette.primaryEdge,
    palette.onPrimary,
  ];
  if (secondary) [fill, edge, ink] = [palette.surface, palette.outline, palette.ink];
  if (selected) [fill, edge, ink] = [palette.selected, palette.primary, palette.ink];
  if (disabled) {
    [fill, edge, ink] = [palette.disabled, selected ? edge : palette.outline, palette.onDisabled];
  }
  const look = { backgroundColor: fill, borderColor: edge, borderWidth: secondary ? 2 : 0 };
  return (
    <Tile
      accessibilityLabel={props.label}
      aria-selected={selected}
      disabled={disabled}
      onPress={props.onPress}
      style={[styles.button, look, props.style]}
    >
      {typeof children === 'string' || typeof children === 'number' ? (
        <AText center color={ink}>
          {children}
        </AText>
      ) : (
        children
      )}
    </Tile>
  );
}

interface LinkProps {
  readonly title: string;
  readonly onPress: () => void;
  readonly color?: string;
}

/** A small text that can be pressed. */
export function TextLink({ title, onPress, color }: LinkProps) {
  const { primary } = useCoursePalette();
  return (
    <AppPressable accessibilityRole="button" hitSlop={10} onPress={onPress} style={styles.link}>
      <AText color={color ?? primary}>{title}</AText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    borderWidth: 2,
    borderBottomWidth: 4,
    borderRadius: 16,
    paddingHorizontal: 12,
    paddingVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: { minHeight: 44, flexDirection: 'row', gap: 6 },
  link: { borderRadius: 8, padding: 4 },
});

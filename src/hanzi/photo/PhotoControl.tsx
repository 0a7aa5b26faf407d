/*
 * Draws the small icon buttons of the photo screen and the wrapping row that holds them.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable } from '../../ui';
import { HanziText } from '../views/HanziText';

interface PhotoControlProps {
  readonly title: string;
  /**
   * Read out in place of the title; without it the title's own text serves.
   */
  readonly label?: string;
  readonly Icon: ComponentType<{ size: number; color: string }>;
  /** Given for the framing button, which is wider and in colour. */
  readonly selected?: boolean;
  readonly disabled: boolean;
  readonly testID: string;
  readonly onPress: () => void;
}

/** An icon over a word: three or four fit a row in either language. */
export function PhotoControl({ title, label, Icon, selected, ...pressable }: PhotoControlProps) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  // Tests whether selected was given, not its value: false still gives the wider button and the
  // primary outline, and true fills it as well.
  const leads = selected !== undefined;
  const color = selected ? palette.onPrimary : leads ? palette.primary : palette.text;
  // Up to a font scale of 1.4 the basis is 0 and flexGrow shares out the row: 1, 1, 1 and 1.5 give
  // the last about a third of the width. Above that each asks for 40%, so two fit a line and the
  // rest wrap.
  return (
    <AppPressable
      {...pressable}
      role="button"
      aria-label={label}
      aria-selected={selected}
      aria-pressed={selected}
      style={[
        styles.control,
        {
          flexGrow: leads ? 1.5 : 1,
          flexBasis: useFontScale() > 1.4 ? '40%' : 0,
          backgroundColor: selected ? palette.primary : palette.surface,
          borderColor: leads ? palette.primary : palette.controlBorder,
          boxShadow: `0 1px 2px ${palette.shadow}`,
        },
        pressable.disabled && styles.disabled,
      ]}
    >
      <Icon size={18} color={color} />
      <HanziText center size={11} weight="500" color={color}>
        {title}
      </HanziText>
    </AppPressable>
  );
}

export function ControlRow({ children }: { readonly children: ReactNode }) {
  return <View style={styles.row}>{children}</View>;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  control: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    padding: 4,
    paddingTop: 8,
    borderWidth: 1,
    borderRadius: 14,
  },
  disabled: { opacity: 0.45 },
});

// The rows, sections and choices of the form of a new date.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import type { AppPressableProps } from '../../ui/pressable/AppPressable';
import { DateText } from '../page/DateText';
import { Glyph, Row } from '../page/surfaces';

export const useFormTones = () => useTheme().colors.semantic.stitchDatesForm;

interface DateFormRowProps {
  readonly label: string;
  readonly value: string;
  readonly hint?: string | undefined;
  readonly icon: ReactNode;
  readonly iconSurface: string;
  readonly accessibilityLabel: string;
  readonly onPress: () => void;
}

export function DateFormRow({
  label,
  value,
  hint,
  icon,
  iconSurface,
  ...button
}: DateFormRowProps) {
  const { divider } = useFormTones();
  return (
    <AppPressable
      feedback="ripple"
      role="button"
      aria-label={button.accessibilityLabel}
      // The label says what a press does; what is chosen would else go unsaid.
      accessibilityHint={value}
      onPress={button.onPress}
      style={[styles.row, { borderBottomColor: divider }]}
    >
      <View style={[styles.icon, { backgroundColor: iconSurface }]}>{icon}</View>
      <View style={styles.rowTexts}>
        <DateText size={12} tone="tertiaryText">
          {label}
        </DateText>
        <DateText weight={700}>{value}</DateText>
        {hint ? (
          <DateText size={11} tone="tertiaryText">
            {hint}
          </DateText>
        ) : null}
      </View>
      <Glyph name="chevron_right" tone="tertiaryText" />
    </AppPressable>
  );
}

interface SectionProps {
  readonly title: string;
  /** Beside the title, or under it where that is too narrow. */
  readonly aside?: string;
  readonly children: ReactNode;
  readonly testID?: string;
}

export function FormSection({ title, aside, children, testID }: SectionProps) {
  const { divider } = useFormTones();
  return (
    <View testID={testID} style={[styles.section, { borderBottomColor: divider }]}>
      <Row wrap spread gap={4}>
        <DateText role="heading" size={15} weight={700}>
          {title}
        </DateText>
        {aside ? <Caption>{aside}</Caption> : null}
      </Row>
      {children}
    </View>
  );
}

export function Caption({ children }: { readonly children: string }) {
  return (
    <DateText size={12} tone="tertiaryText">
      {children}
    </DateText>
  );
}

interface ToggleProps extends AppPressableProps {
  readonly selected: boolean;
  /** Lao letters need a taller control; a Chinese one makes up for its height in touch area. */
  readonly laoHeight?: number | undefined;
  readonly style: object;
}

export function Toggle({ selected, laoHeight = 40, style, ...button }: ToggleProps) {
  const { isLao } = useText();
  return (
    <AppPressable
      {...button}
      role="button"
      aria-selected={selected}
      aria-pressed={selected}
      hitSlop={isLao ? undefined : { top: 8, bottom: 8 }}
      style={[styles.toggle, { minHeight: isLao ? laoHeight : 32 }, style]}
    />
  );
}

export interface Option<Value> {
  readonly value: Value;
  readonly label: string;
  readonly icon?: (color: string) => ReactNode;
}

interface ChoiceControlProps<Value> {
  readonly options: readonly Option<Value>[];
  readonly value: Value | undefined;
  readonly onChange: (value: Value) => void;
  readonly testID?: string;
}

/** Pills on a track, the chosen one raised. With an icon, that takes the colour instead of the label. */
export function ChoiceControl<Value extends string>(props: ChoiceControlProps<Value>) {
  const { options, onChange, testID } = props;
  const { isLao } = useText();
  const { surface, action, secondary, ink } = useFormTones();
  const { stitchDatesMine, mainTabs } = useTheme().colors.semantic;
  // Four Lao labels never fit one line, and two and two look better than three and one.
  const inPairs = isLao && options.length === 4;
  const raised = { backgroundColor: surface, boxShadow: `0 1px 3px ${mainTabs.cardOutline}` };
  return (
    <Row
      wrap
      gap={4}
      testID={testID}
      style={[styles.track, { backgroundColor: stitchDatesMine.track }]}
    >
      {options.map(({ value, label, icon }) => {
        const selected = value === props.value;
        return (
          <Toggle
            key={value}
            selected={selected}
            laoHeight={icon && 48}
            onPress={() => onChange(value)}
            style={[styles.pill, inPairs && styles.half, selected && raised]}
          >
            {icon?.(selected ? action : secondary)}
            <DateText
              size={13}
              weight={selected ? 700 : 500}
              color={selected ? (icon ? ink : action) : secondary}
            >
              {label}
            </DateText>
          </Toggle>
        );
      })}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
  },
  icon: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  rowTexts: { flex: 1, gap: 1 },
  section: { gap: 12, padding: 16, borderBottomWidth: 1 },
  toggle: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 20,
  },
  track: { borderRadius: 23, padding: 3 },
  half: { minWidth: '45%' },
  pill: { flexGrow: 1, paddingHorizontal: 8 },
});

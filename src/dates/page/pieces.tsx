// The blocks that pages are built from, each in the look of the page that shows it.
import type { ReactNode } from 'react';
import { type KeyboardTypeOptions, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable, DelayedActivityIndicator } from '../../ui';
import { BareTextInput } from '../../ui/fields/BareTextInput';
import { DateText, type DateTextProps, useDateTones } from './DateText';
import { useDatesPage } from './pageContext';
import { Glyph, Row } from './surfaces';

export function usePageTones() {
  const { palette } = useDatesPage().look;
  const { onSurface, surface, context, semantic } = useTheme().colors;
  const { stitchDatesMine: mine, stitchDatesDouble: double, stitchDatesForm: form } = semantic;
  if (palette === 'double') {
    const { canvas, ink, outline, hero: container, accent: emphasis } = double;
    return { canvas, ink, outline, container, emphasis, surface };
  }
  const isForm = palette === 'form';
  return {
    canvas: isForm ? form.canvas : mine.canvas,
    ink: onSurface,
    outline: mine.hairline,
    container: context.dating.container,
    emphasis: context.dating.emphasis,
    surface: isForm ? form.surface : surface,
  };
}

/** Small text in the page's ink, unless it names a tone or a colour. */
export function Txt(text: DateTextProps) {
  const { ink } = usePageTones();
  return <DateText size={13} color={text.tone ? undefined : ink} {...text} />;
}

export const Heading = (text: DateTextProps) => (
  <Txt role="heading" size={20} weight={700} {...text} />
);

interface CardProps {
  readonly children: ReactNode;
  readonly background?: string | undefined;
  readonly paddingVertical?: number;
  readonly testID?: string;
}

export function Card({ children, background, paddingVertical = 16, testID }: CardProps) {
  const { look } = useDatesPage();
  const { surface, container, outline } = usePageTones();
  const { cardOutline } = useTheme().colors.semantic.mainTabs;
  const backgroundColor = background ?? surface;
  const edge = { borderWidth: StyleSheet.hairlineWidth, borderColor: outline };
  return (
    <View
      testID={testID}
      style={[
        styles.card,
        { backgroundColor, paddingVertical },
        look.edged && styles.edged,
        look.edged && backgroundColor === surface && edge,
        look.palette === 'double' && [
          edge,
          { borderRadius: backgroundColor === container ? 24 : 16, gap: 14 },
          { boxShadow: `0 1px 3px ${cardOutline}` },
        ],
      ]}
    >
      {children}
    </View>
  );
}

export function Badge({ text, emphasis }: { readonly text: string; readonly emphasis?: boolean }) {
  const tones = usePageTones();
  return (
    <View style={[styles.badge, { backgroundColor: emphasis ? tones.emphasis : tones.container }]}>
      <DateText size={12} weight={700} tone={emphasis ? 'onAccent' : 'coral'}>
        {text}
      </DateText>
    </View>
  );
}

export function StatusRow({ icon, children }: { icon: ReactNode; children: string }) {
  return (
    <Row style={styles.shrinking}>
      {icon}
      <Txt size={14} weight={500} lineHeight={17.5}>
        {children}
      </Txt>
    </Row>
  );
}

interface NoteProps {
  readonly title: string;
  readonly body: string;
  readonly background?: string;
}

export function Note({ title, body, background }: NoteProps) {
  const { surface } = useDateTones();
  return (
    <Card background={background ?? surface}>
      <Row>
        <Glyph name="info" tone="coral" />
        <Txt size={14} weight={700}>
          {title}
        </Txt>
      </Row>
      <Txt tone="secondaryText">{body}</Txt>
    </Card>
  );
}

/** While a read is retried nothing turns; the words stay. */
export function LoadingCard({ label, animating = true }: { label: string; animating?: boolean }) {
  const { emphasis } = usePageTones();
  return (
    <View accessible role="progressbar" aria-label={label}>
      <Card paddingVertical={24}>
        <View aria-hidden style={styles.loading}>
          <DelayedActivityIndicator networkRead animating={animating} color={emphasis} />
          <Txt center tone="secondaryText">
            {label}
          </Txt>
        </View>
      </Card>
    </View>
  );
}

export function LabelLine({ label, value }: { readonly label: string; readonly value: string }) {
  return (
    <Row spread gap={12}>
      <Txt size={12} tone="secondaryText">
        {label}
      </Txt>
      <Txt size={14} weight={500} style={styles.value}>
        {value}
      </Txt>
    </Row>
  );
}

interface ChoiceProps {
  readonly label: string;
  readonly selected: boolean;
  readonly onPress: () => void;
}

export function Choice({ label, selected, onPress }: ChoiceProps) {
  const { emphasis } = usePageTones();
  const { track } = useTheme().colors.semantic.stitchDatesMine;
  return (
    <AppPressable
      role="button"
      aria-selected={selected}
      aria-pressed={selected}
      onPress={onPress}
      style={[styles.choice, { backgroundColor: selected ? emphasis : track }]}
    >
      <DateText weight={600} tone={selected ? 'onAccent' : 'primaryText'}>
        {label}
      </DateText>
    </AppPressable>
  );
}

interface FieldProps {
  readonly label: string;
  readonly value: string;
  readonly onChange: (value: string) => void;
  readonly placeholder: string;
  readonly keyboardType: KeyboardTypeOptions;
}

export function Field({ label, value, onChange, placeholder, keyboardType }: FieldProps) {
  const { ink } = usePageTones();
  const { surface, semantic } = useTheme().colors;
  return (
    <View style={styles.field}>
      <Txt aria-hidden weight={600}>
        {label}
      </Txt>
      <View
        style={[styles.box, { backgroundColor: surface, borderColor: semantic.mainTabs.faint }]}
      >
        <BareTextInput
          aria-label={label}
          value={value}
          onChangeText={onChange}
          placeholder={placeholder}
          placeholderTextColor={semantic.placeholder}
          keyboardType={keyboardType}
          fontSize={16}
          lineHeight={24}
          style={[styles.input, { color: ink }]}
        />
      </View>
    </View>
  );
}

interface MapLinkProps {
  readonly label: string;
  readonly onPress: () => void;
  /** For a link that stands alone, where bare words would pass for a heading. */
  readonly framed?: boolean;
}

export function MapLink({ label, onPress, framed = false }: MapLinkProps) {
  const { surface, outline } = usePageTones();
  const { map } = useTheme().colors.semantic;
  return (
    <AppPressable
      role="button"
      hitSlop={4}
      onPress={onPress}
      style={
        framed
          ? [styles.framedLink, { backgroundColor: surface, borderColor: outline }]
          : styles.link
      }
    >
      {framed && <Glyph name="location_on" size={20} tone="coral" />}
      <DateText weight={600} color={map.text} style={framed && styles.growing}>
        {label}
      </DateText>
      {framed && <Glyph name="chevron_right" size={20} tone="tertiaryText" />}
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 22, gap: 9, paddingHorizontal: 16 },
  edged: { borderRadius: 16 },
  shrinking: { flexShrink: 1 },
  badge: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    borderRadius: 999,
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
  loading: { alignItems: 'center', gap: 10 },
  value: { textAlign: 'right' },
  choice: {
    minWidth: 72,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    paddingHorizontal: 16,
  },
  growing: { flexGrow: 1 },
  framedLink: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 16,
    borderWidth: 1,
    paddingHorizontal: 16,
  },
  field: { gap: 6 },
  box: { borderWidth: 1, borderRadius: 12, paddingHorizontal: 12 },
  input: { minHeight: 48 },
  link: { minHeight: 40, alignSelf: 'flex-start', justifyContent: 'center', borderRadius: 8 },
});

/*
 * Shows the list filters in a full-screen modal and edits them as a form of its own. `formOf`
 * turns the given filters into that form, each field merges its change into it, and `filtersOf`
 * turns it back when the apply button is pressed. Until then the caller hears nothing of the
 * edits. The age inputs share their labels and their check with the partner filter.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { Button } from '../../social/kit/Button';
import { Choice } from '../../social/kit/choices';
import { Field } from '../../social/kit/Field';
import { genders, languages } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { AGE_LABELS, type AgeTexts, validPartnerAges } from '../partnerFilter/ages';
import { DiscoveryIcon } from './DiscoveryIcon';
import { type DiscoveryFilters, type FilterForm, filtersOf, formOf } from './listFilters';

interface DiscoveryFilterDialogProps {
  readonly filters: DiscoveryFilters;
  readonly close: () => void;
  /**
   * Gets the whole set of filters, not just the changes. The dialog does not call `close`
   * afterwards, so the owner decides what happens to it.
   */
  readonly onApply: (filters: DiscoveryFilters) => void;
}

export function DiscoveryFilterDialog({ filters, close, onApply }: DiscoveryFilterDialogProps) {
  const { text } = useText();
  // `top` offsets the keyboard avoidance. `bottom` pads the footer with at least 16: an inset of 0
  // gives 16, one of 34 gives 34.
  const { top, bottom } = useSafeAreaInsets();
  // Read from the filters on the first render only; a later change of the prop does not overwrite
  // what has been entered.
  const [form, setForm] = useState(() => formOf(filters));
  // Each field passes only its own members and the rest of the form stays. Since the form also
  // holds `lower` and `upper`, the age inputs can use the same function.
  const edit = (change: Partial<FilterForm>) => setForm((before) => ({ ...before, ...change }));
  // The empty value stands for no choice and leads the options of both gender and language.
  const any = { value: '', label: text('不限', 'ບໍ່ຈຳກັດ') };

  // Resetting refills the form from an empty set of filters but applies nothing; that still takes
  // the apply button. The button is disabled while the ages are invalid, for instance 30 to 25,
  // yet two empty ages do not block it.
  return (
    <FeedbackModal
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={close}
    >
      <ScreenContainer muted testID="discovery-filter-dialog">
        {/* It measures itself from its parent, which begins below the status bar. */}
        <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top} style={styles.fill}>
          <View style={styles.header}>
            <Text variant="h2" bold role="heading" style={styles.fill}>
              {text('筛选', 'ຕົວກອງ')}
            </Text>
            <DiscoveryIcon label={text('关闭', 'ປິດ')} icon={X} onPress={close} />
          </View>
          <AppScrollView contentContainerStyle={styles.body}>
            <Text colorVariant="secondary">{text('找到更适合彼此的人', 'ຊອກຫາຄົນທີ່ເໝາະກັນ')}</Text>
            <AgeRange ages={form} onChange={edit} />
            <Choice
              label={text('性别', 'ເພດ')}
              value={form.gender}
              options={[any, ...genders(text)]}
              onChange={(gender) => edit({ gender })}
            />
            <Field
              label={text('地区', 'ເຂດ')}
              value={form.region}
              onChangeText={(region) => edit({ region })}
            />
            <Choice
              label={text('使用语言', 'ພາສາທີ່ໃຊ້')}
              value={form.language}
              options={[any, ...languages(text)]}
              onChange={(language) => edit({ language })}
            />
          </AppScrollView>
          <View style={[styles.footer, { paddingBottom: Math.max(16, bottom) }]}>
            <View style={styles.reset}>
              <Button
                variant="secondary"
                size="large"
                title={text('重置', 'ຕັ້ງຄ່າໃໝ່')}
                onPress={() => setForm(formOf({}))}
              />
            </View>
            <View style={styles.apply}>
              <Button
                size="large"
                title={text('查看结果', 'ເບິ່ງຜົນ')}
                disabled={!validPartnerAges(form.lower, form.upper)}
                onPress={() => onApply(filtersOf(form))}
              />
            </View>
          </View>
        </KeyboardAvoidingView>
      </ScreenContainer>
    </FeedbackModal>
  );
}

interface AgeRangeProps {
  readonly ages: AgeTexts;
  /**
   * Takes one bound at a time, such as `{ lower: '25' }`, so typing in one input leaves the other
   * alone.
   */
  readonly onChange: (change: Partial<AgeTexts>) => void;
}

/**
 * Passes on the text as typed, without correcting it. A '1' on the way to '18' must be allowed to
 * stand, and the number pad does not keep out pasted letters, so validity is judged outside, at
 * the apply button.
 */
function AgeRange({ ages, onChange }: AgeRangeProps) {
  const { text, pick, isLao } = useText();
  const { colors } = useTheme();
  const fontScale = useFontScale();
  // The sizes are scaled here and the input's own font scaling is off, or the text would grow
  // twice. At a scale of 1.5 the font is 25.5, with lines of 42 for Lao and 36 otherwise.
  const letters = { fontSize: 17 * fontScale, lineHeight: (isLao ? 28 : 24) * fontScale };
  // Called as a plain function and not used as a component: a component defined in here would be a
  // new type on each render, and its input would be mounted anew and lose focus while typing.
  const input = (bound: keyof AgeTexts, placeholder: string) => (
    <TextInput
      accessibilityLabel={pick(AGE_LABELS[bound])}
      keyboardType="number-pad"
      allowFontScaling={false}
      placeholder={placeholder}
      placeholderTextColor={colors.outline}
      value={ages[bound]}
      onChangeText={(value) => onChange({ [bound]: value })}
      style={[
        styles.age,
        letters,
        bound === 'upper' && styles.toRight,
        { color: colors.onSurface },
      ]}
    />
  );
  // The placeholders name the widest range, but an input left empty sets no bound. The dash is
  // only decoration, so screen readers skip it.
  return (
    <View style={styles.field}>
      <Text medium>{text('年龄范围', 'ຊ່ວງອາຍຸ')}</Text>
      <View style={[styles.ages, { backgroundColor: colors.surfaceContainer }]}>
        {input('lower', '18')}
        <Text aria-hidden colorVariant="secondary" center>
          —
        </Text>
        {input('upper', '100')}
      </View>
    </View>
  );
}

/**
 * The footer's buttons share the spare width one to six: of 70 spare points, reset gets 10 and
 * apply 60. When they do not fit side by side, they wrap. `minWidth: 0` lets the two age inputs
 * shrink below their natural width and keep equal halves.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 20,
    paddingRight: 8,
    paddingVertical: 4,
  },
  body: { paddingHorizontal: 20, paddingBottom: 24, gap: 20 },
  field: { gap: 8 },
  ages: { flexDirection: 'row', alignItems: 'center', gap: 12, borderRadius: 14 },
  age: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    borderRadius: 14,
    paddingHorizontal: 16,
    fontFamily: FONT_FAMILIES.num,
    fontWeight: '700',
  },
  toRight: { textAlign: 'right' },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    paddingHorizontal: 20,
    paddingTop: 12,
  },
  reset: { flexGrow: 1 },
  apply: { flexGrow: 6 },
});

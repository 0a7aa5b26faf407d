// The parts of the form that say who comes: the format, the host's friend and the wished applicants.
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { OLDEST, YOUNGEST } from '../../social/dates/dateSettings';
import { AppPressable, AppRangeSlider } from '../../ui';
import { DateText } from '../page/DateText';
import { years } from '../page/pageRules';
import { Glyph, Row } from '../page/surfaces';
import { createCopy as copy } from './createCopy';
import {
  ageWithin,
  type DraftEditing,
  FORMATS,
  GENDERS,
  WISHED_GENDERS,
  WISHED_PAIRS,
  worded,
} from './draftChoices';
import { Caption, ChoiceControl, FormSection, useFormTones } from './formPieces';

function Label({ children }: { readonly children: string }) {
  return (
    <DateText size={13} weight={500} tone="secondaryText">
      {children}
    </DateText>
  );
}

export function FormatSection({ draft, onChange }: DraftEditing) {
  const { pick } = useText();
  return (
    <FormSection title={pick(copy.format)}>
      <ChoiceControl
        options={FORMATS.map(({ value, label, symbol }) => ({
          value,
          label: pick(label),
          icon: (color: string) => <Glyph name={symbol} size={16} color={color} />,
        }))}
        value={draft.format}
        onChange={(format) => onChange({ format })}
      />
      <Caption>{pick(draft.format === '1v1' ? copy.singleNote : copy.doubleNote)}</Caption>
    </FormSection>
  );
}

export function GuestSection({ draft, onChange }: DraftEditing) {
  const texts = useText();
  const { pick, isLao } = texts;
  const { action } = useFormTones();
  return (
    <FormSection testID="dates-inline-guest" title={pick(copy.guest)}>
      <Caption>{pick(copy.guestNote)}</Caption>
      <View style={styles.labelled}>
        <Label>{pick(copy.guestGender)}</Label>
        <ChoiceControl
          testID="dates-guest-gender"
          options={worded(GENDERS, texts)}
          value={draft.guestGender}
          onChange={(guestGender) => onChange({ guestGender })}
        />
      </View>
      <View>
        <Row wrap spread>
          <Label>{pick(copy.guestAge)}</Label>
          {draft.guestAgeText ? (
            <DateText size={13} weight={700}>
              {years(draft.guestAgeText, isLao)}
            </DateText>
          ) : (
            <DateText size={13} tone="tertiaryText">
              {pick(copy.slide)}
            </DateText>
          )}
        </Row>
        <AppRangeSlider
          testID="dates-guest-age"
          label={pick(copy.guestAge)}
          minimum={YOUNGEST}
          maximum={OLDEST}
          value={ageWithin(draft.guestAgeText)}
          onChange={(age: number) => onChange({ guestAgeText: String(age) })}
          accentColor={action}
        />
        <Row spread>
          <Caption>{years(YOUNGEST, isLao)}</Caption>
          <Caption>{years(OLDEST, isLao)}</Caption>
        </Row>
      </View>
    </FormSection>
  );
}

export function WishedSection({
  draft,
  onChange,
  editAges,
}: DraftEditing & { editAges: () => void }) {
  const texts = useText();
  const { pick, isLao } = texts;
  const words = copy.wished[draft.format];
  const range = years(`${draft.minAgeText}–${draft.maxAgeText}`, isLao);
  return (
    <FormSection title={pick(words.title)} aside={pick(words.aside)}>
      <View style={styles.labelled}>
        <Label>{pick(words.gender)}</Label>
        {draft.format === '1v1' ? (
          <ChoiceControl
            testID="dates-applicant-gender"
            options={worded(WISHED_GENDERS, texts)}
            value={draft.requiredGender}
            onChange={(requiredGender) => onChange({ requiredGender })}
          />
        ) : (
          <ChoiceControl
            testID="dates-pair-gender"
            options={worded(WISHED_PAIRS, texts)}
            value={draft.requiredPairGender}
            onChange={(requiredPairGender) => onChange({ requiredPairGender })}
          />
        )}
      </View>
      <AppPressable
        role="button"
        aria-label={pick(copy.editAges)}
        accessibilityHint={range}
        onPress={editAges}
        style={styles.ages}
      >
        <Row wrap spread gap={4} style={styles.fill}>
          <Label>{pick(words.ages)}</Label>
          <DateText weight={700}>{range}</DateText>
        </Row>
        <Glyph name="chevron_right" tone="tertiaryText" />
      </AppPressable>
    </FormSection>
  );
}

const styles = StyleSheet.create({
  labelled: { gap: 8 },
  fill: { flex: 1 },
  ages: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginBottom: -8,
    borderRadius: 8,
  },
});

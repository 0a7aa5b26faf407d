import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { exampleLaoTimeRange } from '../../social/dates/dateDraft';
import { dateTitleLabel } from '../../social/dates/dateLabels';
import { BareTextInput } from '../../ui/fields/BareTextInput';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { DateText } from '../page/DateText';
import { Glyph, Row, WarmCard } from '../page/surfaces';
import { createCopy as copy } from './createCopy';
import { DatePreferenceSheet, type PreferenceKind } from './DatePreferenceSheet';
import { ACTIVITIES, BILLS, type DraftEditing, hasPoint } from './draftChoices';
import { Caption, DateFormRow, FormSection, Toggle, useFormTones } from './formPieces';
import { FormatSection, GuestSection, WishedSection } from './peopleSections';
import { type Composer, QuotaStrip } from './QuotaStrip';
import { DateTimeRangePicker } from './time/DateTimeRangePicker';

interface DatesCreateFormProps extends DraftEditing, Composer {
  readonly onChoosePlace: () => void;
  /** A draft that cannot be published takes its time as free text. */
  readonly publishing: boolean;
}

/** Shows its owner's draft and reports every edit; it checks nothing. */
export function DatesCreateForm(props: DatesCreateFormProps) {
  const { draft, onChange, onChoosePlace, publishing, ...composer } = props;
  const editing = { draft, onChange };
  const { pick } = useText();
  const tones = useFormTones();
  const [sheet, setSheet] = useState<PreferenceKind | null>(null);
  const bill = BILLS.find(({ value }) => value === draft.bill);
  return (
    <WarmCard testID="dates-flat-create-form" radius={22} style={styles.form}>
      <QuotaStrip {...composer} />
      <ActivitySection {...editing} />
      {publishing ? (
        <DateTimeRangePicker
          flat
          value={draft.timeText}
          onChange={(timeText) => onChange({ timeText })}
        />
      ) : (
        <TypedTime {...editing} />
      )}
      <DateFormRow
        label={pick(copy.place)}
        value={draft.venue || pick(copy.noPlace)}
        hint={pick(hasPoint(draft) ? copy.pointHint : copy.noPointHint)}
        icon={<Glyph name="location_on" color={tones.mapIcon} />}
        iconSurface={tones.mapSurface}
        accessibilityLabel={pick(
          draft.venueLatitude === undefined ? copy.choosePoint : copy.changePoint,
        )}
        onPress={() => onChoosePlace()}
      />
      <DateFormRow
        label={pick(copy.fee)}
        value={bill ? pick(bill.label) : draft.bill}
        hint={pick(copy.feeHint)}
        icon={<Glyph name="payments" color={tones.moneyIcon} />}
        iconSurface={tones.moneySurface}
        accessibilityLabel={pick(copy.chooseFee)}
        onPress={() => setSheet('fee')}
      />
      <FormatSection {...editing} />
      {draft.format === '2v2' && <GuestSection {...editing} />}
      <WishedSection {...editing} editAges={() => setSheet('age')} />
      <SheetPresence visible={sheet !== null}>
        {sheet && <DatePreferenceSheet {...editing} kind={sheet} onClose={() => setSheet(null)} />}
      </SheetPresence>
    </WarmCard>
  );
}

function ActivitySection({ draft, onChange }: DraftEditing) {
  const { pick, isLao } = useText();
  const tones = useFormTones();
  return (
    <FormSection title={pick(copy.activity)} aside={pick(copy.activityHint)}>
      <Row wrap>
        {ACTIVITIES.map(({ value, symbol, tone }) => {
          const selected = value === draft.activity;
          return (
            <Toggle
              key={value}
              selected={selected}
              onPress={() => onChange({ activity: value })}
              style={[styles.chip, { backgroundColor: selected ? tones.action : tones.chip }]}
            >
              <Glyph
                name={symbol}
                size={16}
                variant={selected && symbol === 'restaurant' ? 'rounded500Filled' : undefined}
                color={selected ? tones.onAction : tones[tone]}
              />
              <DateText size={13} weight={500} color={selected ? tones.onAction : tones.ink}>
                {dateTitleLabel(value, isLao)}
              </DateText>
            </Toggle>
          );
        })}
      </Row>
    </FormSection>
  );
}

function TypedTime({ draft, onChange }: DraftEditing) {
  const label = useText().pick(copy.typedTime);
  const { ink, divider } = useFormTones();
  const { placeholder } = useTheme().colors.semantic;
  return (
    <View style={[styles.typed, { borderBottomColor: divider }]}>
      <Caption>{label}</Caption>
      <BareTextInput
        aria-label={label}
        value={draft.timeText}
        onChangeText={(timeText) => onChange({ timeText })}
        placeholder={exampleLaoTimeRange()}
        placeholderTextColor={placeholder}
        fontSize={16}
        lineHeight={24}
        style={[styles.input, { color: ink }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { padding: 0, overflow: 'hidden' },
  chip: { paddingHorizontal: 12 },
  typed: { paddingHorizontal: 16, paddingTop: 12, borderBottomWidth: 1 },
  input: { minHeight: 48 },
});

/*
 * Lays out the filter controls in sections and turns each change into a patch of the editor's
 * draft. Values flow down from editor.draft, and changes go back through editor.patch, or
 * editor.setSort for the order, so nothing is kept here. The helpers of dateFilterDraft translate
 * between what a control shows and what the draft holds, where an absent filter means "any". The
 * place is the exception: its button only opens the search, which patches the draft itself.
 */
import { StyleSheet } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { AGES } from '../../discovery/partnerFilter/ages';
import { FilterAgeSlider as DateAgeSlider } from '../../discovery/partnerFilter/FilterAgeSlider';
import { PartnerDistanceSlider } from '../../discovery/partnerFilter/PartnerDistanceSlider';
import { DISTANCES } from '../../discovery/partnerFilter/trackGestures';
import { Field } from '../../social/kit/Field';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DateText } from '../page/DateText';
import { DateFilterOptions, useFilterTones } from './DateFilterOptions';
import { DateFilterSection, FilterBlock, FilterNote } from './DateFilterSection';
import { agePatch, distancePatch, toggled, unlessAny, whenPatch } from './dateFilterDraft';
import { FILTER_COPY as COPY, FILTER_OPTIONS as OPTIONS } from './filterCopy';
import { LocationControls } from './LocationControls';
import type { DateFilterEditor } from './useDateFilters';

interface SectionsProps {
  readonly editor: DateFilterEditor;
  readonly onPlaces: () => void;
}

/**
 * Expects an editor whose draft is replaced on change, as each control is drawn from the draft
 * alone and would otherwise spring back to its old value.
 */
export function FilterSections({ editor, onPlaces }: SectionsProps) {
  const { pick } = useText();
  // While locked is set, all the controls here are disabled, the place button and location
  // controls included.
  const { locked, patch } = editor;
  // The list filters may be absent. They are passed on as an empty array because
  // DateFilterOptions, given no values, would turn into a single choice.
  const { filters, sort } = editor.draft;
  // Without a distance the slider stands at its maximum, and distancePatch turns that maximum back
  // into an absent filter, so "any" survives the round trip. The ages work alike with both ends of
  // their scale. The age label tests age_min alone, since agePatch sets or clears the two
  // together.
  const { format, max_distance_km: kilometres, age_min, age_max } = filters;
  // Replaces each label pair with the text for the current language and leaves the value alone.
  // The type parameter keeps the values as literals, so onChange receives 'range' or '2v2' and not
  // just a string.
  const worded = <Value extends string>(options: readonly (readonly [Value, TextPair])[]) =>
    options.map(([value, label]) => [value, pick(label)] as const);

  // The two day fields exist only for 'range', and their text enters the draft as typed;
  // editor.valid decides whether it may be saved. The format rules the last choices: '2v2' dims
  // and disables gender, '1v1' does so for the pair, and with no format both stay open. Dimming is
  // only the look, so the same condition is repeated in disabled.
  return (
    <>
      <DateFilterSection first title={pick(COPY.when)}>
        <DateFilterOptions
          options={worded(OPTIONS.when)}
          value={filters.when}
          disabled={locked}
          onChange={(when) => patch(whenPatch(when))}
        />
        {filters.when === 'range' && (
          <>
            {(['date_from', 'date_to'] as const).map((name) => (
              <Field
                key={name}
                label={pick(COPY[name])}
                value={filters[name] ?? ''}
                editable={!locked}
                autoCorrect={false}
                onChangeText={(day) => patch({ [name]: day })}
              />
            ))}
            <FilterNote text={pick(COPY.rangeNote)} />
          </>
        )}
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.format)}>
        <DateFilterOptions
          kind="segment"
          options={worded(OPTIONS.format)}
          value={format}
          disabled={locked}
          onChange={(chosen) => patch({ format: unlessAny(chosen) })}
        />
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.activities)} note={pick(COPY.several)}>
        <DateFilterOptions
          kind="tiles"
          options={worded(OPTIONS.activities)}
          values={filters.activities ?? []}
          disabled={locked}
          onChange={(activity) => patch({ activities: toggled(filters.activities, activity) })}
        />
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.place)}>
        <LocationControls purpose="dates" presentation="dateCard" disabled={locked} />
        <PlaceButton editor={editor} onPlaces={onPlaces} />
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.distance)}>
        <FilterBlock
          label={pick(COPY.distanceLine)}
          value={kilometres === undefined ? pick(COPY.any) : `${kilometres} ${pick(COPY.within)}`}
        >
          <PartnerDistanceSlider
            tone="dates"
            value={kilometres ?? DISTANCES.maximum}
            disabled={locked}
            onChange={(chosen) => patch(distancePatch(chosen))}
          />
          <FilterNote text={pick(COPY.distanceNote)} />
        </FilterBlock>
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.bills)} note={pick(COPY.several)}>
        <DateFilterOptions
          options={worded(OPTIONS.bills)}
          values={filters.bills ?? []}
          disabled={locked}
          onChange={(bill) => patch({ bills: toggled(filters.bills, bill) })}
        />
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.others)}>
        <FilterBlock label={pick(COPY.gender)} dimmed={format === '2v2'}>
          <DateFilterOptions
            kind="segment"
            options={worded(OPTIONS.gender)}
            value={filters.gender}
            disabled={locked || format === '2v2'}
            onChange={(gender) => patch({ gender: unlessAny(gender) })}
          />
        </FilterBlock>
        <FilterBlock label={pick(COPY.pair)} dimmed={format === '1v1'}>
          <DateFilterOptions
            kind="segment"
            options={worded(OPTIONS.pair)}
            value={filters.pair_gender}
            disabled={locked || format === '1v1'}
            onChange={(pair) => patch({ pair_gender: unlessAny(pair) })}
          />
        </FilterBlock>
        <FilterBlock
          label={pick(COPY.age)}
          value={
            age_min === undefined ? pick(COPY.any) : `${age_min}–${age_max} ${pick(COPY.years)}`
          }
        >
          <DateAgeSlider
            tone="dates"
            min={age_min ?? AGES.minimum}
            max={age_max ?? AGES.maximum}
            disabled={locked}
            onChange={(min, max) => patch(agePatch(min, max))}
          />
          <FilterNote text={pick(COPY.ageNote)} />
        </FilterBlock>
      </DateFilterSection>
      <DateFilterSection title={pick(COPY.sort)}>
        <DateFilterOptions
          kind="segment"
          options={worded(OPTIONS.sort)}
          value={sort}
          disabled={locked}
          onChange={editor.setSort}
        />
      </DateFilterSection>
    </>
  );
}

/**
 * Stands in for a place name the editor does not have. With a place_id the name is still being
 * read or could not be; without one, a region gets general words and neither means anywhere.
 */
function placeWords({ draft: { filters }, placeFailed }: DateFilterEditor): TextPair {
  if (filters.place_id) return placeFailed ? COPY.placeFailed : COPY.placeReading;
  return filters.region ? COPY.regionChosen : COPY.anywhere;
}

/**
 * Shows the chosen place and opens the search; the draft is not touched here.
 */
function PlaceButton({ editor, onPlaces }: SectionsProps) {
  const { pick } = useText();
  const tones = useFilterTones();
  // The look depends on the ids in the draft, not on the loaded place, so the button is marked as
  // chosen even while the name is missing.
  const { place_id, region } = editor.draft.filters;
  const look =
    place_id || region
      ? { backgroundColor: tones.selected, borderColor: tones.accent }
      : { borderColor: tones.line };
  return (
    <AppPressable
      testID="date-place-open"
      role="button"
      aria-label={pick(COPY.choosePlace)}
      disabled={editor.locked}
      onPress={onPlaces}
      style={[styles.place, look]}
    >
      <DateText>{editor.place?.name ?? pick(placeWords(editor))}</DateText>
      <DateText size={13} weight={500} color={tones.selectedInk}>
        {pick(COPY.choosePlaceLink)}
      </DateText>
    </AppPressable>
  );
}

/**
 * Wrapping lets the link drop below a long place name instead of squeezing it.
 */
const styles = StyleSheet.create({
  place: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    borderWidth: 1,
    borderRadius: 12,
    padding: 13,
  },
});

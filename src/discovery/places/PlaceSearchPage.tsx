/*
 * A page on which a place is searched for by text, or a region picked level by level. The typed
 * text goes to `usePlaceSearch`, whose results feed both the map and the list below it. Choosing a
 * place or "anywhere" reports the change and closes the page; choosing a region reports it and
 * leaves the page open, so that the region can be narrowed further. The filters belong to the
 * caller, and the page keeps only the typed text and whether the region picker is unfolded.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Check from 'lucide-react-native/icons/check';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PartnerRegion } from '../../social/api/discoveryRecords';
import type { DatePlace } from '../../social/dates/datePlace';
import { Button } from '../../social/kit/Button';
import { Text } from '../../social/kit/Text';
import { useTypedText } from '../../ui/fields/useTypedText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DateFilterMap } from './DateFilterMap';
import { PartnerRegionPicker } from './PartnerRegionPicker';
import { type PlaceSearch, usePlaceSearch } from './usePlaceSearch';

/** A filter has a place or a region, never both: each change names the two. */
type PlaceChoice = {
  /**
   * Required even when undefined: a patch spread over older filters then clears this member, where
   * a missing one would leave the old value standing.
   */
  readonly place_id: string | undefined;
  readonly region: PartnerRegion | undefined;
};

export interface PlacesPageProps {
  readonly filters: Partial<PlaceChoice>;
  /** The place that `filters` names, once it is known. */
  readonly selected: DatePlace | null | undefined;
  readonly close: () => void;
  /**
   * `place` comes along only when a place was chosen, so the caller has its name and position as
   * well as its id. It is missing for a region and for "anywhere".
   */
  readonly onChange: (patch: PlaceChoice, place?: DatePlace) => void;
}

/**
 * Only `map` may be left out; the map then uses a label of its own.
 */
export type PlaceWords = Readonly<
  Record<'field' | 'placeholder' | 'anywhere' | 'failed' | 'nothing' | 'region', TextPair>
> & { readonly map?: TextPair };

interface PlaceSearchPageProps extends PlacesPageProps {
  /** Begins the test ids. */
  readonly name: string;
  readonly search: PlaceSearch;
  readonly words: PlaceWords;
  /** Checks what is chosen, and lists the chosen place while nothing is typed. */
  readonly marksChoice?: boolean;
}

/** The page of a filter sheet on which a place is searched for, or a region picked. */
export function PlaceSearchPage({
  name,
  search,
  words,
  marksChoice = false,
  filters,
  selected,
  close,
  onChange,
}: PlaceSearchPageProps) {
  const { text, pick } = useText();
  const colors = useTheme().colors.semantic.dateFilter;
  const [query, setQuery] = useState('');
  // Unfolded from the start if a region is already set, so the choice in force can be seen. This
  // is read on the first render only: later changes of the filter do not fold it.
  const [regionsOpen, setRegionsOpen] = useState(filters.region !== undefined);
  const { hasQuery, searching, failed, results, retry } = usePlaceSearch(query, search);
  // With nothing typed, a page that marks its choice lists the selected place, so that it can be
  // seen with its check. As soon as there is a query the results take over, even if they are
  // empty.
  const listed = !hasQuery && marksChoice && selected ? [selected] : results;
  // Undefined and false differ for a row: false is a choice not taken, undefined says that the
  // page marks none.
  const mark = (chosen: boolean) => (marksChoice ? chosen : undefined);

  // Without a place both members become undefined, which is "anywhere". The "anywhere" row passes
  // this function on directly, which works because `PlaceRow` calls `onPress` without arguments; a
  // press event would otherwise be taken for a place.
  function choose(place?: DatePlace): void {
    onChange({ place_id: place?.id, region: undefined }, place);
    close();
  }

  // The text for no results needs a query, a finished search and no failure, so it does not appear
  // on a page where nothing has been typed yet. The provider's name stands below the list whenever
  // that has a row, the selected place included.
  return (
    <View testID={`${name}-place-page`} aria-modal style={styles.flexible}>
      <View style={styles.header}>
        <AppPressable
          role="button"
          aria-label={text('返回筛选', 'ກັບຫາຕົວກອງ')}
          onPress={() => close()}
          style={styles.back}
        >
          <ArrowLeft size={22} strokeWidth={1.8} color={colors.ink} />
        </AppPressable>
        <SearchField
          testID={`${name}-place-search`}
          words={words}
          value={query}
          onChange={setQuery}
        />
      </View>
      <DateFilterMap
        places={results}
        selected={selected}
        onSelect={choose}
        accessibilityLabel={words.map && pick(words.map)}
      />
      <AppScrollView testID={`${name}-place-results`} contentContainerStyle={styles.results}>
        <PlaceRow
          title={pick(words.anywhere)}
          chosen={mark(!filters.place_id && !filters.region)}
          onPress={choose}
        />
        {searching && (
          <Text role="progressbar" colorVariant="secondary" style={styles.status}>
            {text('正在搜索…', 'ກຳລັງຄົ້ນຫາ…')}
          </Text>
        )}
        {failed && (
          <View style={styles.status}>
            <Text role="alert" colorVariant="error">
              {pick(words.failed)}
            </Text>
            <Button variant="secondary" title={text('重试搜索', 'ລອງຄົ້ນຫາໃໝ່')} onPress={retry} />
          </View>
        )}
        {hasQuery && !searching && !failed && results.length === 0 && (
          <Text colorVariant="secondary" style={styles.status}>
            {pick(words.nothing)}
          </Text>
        )}
        {listed.map((place) => (
          <PlaceRow
            key={place.id}
            title={place.name}
            address={place.address}
            chosen={mark(place.id === filters.place_id)}
            onPress={() => choose(place)}
          />
        ))}
        {listed.length > 0 && (
          <Text
            variant="caption"
            colorVariant="secondary"
            numberOfLines={1}
            style={styles.provider}
          >
            Google Maps
          </Text>
        )}
        <AppPressable
          role="button"
          aria-expanded={regionsOpen}
          onPress={() => setRegionsOpen(!regionsOpen)}
          style={styles.row}
        >
          <Text medium style={styles.flexible}>
            {text('按国家／省／市选择', 'ເລືອກປະເທດ / ແຂວງ / ເມືອງ')}
          </Text>
          <View style={regionsOpen && styles.turned}>
            <ChevronRight size={20} color={colors.secondary} />
          </View>
        </AppPressable>
        {regionsOpen && (
          <PartnerRegionPicker
            tone="dates"
            label={pick(words.region)}
            value={filters.region}
            onChange={(region) => onChange({ region, place_id: undefined })}
          />
        )}
      </AppScrollView>
    </View>
  );
}

interface SearchFieldProps {
  readonly testID: string;
  readonly words: PlaceWords;
  readonly value: string;
  readonly onChange: (value: string) => void;
}

/**
 * The text stays with the page, which searches by it; this field only shows it and reports each
 * change. Input ends at 120 characters.
 */
function SearchField({ testID, words, value, onChange }: SearchFieldProps) {
  const { pick } = useText();
  const colors = useTheme().colors.semantic.dateFilter;
  const placeholder = pick(words.placeholder);
  // An empty field shows its placeholder, so that is the text the style has to suit. When the hook
  // has already scaled the size, the input's own font scaling is turned off, so that the two do
  // not add up.
  const typed = useTypedText({
    shown: value || placeholder,
    inputStyle: { fontSize: 15, lineHeight: 22 },
  });
  return (
    <View style={styles.field}>
      <TextInput
        testID={testID}
        accessibilityLabel={pick(words.field)}
        placeholder={placeholder}
        placeholderTextColor={colors.secondary}
        maxLength={120}
        returnKeyType="search"
        autoCorrect={false}
        allowFontScaling={!typed.scaled}
        value={value}
        onChangeText={onChange}
        style={[styles.input, typed.style, { color: colors.ink, backgroundColor: colors.fill }]}
      />
      <View style={styles.glass}>
        <Search size={18} color={colors.secondary} />
      </View>
    </View>
  );
}

interface PlaceRowProps {
  readonly title: string;
  /**
   * Undefined marks a row that is not a place, such as "anywhere", and keeps the arrow off it. An
   * empty address still counts as a place but gets no second line.
   */
  readonly address?: string;
  /** Undefined on a page that marks no choice: a place then has an arrow. */
  readonly chosen: boolean | undefined;
  /**
   * Called without the press event, which `choose` in the page relies on.
   */
  readonly onPress: () => void;
}

function PlaceRow({ title, address, chosen, onPress }: PlaceRowProps) {
  const colors = useTheme().colors.semantic.dateFilter;
  // True gives a check and the selected ink, false gives neither, and undefined gives a place an
  // arrow. A place therefore has a check or an arrow, not both.
  return (
    <AppPressable
      role="button"
      aria-label={address === undefined ? title : `${title} · ${address}`}
      aria-selected={chosen}
      onPress={() => onPress()}
      style={[styles.row, { borderBottomWidth: 1, borderBottomColor: colors.divider }]}
    >
      <View style={styles.flexible}>
        <Text medium style={{ color: chosen ? colors.selectedInk : colors.ink }}>
          {title}
        </Text>
        {address ? (
          <Text variant="caption" colorVariant="secondary">
            {address}
          </Text>
        ) : null}
      </View>
      {chosen && <Check size={20} strokeWidth={2.25} color={colors.accent} />}
      {chosen === undefined && address !== undefined && (
        <ChevronRight size={20} color={colors.secondary} />
      )}
    </AppPressable>
  );
}

/**
 * The magnifier starts at 14 and is 18 wide, so it ends at 32, inside the input's left padding of
 * 40, and typed text does not run under it. It lets touches through to the input.
 */
const styles = StyleSheet.create({
  flexible: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    paddingLeft: 6,
    paddingRight: 20,
    gap: 2,
  },
  back: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  field: { flex: 1, justifyContent: 'center' },
  input: { minHeight: 44, borderRadius: 22, paddingLeft: 40, paddingRight: 14, paddingVertical: 8 },
  glass: { position: 'absolute', left: 14, pointerEvents: 'none' },
  results: { paddingHorizontal: 20, paddingBottom: 24 },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  status: { paddingVertical: 14, gap: 10 },
  provider: { alignSelf: 'flex-end', marginTop: 8 },
  turned: { transform: [{ rotate: '90deg' }] },
});

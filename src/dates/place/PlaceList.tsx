import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import type { MapStatus } from '../../discovery/places/useMapStatus';
import { AppPressable, DelayedActivityIndicator } from '../../ui';
import { MapStatusLine } from './MapStatusLine';
import type { PickerViewProps } from './PlaceSearchBar';
import { placeCopy as copy } from './placeCopy';
import { GlyphDisc, PlaceCaption, PlaceTitle, placeGlyph } from './placePieces';
import { distanceLabel } from './placeRules';

/** What the open sheet holds: the search's outcome or the chosen point, and the confirm button. */
export const PlaceList = memo(function PlaceList({
  mapStatus,
  ...view
}: PickerViewProps & { mapStatus: MapStatus }) {
  const { state, picker } = view;
  const { pick } = useText();
  const { candidate, searching, results } = state;
  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <View style={styles.lines}>
          <MapStatusLine status={mapStatus} />
        </View>
        {!searching && results.length > 0 ? <Results {...view} /> : <Notice {...view} />}
      </ScrollView>
      {candidate && !searching && (
        <View style={styles.footer}>
          <AppPressable
            role="button"
            aria-label={pick(copy.usePoint)}
            stateColor={COLORS.surface}
            onPress={picker.confirmCandidate}
            style={styles.confirm}
          >
            <PlaceTitle
              center
              numberOfLines={2}
              maxFontSizeMultiplier={1.4}
              style={styles.confirmLabel}
            >
              {pick(copy.choose(candidate.name))}
            </PlaceTitle>
          </AppPressable>
        </View>
      )}
    </>
  );
});

function Notice({ state }: PickerViewProps) {
  const { pick } = useText();
  const { searching, searchedText, candidate } = state;
  if (searching) {
    return (
      <View style={styles.notice}>
        <DelayedActivityIndicator color={COLORS.blue} />
        <PlaceCaption center m3Role="bodyMedium">
          {pick(copy.searchingNearby)}
        </PlaceCaption>
      </View>
    );
  }
  return (
    <View aria-live="polite" style={styles.notice}>
      <GlyphDisc>{placeGlyph(undefined, COLORS.teal, 22)}</GlyphDisc>
      <PlaceTitle center m3Role="titleMedium">
        {searchedText ? pick(copy.nothingFound) : candidate?.name}
      </PlaceTitle>
      {searchedText !== '' && <PlaceCaption center>{pick(copy.tryAnother)}</PlaceCaption>}
    </View>
  );
}

function Results({ state, picker }: PickerViewProps) {
  const { pick } = useText();
  const { results, candidate, searchedText, distanceOrigin } = state;
  return (
    <>
      <View style={[styles.lines, styles.heading]}>
        <PlaceTitle role="heading" numberOfLines={1}>
          {searchedText}
        </PlaceTitle>
        <PlaceCaption aria-live="polite">{pick(copy.found(results.length))}</PlaceCaption>
      </View>
      {results.map((place) => {
        const selected = place.id === candidate?.id;
        const facts = [place.type, place.address, distanceLabel(distanceOrigin, place)];
        return (
          <AppPressable
            key={place.id}
            role="button"
            aria-label={place.name}
            aria-selected={selected}
            aria-pressed={selected}
            onPress={() => picker.focusPlace(place)}
            style={[styles.row, selected && styles.selected]}
          >
            <GlyphDisc>{placeGlyph(place.type, COLORS.teal, 19)}</GlyphDisc>
            <View style={styles.fill}>
              <PlaceTitle numberOfLines={1}>{place.name}</PlaceTitle>
              <PlaceCaption numberOfLines={1}>{facts.filter(Boolean).join(' · ')}</PlaceCaption>
            </View>
          </AppPressable>
        );
      })}
    </>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 8, paddingBottom: 8 },
  lines: { paddingHorizontal: 8 },
  heading: { paddingBottom: 6 },
  notice: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 8 },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 14,
    paddingHorizontal: 8,
    paddingVertical: 6,
  },
  selected: { backgroundColor: COLORS.tealSurface },
  fill: { flex: 1 },
  footer: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: COLORS.border,
  },
  confirm: {
    minHeight: 48,
    justifyContent: 'center',
    borderRadius: 24,
    paddingHorizontal: 16,
    paddingVertical: 4,
    backgroundColor: COLORS.teal,
  },
  confirmLabel: { color: COLORS.surface },
});

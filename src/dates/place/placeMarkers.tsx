import { StyleSheet, View } from 'react-native';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import type { MapMarker } from '../../platform/map/mapTypes';
import type { PickerState } from './placePicker';
import { PlaceTitle, placeGlyph } from './placePieces';
import type { PlaceSearchResult } from './placesSearch';

/** One for every result, and one for a candidate that is none of them. */
export function placeMarkers(
  { results, candidate }: PickerState,
  focus: (place: PlaceSearchResult) => void,
): MapMarker[] {
  const apart = candidate && !results.some(({ id }) => id === candidate.id) ? [candidate] : [];
  return [...results, ...apart].map((place) => {
    const selected = place.id === candidate?.id;
    const listed = place !== apart[0];
    const side = selected ? 38 : 34;
    return {
      id: place.id,
      coordinate: place,
      title: place.name,
      description: place.address,
      selected,
      zIndex: selected ? 2 : 1,
      onPress: listed ? () => focus(place) : undefined,
      view: (
        <View style={styles.marker}>
          <View
            style={[styles.bubble, { maxWidth: listed ? 170 : 180 }, selected && styles.chosen]}
          >
            <PlaceTitle m3Role="labelMedium" numberOfLines={1} maxFontSizeMultiplier={1.3}>
              {place.name}
            </PlaceTitle>
          </View>
          <View style={[styles.badge, { width: side, height: side }]}>
            {placeGlyph(place.type)}
          </View>
        </View>
      ),
    };
  });
}

const styles = StyleSheet.create({
  marker: { alignItems: 'center', gap: 3 },
  bubble: {
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: COLORS.border,
    backgroundColor: COLORS.surface,
  },
  chosen: { borderColor: COLORS.red },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: 2,
    borderColor: COLORS.surface,
    backgroundColor: COLORS.teal,
  },
});

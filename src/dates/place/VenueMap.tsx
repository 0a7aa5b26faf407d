import MapPin from 'lucide-react-native/icons/map-pin';
import Navigation from 'lucide-react-native/icons/navigation';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DEFAULT_CENTRE } from '../../discovery/places/placeGeometry';
import { useMapStatus } from '../../discovery/places/useMapStatus';
import { MapView } from '../../platform/map/MapView';
import type { Coordinates } from '../../platform/map/mapTypes';
import { AppPressable } from '../../ui';
import { ExternalNavigationChooser } from './ExternalNavigationChooser';
import { MapStatusLine } from './MapStatusLine';
import { placeCopy as copy } from './placeCopy';
import { PlaceCaption, PlaceTitle } from './placePieces';
import { coordinatesText, publicDateRegion } from './placeRules';

interface VenueMapProps {
  readonly point: Coordinates | null;
  readonly placeName?: string | undefined;
  readonly fullScreen: boolean;
  readonly height: number;
  readonly showNavigation: boolean;
}

/** Where a date takes place. Without a map the coordinates and the way there remain. */
export function VenueMap({ point, placeName, fullScreen, height, showNavigation }: VenueMapProps) {
  const { pick } = useText();
  const { emphasis } = useTheme().colors.context.dating;
  const { width } = useWindowDimensions();
  const [status, onReady] = useMapStatus();
  const [aspect, setAspect] = useState(Math.max(1, width - 40) / height);
  const [choosing, setChoosing] = useState(false);
  const hasMap = status !== 'notConfigured';

  return (
    <View style={fullScreen ? styles.fill : !hasMap && { minHeight: height }}>
      {hasMap && (
        <MapView
          testID="dates-place-map"
          interactive={false}
          region={publicDateRegion([point ?? DEFAULT_CENTRE], aspect)}
          markers={
            point
              ? [{ id: 'venue', coordinate: point, title: placeName, testID: 'dates-public-point' }]
              : []
          }
          onReady={onReady}
          onLayout={({ nativeEvent: { layout } }) => {
            if (layout.width > 0 && layout.height > 0) setAspect(layout.width / layout.height);
          }}
          style={[styles.map, fullScreen ? styles.fill : { height, borderRadius: 16 }]}
        />
      )}
      <View style={[styles.details, fullScreen && styles.inset]}>
        <MapStatusLine status={status} />
        {point && status === 'ready' && (
          <View style={styles.line}>
            <MapPin size={14} color={COLORS.teal} />
            <PlaceCaption selectable style={styles.fill}>
              {pick(copy.coordinates(coordinatesText(point)))}
            </PlaceCaption>
          </View>
        )}
        {point && (status === 'failed' || !hasMap) && (
          <View style={styles.line}>
            <MapPin size={22} color={emphasis} />
            <View style={styles.fill}>
              <PlaceTitle>{placeName || pick(copy.meetingPoint)}</PlaceTitle>
              <PlaceCaption selectable>{coordinatesText(point)}</PlaceCaption>
            </View>
          </View>
        )}
        {point && showNavigation && (
          <AppPressable
            role="button"
            onPress={() => setChoosing(true)}
            style={[styles.navigate, hasMap && styles.filled]}
          >
            {hasMap && <Navigation size={18} color={COLORS.surface} />}
            <PlaceTitle style={{ color: hasMap ? COLORS.surface : COLORS.teal }}>
              {pick(copy.navigate)}
            </PlaceTitle>
          </AppPressable>
        )}
      </View>
      {point && (
        <ExternalNavigationChooser
          {...point}
          visible={choosing}
          placeName={placeName}
          onClose={() => setChoosing(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  map: { overflow: 'hidden', backgroundColor: COLORS.optionSurface },
  details: { gap: 10, paddingTop: 10 },
  inset: { paddingHorizontal: 16, paddingBottom: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  navigate: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
    paddingHorizontal: 16,
  },
  filled: { backgroundColor: COLORS.teal },
});

import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import { useMemo, useRef } from 'react';
import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import { useMapStatus } from '../../discovery/places/useMapStatus';
import { dismissKeyboard } from '../../platform/keyboard';
import { MapView } from '../../platform/map/MapView';
import type { Coordinates, MapHandle } from '../../platform/map/mapTypes';
import { locationFacade } from '../../social/location/locationFacade';
import { DelayedActivityIndicator } from '../../ui';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { MapStatusLine } from './MapStatusLine';
import { PlaceSearchBar, RoundButton } from './PlaceSearchBar';
import { PlaceSheet } from './PlaceSheet';
import { placeCopy as copy, pickerFailures } from './placeCopy';
import { placeMarkers } from './placeMarkers';
import { createPlacePicker, type PickerOwner, showsSheet } from './placePicker';
import { FLOATING } from './placePieces';
import { usePlaceSheet } from './usePlaceSheet';

interface EditablePlaceMapProps extends PickerOwner {
  /** Where the picker starts; later changes are its own picks coming back. */
  readonly point: Coordinates | null;
  readonly placeName?: string | undefined;
  readonly size: ViewStyle;
}

export function EditablePlaceMap({ point, placeName, size, ...owner }: EditablePlaceMapProps) {
  const { pick } = useText();
  const [status, onReady] = useMapStatus();
  const sheet = usePlaceSheet();
  const map = useRef<MapHandle>(null);
  const latest = useLatest({ ...owner, pick });
  const [state, picker] = useController(
    () =>
      createPlacePicker(
        {
          owner: () => latest.current,
          map: () => map.current,
          location: locationFacade,
          hideKeyboard: dismissKeyboard,
          nextFrame: (step) => requestAnimationFrame(step),
          halveSheet: () => sheet.snapTo('half'),
        },
        point,
        placeName,
      ),
    [],
  );
  // A change of the sheet's stop is none of the map's business.
  const mapView = useMemo(
    () => (
      <MapView
        ref={map}
        testID="dates-place-map"
        initialRegion={picker.initialRegion}
        markers={placeMarkers(state, picker.focusPlace)}
        onReady={onReady}
        onRegionChangeComplete={picker.mapMoved}
        onPress={status === 'ready' ? picker.chooseMapPoint : undefined}
        style={styles.map}
      />
    ),
    [state, picker, status, onReady],
  );
  const statusLine = <MapStatusLine status={status} />;
  if (status === 'notConfigured') return <View style={[size, styles.absent]}>{statusLine}</View>;

  const view = { state, picker };
  // The button rides on the sheet as far as its middle stop; higher up it would meet the search bar.
  const ride = Math.max(sheet.heights.peek, sheet.heights.half);
  const lift = showsSheet(state)
    ? sheet.height.interpolate({
        inputRange: [0, ride],
        outputRange: [0, -ride],
        extrapolate: 'clamp',
      })
    : -sheet.bottomInset;
  return (
    <View style={[size, styles.frame]}>
      <InlineFeedback
        message={state.failure && pick(pickerFailures[state.failure])}
        style={styles.failure}
      />
      <View style={styles.fill}>
        {mapView}
        <PlaceSearchBar {...view} />
        {status !== 'ready' && <View style={styles.status}>{statusLine}</View>}
        <Animated.View style={[styles.locate, { transform: [{ translateY: lift }] }]}>
          <RoundButton
            aria-label={pick(copy.myLocation)}
            disabled={state.locating}
            onPress={() => void picker.goToMyLocation()}
          >
            {state.locating ? (
              <DelayedActivityIndicator color={COLORS.blue} />
            ) : (
              <LocateFixed size={22} color={COLORS.blue} />
            )}
          </RoundButton>
        </Animated.View>
      </View>
      <PlaceSheet {...view} sheet={sheet} mapStatus={status} />
    </View>
  );
}

const styles = StyleSheet.create({
  absent: { alignItems: 'center', justifyContent: 'center', padding: 24 },
  frame: { overflow: 'hidden' },
  fill: { flex: 1 },
  failure: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: COLORS.surface },
  map: { ...StyleSheet.absoluteFill, backgroundColor: COLORS.optionSurface },
  status: { ...FLOATING, marginHorizontal: 12, borderRadius: 12, padding: 12 },
  locate: { position: 'absolute', right: 16, bottom: 16 },
});

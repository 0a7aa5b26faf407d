/*
 * Draws a small map with a pin for each found place and a tinted area over the bounds of one of
 * them. That one place, the focus, decides both the visible region and the area. A press on a
 * result's pin goes out through `onSelect`, and the choice comes back as `selected`, which colours
 * the pin. The map's status decides whether the map, a notice or both are drawn.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { MapView } from '../../platform/map/MapView';
import type { DatePlace } from '../../social/dates/datePlace';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { boundsRectangles, regionOf } from './placeGeometry';
import { useMapStatus } from './useMapStatus';

interface DateFilterMapProps {
  readonly places: readonly DatePlace[];
  readonly selected: DatePlace | null | undefined;
  readonly onSelect: (place: DatePlace) => void;
  readonly accessibilityLabel?: string | undefined;
}

/** The results as pins, and the bounds of the first one or else of the chosen place. */
export function DateFilterMap({
  places,
  selected,
  onSelect,
  accessibilityLabel,
}: DateFilterMapProps) {
  const t = useSocialText();
  const colors = useTheme().colors.semantic.dateFilter;
  const [status, onReady] = useMapStatus();

  // With results A and B and C selected, the focus is A, though C still gets a pin. Without
  // results it is C, and with neither it is undefined.
  const focus = places[0] ?? selected ?? undefined;
  // Kept for as long as the focus is the same object, so a render for another reason hands the map
  // the same region object.
  const region = useMemo(() => regionOf(focus), [focus]);
  const markerOf = ({ id, name, latitude, longitude }: DatePlace) => ({
    id,
    title: name,
    coordinate: { latitude, longitude },
    color: id === selected?.id ? colors.accent : colors.pin,
  });
  // The selected place is added only if the results lack it, so that it does not get two markers
  // with one id. The added pin has no press handler, as it is chosen already.
  const markers = [
    ...places.map((place) => ({ ...markerOf(place), onPress: () => onSelect(place) })),
    ...(selected && !places.some(({ id }) => id === selected.id) ? [markerOf(selected)] : []),
  ];
  // One place can give several rectangles, hence the index in the id.
  const areas = boundsRectangles(focus).map((corners, index) => ({
    id: `bounds-${index}`,
    corners,
    strokeColor: colors.accent,
    strokeWidth: 1.5,
    fillColor: colors.selectionFill,
  }));

  // After a failure the map stays mounted and the notice, drawn later in the map's colour, covers
  // it. When not configured, the map is not mounted at all.
  return (
    <View testID="date-place-map" style={[styles.frame, { backgroundColor: colors.map }]}>
      {status !== 'notConfigured' && (
        <MapView
          region={region}
          markers={markers}
          areas={areas}
          onReady={onReady}
          accessibilityLabel={accessibilityLabel ?? t('会面地点地图', 'ແຜນທີ່ຈຸດນັດ')}
          style={StyleSheet.absoluteFill}
        />
      )}
      {(status === 'notConfigured' || status === 'failed') && (
        <View style={[styles.notice, { backgroundColor: colors.map }]}>
          <Text center colorVariant="secondary">
            {t('地图暂时无法显示，可继续搜索地点。', 'ຍັງສະແດງແຜນທີ່ບໍ່ໄດ້ ຍັງຄົ້ນຫາຈຸດນັດໄດ້.')}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { height: 150, overflow: 'hidden' },
  notice: { ...StyleSheet.absoluteFill, justifyContent: 'center', padding: 16 },
});

import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { MapView } from '../../platform/map/MapView';
import { googleMapsConfigured } from '../../platform/map/mapConfig';
import type { DatePlace } from '../../social/dates/datePlace';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { boundsRectangles, regionAround } from './placeGeometry';

const PATIENCE_MS = 12_000;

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
  const [ready, setReady] = useState(false);
  const [timedOut, setTimedOut] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setTimedOut(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);

  const focus = places[0] ?? selected ?? undefined;
  const region = useMemo(() => regionAround(focus), [focus]);
  const markerOf = ({ id, name, latitude, longitude }: DatePlace) => ({
    id,
    title: name,
    coordinate: { latitude, longitude },
    color: id === selected?.id ? colors.accent : colors.pin,
  });
  const markers = [
    ...places.map((place) => ({ ...markerOf(place), onPress: () => onSelect(place) })),
    ...(selected && !places.some(({ id }) => id === selected.id) ? [markerOf(selected)] : []),
  ];
  const areas = boundsRectangles(focus).map((corners, index) => ({
    id: `bounds-${index}`,
    corners,
    strokeColor: colors.accent,
    strokeWidth: 1.5,
    fillColor: colors.selectionFill,
  }));
  const isConfigured = googleMapsConfigured.android;

  return (
    <View testID="date-place-map" style={[styles.frame, { backgroundColor: colors.map }]}>
      {isConfigured && (
        <MapView
          region={region}
          markers={markers}
          areas={areas}
          onReady={() => setReady(true)}
          accessibilityLabel={accessibilityLabel ?? t('会面地点地图', 'ແຜນທີ່ຈຸດນັດ')}
          style={StyleSheet.absoluteFill}
        />
      )}
      {(!isConfigured || (timedOut && !ready)) && (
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

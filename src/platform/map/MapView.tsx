import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type NativeMap from 'react-native-maps';
import { googleMapsConfigured } from './mapConfig';
import type { MapViewProps } from './mapTypes';

// Loaded with the first map, so that what merely imports this file stays light.
const library = () => require('react-native-maps') as typeof import('react-native-maps');

function ProviderMap(props: MapViewProps) {
  const { default: Native, Marker, Polygon, PROVIDER_GOOGLE } = library();
  const { interactive = true, markers = [], areas = [], onPress } = props;
  const map = useRef<NativeMap>(null);
  useImperativeHandle(
    props.ref,
    () => ({
      animateToRegion: (region, durationMs) => map.current?.animateToRegion(region, durationMs),
      fitToCoordinates(points, options) {
        // The provider throws for bounds around nothing.
        if (points.length > 0) map.current?.fitToCoordinates([...points], options);
      },
    }),
    [],
  );

  return (
    <Native
      ref={map}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      {...(props.region ? { region: props.region } : { initialRegion: props.initialRegion })}
      accessibilityLabel={props.accessibilityLabel}
      scrollEnabled={interactive}
      zoomEnabled={interactive}
      rotateEnabled={interactive}
      pitchEnabled={interactive}
      showsUserLocation={false}
      showsMyLocationButton={false}
      toolbarEnabled={false}
      moveOnMarkerPress={false}
      onMapLoaded={() => props.onReady?.()}
      onRegionChangeComplete={(region) => props.onRegionChangeComplete?.(region)}
      onPress={({ nativeEvent }) => {
        if (nativeEvent.action !== 'marker-press') onPress?.(nativeEvent.coordinate);
      }}
      onPoiClick={({ nativeEvent }) => onPress?.(nativeEvent.coordinate, nativeEvent.name)}
    >
      {areas.map(({ id, corners, strokeColor, fillColor, strokeWidth = 1 }) => (
        <Polygon key={id} coordinates={[...corners]} {...{ strokeColor, fillColor, strokeWidth }} />
      ))}
      {markers.map(({ id, coordinate, title, description, color, view, ...marker }) => (
        <Marker
          // A pin keeps the colour that it was made with.
          key={`${id}:${color}`}
          coordinate={{ latitude: coordinate.latitude, longitude: coordinate.longitude }}
          {...(title && { title })}
          {...(description && { description })}
          {...(color && { pinColor: color })}
          zIndex={marker.zIndex ?? 0}
          testID={marker.testID}
          accessibilityLabel={marker.accessibilityLabel ?? title}
          aria-selected={marker.selected}
          onPress={(event) => {
            event.stopPropagation();
            marker.onPress?.();
          }}
        >
          {view}
        </Marker>
      ))}
    </Native>
  );
}

/** In a build without the provider's key it stays empty and never gets ready. */
export const MapView = (props: MapViewProps) => (
  <View style={props.style} testID={props.testID} onLayout={props.onLayout}>
    {googleMapsConfigured.android && <ProviderMap {...props} />}
  </View>
);

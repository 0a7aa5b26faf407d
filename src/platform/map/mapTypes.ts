import type { ReactElement, Ref } from 'react';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
import type { Coordinates } from '../locationTypes';

export type { Coordinates };

/** A centre and how many degrees are to be seen at least. */
export interface MapRegion extends Coordinates {
  readonly latitudeDelta: number;
  readonly longitudeDelta: number;
}

export interface MapMarker {
  readonly id: string;
  readonly coordinate: Coordinates;
  readonly title?: string | undefined;
  readonly description?: string | undefined;
  /** Of the standard pin. */
  readonly color?: string | undefined;
  /** Drawn instead of the pin, with the middle of its lower edge on the point. */
  readonly view?: ReactElement | undefined;
  readonly zIndex?: number | undefined;
  readonly accessibilityLabel?: string | undefined;
  readonly selected?: boolean | undefined;
  readonly testID?: string | undefined;
  /** A press on a marker never reaches the map. */
  readonly onPress?: (() => void) | undefined;
}

export interface MapArea {
  readonly id: string;
  readonly corners: readonly Coordinates[];
  readonly strokeColor: string;
  readonly fillColor: string;
  readonly strokeWidth?: number | undefined;
}

export interface EdgePadding {
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
  readonly left: number;
}

export interface MapHandle {
  animateToRegion(region: MapRegion, durationMs: number): void;
  fitToCoordinates(
    points: readonly Coordinates[],
    options: { edgePadding: EdgePadding; animated: boolean },
  ): void;
}

/** The map starts at `initialRegion` and is free then, or follows every change of `region`. */
type MapPlacement =
  | { initialRegion: MapRegion; region?: undefined }
  | { region: MapRegion; initialRegion?: undefined };

export type MapViewProps = MapPlacement & {
  ref?: Ref<MapHandle> | undefined;
  /** Whether a person may scroll, zoom, turn and tilt it. Default true. */
  interactive?: boolean | undefined;
  markers?: readonly MapMarker[] | undefined;
  areas?: readonly MapArea[] | undefined;
  /** The map has loaded. Where its provider can't be reached, this never comes. */
  onReady?: (() => void) | undefined;
  /** After every movement, by a person or by the handle. */
  onRegionChangeComplete?: ((region: MapRegion) => void) | undefined;
  /** With a name when one of the map's own places was hit. */
  onPress?: ((coordinate: Coordinates, placeName?: string) => void) | undefined;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  accessibilityLabel?: string | undefined;
};

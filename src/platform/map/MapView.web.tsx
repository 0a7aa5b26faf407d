// A map without tiles or network, drawn in code at true coordinates.
import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { trialSwitch } from '../trialSwitches';
import { DrawnGround } from './DrawnGround';
import { MarkerMark, PlaceMark } from './DrawnMarks';
import { followMapGestures } from './mapGestures';
import type { MapViewProps } from './mapTypes';
import {
  between,
  type Camera,
  cameraAround,
  cameraFor,
  moved,
  regionOf,
  type Size,
  toCoordinates,
  toScreen,
} from './mercator';
import { SIGHTS, TOWNS } from './sampleGeography';

const FIT_MS = 350;
/** Closer than this the map names sights, further out towns. */
const SIGHTS_SCALE = 2 ** 21;

function DrawnMap(props: MapViewProps & { size: Size }) {
  const { size, region, interactive = true, markers = [], areas = [], onPress } = props;
  const [camera, setCamera] = useState(() => cameraFor(props.region ?? props.initialRegion, size));
  const latest = useRef(props);
  useLayoutEffect(() => {
    latest.current = props;
  });

  const [control] = useState(() => {
    let current = camera;
    let frame = 0;
    const stop = () => cancelAnimationFrame(frame);
    const show = (next: Camera) => {
      stop();
      current = next;
      setCamera(next);
    };
    const rest = () =>
      latest.current.onRegionChangeComplete?.(regionOf(current, latest.current.size));
    function fly(to: Camera, durationMs: number): void {
      const from = current;
      const start = performance.now();
      const step = () => {
        const share = durationMs > 0 ? (performance.now() - start) / durationMs : 1;
        show(share < 1 ? between(from, to, share * (2 - share)) : to);
        if (share < 1) frame = requestAnimationFrame(step);
        else rest();
      };
      step();
    }
    return { camera: () => current, show, rest, fly, stop };
  });

  useImperativeHandle(
    props.ref,
    () => ({
      animateToRegion: (to, durationMs) =>
        control.fly(cameraFor(to, latest.current.size), durationMs),
      fitToCoordinates(points, { edgePadding, animated }) {
        if (points.length === 0) return;
        control.fly(cameraAround(points, latest.current.size, edgePadding), animated ? FIT_MS : 0);
      },
    }),
    [control],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: an equal region is no change
  useLayoutEffect(() => {
    if (region) control.show(cameraFor(region, size));
  }, [region?.latitude, region?.longitude, region?.latitudeDelta, region?.longitudeDelta, size]);

  const surface = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!surface.current) return;
    const unfollow = followMapGestures(surface.current, {
      isInteractive: () => latest.current.interactive ?? true,
      move: (from, to, factor) =>
        control.show(moved(control.camera(), latest.current.size, from, to, factor)),
      rest: control.rest,
      tap: (point) =>
        latest.current.onPress?.(toCoordinates(control.camera(), latest.current.size, point)),
    });
    latest.current.onReady?.();
    return () => {
      unfollow();
      control.stop();
    };
  }, [control]);

  const places = (camera.scale > SIGHTS_SCALE ? SIGHTS : TOWNS)
    .map((place) => ({ ...place, at: toScreen(camera, size, place) }))
    .filter(({ at }) => at.x > -100 && at.x < size.width && at.y > 0 && at.y < size.height);

  return (
    <div ref={surface} style={{ ...SURFACE, ...(interactive && DRAGGABLE) }}>
      <div style={GROUND}>
        <DrawnGround camera={camera} size={size} areas={areas} />
      </div>
      {places.map(({ name, at, latitude, longitude }) => (
        <PlaceMark
          key={name}
          at={at}
          name={name}
          onPress={onPress && (() => onPress({ latitude, longitude }, name))}
        />
      ))}
      {markers.map((marker) => (
        <MarkerMark
          key={marker.id}
          at={toScreen(camera, size, marker.coordinate)}
          marker={marker}
        />
      ))}
    </div>
  );
}

export function MapView(props: MapViewProps) {
  const [size, setSize] = useState<Size | null>(null);
  const [loads] = useState(() => trialSwitch('map') === 'ready');
  return (
    <View
      style={props.style}
      testID={props.testID}
      role="group"
      aria-label={props.accessibilityLabel}
      onLayout={(event) => {
        const { width, height } = event.nativeEvent.layout;
        // A covered screen measures nothing; its map keeps its place.
        if (width > 0 && height > 0) setSize({ width, height });
        props.onLayout?.(event);
      }}
    >
      {size && loads && <DrawnMap {...props} size={size} />}
    </View>
  );
}

const SURFACE = {
  position: 'absolute',
  inset: 0,
  overflow: 'clip',
  isolation: 'isolate',
  userSelect: 'none',
} as const;
const DRAGGABLE = { touchAction: 'none', cursor: 'grab' } as const;
const GROUND = { pointerEvents: 'none' } as const;

// What stands on the browser's map: the map's own places, and the app's markers.
import type { CSSProperties } from 'react';
import { SYSTEM_FONT_FAMILY } from '../fontNames';
import type { MapMarker } from './mapTypes';
import type { Point } from './mercator';

/**
 * Strips the browser's button look and places the mark by `left` and `top`. With 'max-content' a
 * label near the map's right edge is not squeezed into several lines.
 */
const BARE: CSSProperties = {
  position: 'absolute',
  display: 'flex',
  alignItems: 'center',
  width: 'max-content',
  padding: 0,
  border: 0,
  background: 'none',
  cursor: 'pointer',
};

const DOT = 14;

/**
 * The dot's centre, not the button's, sits on the point: `left` goes back by half of `DOT`, 7
 * pixels, and the name runs on to the right. Without `onPress` the mark lets the pointer through
 * to whatever lies beneath.
 */
export function PlaceMark({
  at,
  name,
  onPress,
}: {
  at: Point;
  name: string;
  onPress?: (() => void) | undefined;
}) {
  return (
    <button
      type="button"
      disabled={!onPress}
      onClick={onPress}
      style={{
        ...BARE,
        left: at.x - DOT / 2,
        top: at.y,
        gap: 4,
        transform: 'translateY(-50%)',
        pointerEvents: onPress ? 'auto' : 'none',
        font: `500 12px ${SYSTEM_FONT_FAMILY}`,
        color: '#3F6B63',
        textShadow: '0 0 2px #fff, 0 0 2px #fff, 0 0 3px #fff',
      }}
    >
      <svg aria-hidden="true" width={DOT} height={DOT}>
        <circle cx={DOT / 2} cy={DOT / 2} r={5.5} fill="#4FA595" stroke="#fff" strokeWidth={2} />
      </svg>
      {name}
    </button>
  );
}

/**
 * The middle of the lower edge sits on the point, for a marker's own `view` as for the pin, whose
 * tip is drawn at 13 of 26 pixels across. Adding 1 to `zIndex` lifts a marker with the default of
 * 0 above the place marks, which set none.
 */
export function MarkerMark({ at, marker }: { at: Point; marker: MapMarker }) {
  const { title, description, color = '#EA4335', view, zIndex = 0, onPress } = marker;
  return (
    <button
      type="button"
      aria-label={marker.accessibilityLabel ?? title}
      aria-pressed={marker.selected}
      title={[title, description].filter(Boolean).join('\n')}
      data-testid={marker.testID}
      onClick={() => onPress?.()}
      style={{
        ...BARE,
        left: at.x,
        top: at.y,
        zIndex: zIndex + 1,
        transform: 'translate(-50%, -100%)',
      }}
    >
      {view ?? (
        <svg aria-hidden="true" width={26} height={36}>
          <path
            d="M13 35C10 26 1 21 1 13a12 12 0 0 1 24 0c0 8-9 13-12 22Z"
            fill={color}
            stroke="#fff"
            strokeWidth={1.5}
          />
          <circle cx={13} cy={13} r={4.5} fill="#fff" />
        </svg>
      )}
    </button>
  );
}

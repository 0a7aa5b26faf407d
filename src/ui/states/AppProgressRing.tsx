/*
 * Draws progress as two SVG circles of the same geometry: a full track and, over it, a dashed arc
 * sized from the value.
 */
import { Circle, Svg } from 'react-native-svg';
import { heldFraction, ringDash } from './progress';

interface AppProgressRingProps {
  /** From 0 to 1. */
  value?: number | undefined;
  color: string;
  track: string;
  size?: number | undefined;
}

/** A bare ring; whoever draws it tells the progress in words. */
export function AppProgressRing({ value, color, track, size = 56 }: AppProgressRingProps) {
  const fraction = heldFraction(value);
  const centre = size / 2;
  // Half the stroke lies outside the radius: at size 56 the radius is 24.5 and the outer edge
  // 27.5, just inside the box's 28.
  const radius = (size - 7) / 2;
  const ring = { cx: centre, cy: centre, r: radius, strokeWidth: 6, fill: 'none' };
  // The arc is left out at 0, where round caps could still show a dot, and is turned by -90
  // degrees to start at the top.
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
      <Circle {...ring} stroke={track} />
      {fraction > 0 && (
        <Circle
          {...ring}
          {...ringDash(radius, fraction)}
          stroke={color}
          strokeLinecap="round"
          transform={`rotate(-90 ${centre} ${centre})`}
        />
      )}
    </Svg>
  );
}

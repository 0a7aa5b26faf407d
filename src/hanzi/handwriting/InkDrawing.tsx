import { memo } from 'react';
import { Circle, Path, Svg } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { INK_SIZE, type InkStroke } from './ink';

export const INK_BOX = { width: '100%', height: '100%', viewBox: `0 0 ${INK_SIZE} ${INK_SIZE}` };

const MIDDLE = INK_SIZE / 2;
const GUIDES = `M${MIDDLE} 0V${INK_SIZE}M0 ${MIDDLE}H${INK_SIZE}`;

const short = (value: number) => Math.round(value * 10) / 10;

export const InkLine = memo(function InkLine({ points }: { readonly points: InkStroke }) {
  const color = useTheme().colors.onSurface;
  const [first, second] = points;
  if (!first) return null;
  if (!second) return <Circle cx={first.x} cy={first.y} r={2} fill={color} />;
  return (
    <Path
      d={`M${points.map(({ x, y }) => `${short(x)} ${short(y)}`).join('L')}`}
      stroke={color}
      strokeWidth={4}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  );
});

/** An ink over its centre lines, filling the container. */
export const InkDrawing = memo(function InkDrawing({
  strokes,
}: {
  readonly strokes: readonly InkStroke[];
}) {
  return (
    <Svg {...INK_BOX}>
      <Path
        d={GUIDES}
        stroke={useTheme().colors.outlineVariant}
        strokeDasharray="6 6"
        fill="none"
      />
      {strokes.map((points, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: strokes come and go at the end only.
        <InkLine key={index} points={points} />
      ))}
    </Svg>
  );
});

import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { gradientStop } from '../../ui/gradient/gradientColor';

type Kind = 'cover' | 'shade' | 'avatar';
type Stops = readonly (readonly [offset: number, color: string, opacity?: number])[];

interface Layer {
  readonly stops: Stops;
  /** Without it the gradient is linear. */
  readonly ellipse?: readonly [
    x: number,
    y: number,
    radiusX: number,
    radiusY: number,
    turn?: number,
  ];
}

const BOXES = { cover: [390, 240], shade: [390, 168], avatar: [100, 100] } as const;

const glow = (
  color: string,
  ellipse: NonNullable<Layer['ellipse']>,
  stops: Record<number, number>,
): Layer => ({
  ellipse,
  stops: Object.entries(stops)
    .map(([offset, opacity]) => [Number(offset), color, opacity] as const)
    .sort(([a], [b]) => a - b),
});

/** Bottom layer first. */
function useLayers(kind: Kind): readonly Layer[] {
  const { myProfileHome: home, mainTabs } = useTheme().colors.semantic;
  if (kind === 'avatar')
    return [
      {
        stops: [
          [0, home.avatarStart],
          [1, home.avatarEnd],
        ],
      },
    ];
  if (kind === 'shade') {
    return [
      {
        stops: [
          [0, mainTabs.ink, 0.45],
          [0.5, mainTabs.ink, 0.1],
          [1, mainTabs.ink, 0.3],
        ],
      },
    ];
  }
  return [
    {
      stops: [
        [0, home.coverStart],
        [0.46, home.coverMiddle],
        [1, home.coverEnd],
      ],
    },
    glow(home.coverBlue, [245, 230, 320, 205], { 0: 0.8, 0.55: 0.45, 1: 0 }),
    glow(home.coverLavender, [-12, 42, 215, 130], { 0: 0.9, 0.35: 0.65, 0.7: 0.18, 1: 0 }),
    glow(home.coverCyan, [365, 24, 260, 175], { 0: 0.95, 0.35: 0.7, 0.72: 0.18, 1: 0 }),
    glow(home.coverMist, [172, 55, 52, 180, 36], { 0: 0.55, 0.42: 0.28, 1: 0 }),
    {
      stops: [
        [0, home.coverTopShade],
        [0.24, home.transparentShade],
      ],
    },
  ];
}

function definition({ stops, ellipse }: Layer, id: string, isDiagonal: boolean) {
  const drawn = stops.map(([offset, color, opacity]) => (
    <Stop key={offset} offset={offset} {...gradientStop(color, opacity)} />
  ));
  if (!ellipse) {
    return (
      <LinearGradient key={id} id={id} x1="0" y1="0" x2={isDiagonal ? '1' : '0'} y2="1">
        {drawn}
      </LinearGradient>
    );
  }
  // A browser knows only round gradients, so a circle is stretched into the ellipse.
  const [x, y, radiusX, radiusY, turn = 0] = ellipse;
  return (
    <RadialGradient
      key={id}
      id={id}
      gradientUnits="userSpaceOnUse"
      cx={0}
      cy={0}
      r={radiusX}
      gradientTransform={`translate(${x} ${y}) rotate(${turn}) scale(1 ${radiusY / radiusX})`}
    >
      {drawn}
    </RadialGradient>
  );
}

/** A decoration that fills its parent. */
export const ProfileHomeGradient = memo(function ProfileHomeGradient({
  kind,
}: {
  readonly kind: Kind;
}) {
  const instance = useId().replace(/\W/g, '');
  const layers = useLayers(kind).map((layer, index) => ({
    layer,
    id: `home${instance}${kind}${index}`,
  }));
  const [width, height] = BOXES[kind];
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.untouchable]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`} preserveAspectRatio="none">
        {layers.map(({ layer, id }) => definition(layer, id, kind === 'avatar'))}
        {layers.map(({ id }) => (
          <Rect key={id} width={width} height={height} fill={`url(#${id})`} />
        ))}
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });

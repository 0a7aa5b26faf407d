import { GLOW_PROFILES, type StartupGlowProps } from './glowProfiles';

/** The same light as the browser's own gradient, which needs no element for each of its steps. */
export function StartupGlow({ id, profile, x, y, color, opacity }: StartupGlowProps) {
  const { radius, falloff } = GLOW_PROFILES[profile];
  const stops = falloff.map((strength) => `rgb(from ${color} r g b / ${strength * opacity})`);
  return (
    <foreignObject id={id} x={x - radius} y={y - radius} width={2 * radius} height={2 * radius}>
      <div style={{ height: '100%', background: `radial-gradient(closest-side, ${stops})` }} />
    </foreignObject>
  );
}

import { GLOW_PROFILES, type StartupGlowProps } from './glowProfiles';

/** The same light in the browser's own elements, which needs no component for each of its steps. */
export function StartupGlow({ id, profile, x, y, color, opacity }: StartupGlowProps) {
  const { radius, falloff } = GLOW_PROFILES[profile];
  return (
    <>
      <radialGradient id={id} gradientUnits="userSpaceOnUse" cx={x} cy={y} fx={x} fy={y} r={radius}>
        {falloff.map((strength, step) => (
          <stop
            // biome-ignore lint/suspicious/noArrayIndexKey: the steps of a curve never move.
            key={step}
            offset={step / (falloff.length - 1)}
            stopColor={color}
            stopOpacity={strength * opacity}
          />
        ))}
      </radialGradient>
      <circle cx={x} cy={y} r={radius} fill={`url(#${id})`} />
    </>
  );
}

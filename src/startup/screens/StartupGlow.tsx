import { Circle, RadialGradient, Stop } from 'react-native-svg';
import { GLOW_PROFILES, type StartupGlowProps } from './glowProfiles';

/** A soft round light inside a drawing. */
export function StartupGlow({ id, profile, x, y, color, opacity }: StartupGlowProps) {
  const { radius, falloff } = GLOW_PROFILES[profile];
  return (
    <>
      <RadialGradient id={id} gradientUnits="userSpaceOnUse" cx={x} cy={y} fx={x} fy={y} r={radius}>
        {falloff.map((strength, step) => (
          <Stop
            // biome-ignore lint/suspicious/noArrayIndexKey: the steps of a curve never move.
            key={step}
            offset={step / (falloff.length - 1)}
            stopColor={color}
            stopOpacity={strength * opacity}
          />
        ))}
      </RadialGradient>
      <Circle cx={x} cy={y} r={radius} fill={`url(#${id})`} />
    </>
  );
}

/** Opacities from the centre outwards, in equal steps of the radius: a soft bell, not a disc. */
interface GlowProfile {
  readonly radius: number;
  readonly falloff: readonly number[];
}

export const GLOW_PROFILES = {
  top: {
    radius: 336,
    falloff: [
      0.92044, 0.91347, 0.89222, 0.85587, 0.8037, 0.73587, 0.65406, 0.56185, 0.46446, 0.36805,
      0.27858, 0.20079, 0.13745, 0.08915, 0.05468, 0.03167, 0.01729, 0.00889, 0.0043, 0.00196, 0,
    ],
  },
  right: {
    radius: 352,
    falloff: [
      0.95606, 0.95082, 0.93445, 0.90531, 0.86131, 0.80088, 0.72395, 0.63272, 0.53182, 0.42781,
      0.32791, 0.23856, 0.16419, 0.10661, 0.06515, 0.03739, 0.02012, 0.01014, 0.00478, 0.0021, 0,
    ],
  },
  bottom: {
    radius: 320,
    falloff: [
      0.86467, 0.85621, 0.83086, 0.78886, 0.73099, 0.65911, 0.57633, 0.48706, 0.39651, 0.31001,
      0.23214, 0.16608, 0.11329, 0.07354, 0.04536, 0.02655, 0.01472, 0.00773, 0.00384, 0.0018, 0,
    ],
  },
  mark: {
    radius: 119,
    falloff: [
      0.98711, 0.98456, 0.97616, 0.95969, 0.93178, 0.8886, 0.82697, 0.74573, 0.64691, 0.53614,
      0.42185, 0.31338, 0.21875, 0.14291, 0.08708, 0.04935, 0.02596, 0.01265, 0.0057, 0.00237, 0,
    ],
  },
} satisfies Record<string, GlowProfile>;

type GlowName = keyof typeof GLOW_PROFILES;

export interface StartupGlowProps {
  /** Names the gradient; unique among all drawings on screen. */
  readonly id: string;
  readonly profile: GlowName;
  /** The centre, in units of the drawing around it. */
  readonly x: number;
  readonly y: number;
  readonly color: string;
  readonly opacity: number;
}

/**
 * Holds the colours of four hues and derives the other role sets from them: tints rename three
 * tones, statuses add a tone for inverse surfaces, and contexts point at a hue. A hex value
 * changed in `ACCENT_ROLES` therefore reaches the tints, the contexts and three of the statuses,
 * while the error colours are written out by themselves.
 */
export interface ColorRoleSet {
  /** The strong tone of the hue: filled controls, borders, icons. */
  readonly color: string;
  readonly onColor: string;
  /** The hue at full brand strength: highlights, marks, activity indicators. */
  readonly emphasis: string;
  readonly onEmphasis: string;
  readonly container: string;
  readonly containerStrong: string;
  /** Content on either container. */
  readonly onContainer: string;
  /** Coloured text and icons on light surfaces. */
  readonly text: string;
  readonly icon: string;
}

/** Red and the dating context carry one accent more. */
interface BrightRoleSet extends ColorRoleSet {
  readonly bright: string;
}

export interface StatusRoleSet extends ColorRoleSet {
  /** The hue on an inverse, dark surface. */
  readonly onInverse: string;
}

/**
 * Error has no emphasis pair and no strong container, so code that handles every status alike
 * can't read those three keys.
 */
type ErrorRoleSet = Omit<StatusRoleSet, 'emphasis' | 'onEmphasis' | 'containerStrong'>;

export interface AccentRoles {
  readonly blue: ColorRoleSet;
  readonly red: BrightRoleSet;
  readonly yellow: ColorRoleSet;
  readonly green: ColorRoleSet;
}

export interface ContextRoles {
  readonly dating: BrightRoleSet;
  readonly chat: ColorRoleSet;
  readonly translation: ColorRoleSet;
  readonly learning: ColorRoleSet;
}

export interface StatusRoles {
  readonly success: StatusRoleSet;
  readonly warning: StatusRoleSet;
  readonly info: StatusRoleSet;
  readonly error: ErrorRoleSet;
}

export const ACCENT_ROLES: AccentRoles = {
  blue: {
    color: '#005AC1',
    onColor: '#FFFFFF',
    emphasis: '#4285F4',
    onEmphasis: '#111827',
    container: '#EAF2FF',
    containerStrong: '#D9E8FF',
    onContainer: '#001A41',
    text: '#004494',
    icon: '#005AC1',
  },
  red: {
    color: '#B91E17',
    onColor: '#FFFFFF',
    emphasis: '#EA4335',
    bright: '#FF5544',
    onEmphasis: '#111827',
    container: '#FFF0F2',
    containerStrong: '#FFE0E5',
    onContainer: '#410001',
    text: '#930004',
    icon: '#B91E17',
  },
  yellow: {
    color: '#795900',
    onColor: '#FFFFFF',
    emphasis: '#FBBC04',
    onEmphasis: '#111827',
    container: '#FFF7E0',
    containerStrong: '#FFEAB3',
    onContainer: '#261A00',
    text: '#5C4300',
    icon: '#795900',
  },
  green: {
    color: '#006E2C',
    onColor: '#FFFFFF',
    emphasis: '#34A853',
    onEmphasis: '#111827',
    container: '#EAF8F1',
    containerStrong: '#D3F2E2',
    onContainer: '#002108',
    text: '#005320',
    icon: '#006E2C',
  },
};

const tint = (hue: ColorRoleSet) => ({
  soft: hue.container,
  strong: hue.containerStrong,
  onSurface: hue.onContainer,
});

export const TINTED_ROLES = {
  blue: tint(ACCENT_ROLES.blue),
  red: tint(ACCENT_ROLES.red),
  yellow: tint(ACCENT_ROLES.yellow),
  green: tint(ACCENT_ROLES.green),
};

/**
 * Each spread copies the hue before `onInverse` is added, so the accent objects stay as they are;
 * `warning` keeps the yellow emphasis `#FBBC04` beside its own `#FBBC05`.
 */
export const STATUS_ROLES: StatusRoles = {
  success: { ...ACCENT_ROLES.green, onInverse: '#6DDD81' },
  warning: { ...ACCENT_ROLES.yellow, onInverse: '#FBBC05' },
  info: { ...ACCENT_ROLES.blue, onInverse: '#ADC6FF' },
  error: {
    color: '#FE2C55',
    onColor: '#FFFFFF',
    container: '#FFDAD5',
    onContainer: '#410001',
    text: '#B3261E',
    icon: '#B3261E',
    onInverse: '#FFB4AA',
  },
};

/**
 * Dating is a copy of red whose emphasis becomes the bright `#FF5544` in place of `#EA4335`;
 * `bright` stays, so both keys hold the same value. The other three are the accent objects
 * themselves, so a write to one would show in both places.
 */
export const CONTEXT_ROLES: ContextRoles = {
  dating: { ...ACCENT_ROLES.red, emphasis: ACCENT_ROLES.red.bright },
  chat: ACCENT_ROLES.green,
  translation: ACCENT_ROLES.blue,
  learning: ACCENT_ROLES.yellow,
};

import { COLOR_ROLES } from './colorRoles';

const { m3, semantic, tinted } = COLOR_ROLES;
const course = semantic.stitchCourseDirectory;

/** The marks of the outside sign-in providers keep their owners' colours in every theme. */
export const EXTERNAL_BRAND_COLORS = {
  facebook: '#1877F2',
  googleBlue: '#4285F4',
  googleGreen: '#34A853',
  googleYellow: '#FBBC05',
  googleRed: '#EA4335',
} as const;

export const GOOGLE_MAP_VISUAL_COLORS = {
  blue: semantic.map.emphasis,
  red: semantic.map.icon,
  teal: semantic.map.icon,
  tealSurface: semantic.map.container,
  ink: m3.onSurface,
  secondary: m3.onSurfaceVariant,
  placeholder: semantic.placeholder,
  border: m3.outlineVariant,
  surface: m3.surface,
  disabledSurface: m3.surfaceContainerHigh,
  disabledInk: m3.onSurfaceVariant,
  optionSurface: m3.surfaceContainerLow,
  shadow: m3.shadow,
} as const;

/** Two parallel lists: a course card takes the same position of both. */
export const COURSE_MAP_VISUAL_COLORS = {
  cardBackgrounds: [
    course.iconYellowSurface,
    course.blueSoft,
    course.iconGreenSurface,
    course.iconRedSurface,
    m3.surfaceContainerLow,
  ],
  iconColors: [
    course.iconYellow,
    course.blue,
    course.iconGreen,
    course.iconRed,
    m3.onSurfaceVariant,
  ],
} as const;

export const DECOMPOSITION_VISUAL_COLORS = {
  pillBackgrounds: [tinted.yellow.soft, tinted.blue.soft, tinted.green.soft, tinted.red.soft],
} as const;

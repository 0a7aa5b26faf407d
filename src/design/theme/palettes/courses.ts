/**
 * Fixed colours of the course directory, where an icon colour has a paler surface that the course
 * cards pair with it.
 */
export const coursePalettes = {
  stitchCourseDirectory: {
    background: '#F6F8F8',
    surface: '#FFFFFF',
    ink: '#0F172A',
    secondary: '#53627A',
    divider: '#E2E8F0',
    blue: '#2563EB',
    blueSoft: '#EFF6FF',
    blueOutline: '#BFDBFE',
    iconYellow: '#D97706',
    iconYellowSurface: '#FFFBEB',
    iconGreen: '#059669',
    iconGreenSurface: '#ECFDF5',
    iconRed: '#E11D48',
    iconRedSurface: '#FFF1F2',
  },
};

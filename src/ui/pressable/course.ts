import { createContext, use } from 'react';
import type { ViewStyle } from 'react-native';

/** True inside a page in the course look. */
export const CourseAppearanceContext = createContext(false);

/** Answers each press with a sound while a learning game is on screen. */
export const CourseInteractionContext = createContext<(() => void) | null | undefined>(null);

export const useCourseAppearance = (): boolean => use(CourseAppearanceContext);

const PRESSED: ViewStyle = { transform: [{ translateY: 2 }] };
const RAISED: ViewStyle = { transform: [{ translateY: 0 }] };

/** Lets a control with a thick bottom edge sink into it. */
export const coursePressStyle = (pressed: boolean): ViewStyle => (pressed ? PRESSED : RAISED);

import type { ScreenLoader, Screens } from '../navigation/routes/screenLoader';
import { CourseCatalogScreen } from './directory/CourseCatalogScreen';
import { CourseStructureScreen } from './directory/CourseStructureScreen';
import { LessonContentScreen } from './lesson/LessonContentScreen';

const courseCatalog: ScreenLoader = () => CourseCatalogScreen;

export const coursesScreens: Screens<
  'CourseCatalog' | 'CourseMap' | 'CourseLessons' | 'Lesson' | 'CourseStructure' | 'LessonContent'
> = {
  CourseCatalog: courseCatalog,
  CourseMap: courseCatalog,
  CourseLessons: courseCatalog,
  Lesson: courseCatalog,
  CourseStructure: () => CourseStructureScreen,
  LessonContent: () => LessonContentScreen,
};

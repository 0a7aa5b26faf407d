import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

const courseCatalog = notBuilt('CourseCatalog');

export const coursesScreens: Screens<
  'CourseCatalog' | 'CourseMap' | 'CourseLessons' | 'Lesson' | 'CourseStructure' | 'LessonContent'
> = {
  CourseCatalog: courseCatalog,
  CourseMap: courseCatalog,
  CourseLessons: courseCatalog,
  Lesson: courseCatalog,
  CourseStructure: notBuilt('CourseStructure'),
  LessonContent: notBuilt('LessonContent'),
};

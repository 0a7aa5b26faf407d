import type { ScreenLoader, Screens } from '../navigation/routes/screenLoader';

const courseCatalog: ScreenLoader = () =>
  (require('./directory/CourseCatalogScreen') as typeof import('./directory/CourseCatalogScreen'))
    .CourseCatalogScreen;

export const coursesScreens: Screens<
  'CourseCatalog' | 'CourseMap' | 'CourseLessons' | 'Lesson' | 'CourseStructure' | 'LessonContent'
> = {
  CourseCatalog: courseCatalog,
  CourseMap: courseCatalog,
  CourseLessons: courseCatalog,
  Lesson: courseCatalog,
  CourseStructure: () =>
    (
      require('./directory/CourseStructureScreen') as typeof import('./directory/CourseStructureScreen')
    ).CourseStructureScreen,
  LessonContent: () =>
    (require('./lesson/LessonContentScreen') as typeof import('./lesson/LessonContentScreen'))
      .LessonContentScreen,
};

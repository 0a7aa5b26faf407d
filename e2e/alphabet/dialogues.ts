import type { Sandbox } from '../../sandbox/createSandbox';

/** A lesson of the staged dialogue course, its address in the app and the path of its read. */
export function dialogueLesson(sandbox: Sandbox, title: string) {
  const course = sandbox.world.content.courses.named('lao-scenes');
  const lesson = course.lessons.find((one) => one.title === title);
  if (!lesson) throw new Error(`No dialogue lesson is called ${title}.`);
  return {
    course,
    lesson,
    path: `/courses/dialogue/${course.id}/lessons/${lesson.id}`,
    read: `/api/v1/content/lessons/${lesson.id}/content`,
  };
}

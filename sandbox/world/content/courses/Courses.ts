import { Failure } from '../../../answers';
import type { Material } from '../materials';
import { type Course, type CourseDraft, courseOf, type Lesson, materialsOf } from './course';
import type { Exercise } from './exercises';

export interface PlacedLesson {
  course: Course;
  lesson: Lesson;
}

export class Courses {
  /** In the order of the catalog, the withdrawn ones too. */
  readonly all: Course[];

  /** In no catalog, but found by their ids. */
  private readonly unlisted: Course[];

  constructor(drafts: CourseDraft[], unlisted: CourseDraft[] = []) {
    this.unlisted = unlisted.map(courseOf);
    this.all = drafts.map(courseOf);
  }

  get published(): Course[] {
    return this.all.filter(({ withdrawn }) => !withdrawn);
  }

  private get reachable(): Course[] {
    return [...this.all, ...this.unlisted].filter(({ withdrawn }) => !withdrawn);
  }

  /** By its key or its id, withdrawn or not: for samples and switches. */
  named(name: string): Course {
    const course = [...this.all, ...this.unlisted].find(
      ({ key, id }) => name === key || name === id,
    );
    if (!course) throw new Failure('NOT_FOUND', 'No such course.');
    return course;
  }

  /** A course as a request names it. */
  course(id: string): Course {
    const course = this.reachable.find((one) => one.id === id);
    if (!course) throw new Failure('NOT_FOUND', 'No such course.');
    return course;
  }

  /** A lesson as a request names it, with or without its course. */
  lesson(id: string, courseId?: string): PlacedLesson {
    for (const course of courseId ? [this.course(courseId)] : this.reachable) {
      const lesson = course.lessons.find((one) => one.id === id);
      if (lesson) return { course, lesson };
    }
    throw new Failure('NOT_FOUND', 'No such lesson.');
  }

  exercise(id: string): Exercise {
    const items = this.published
      .flatMap(({ lessons }) => lessons)
      .flatMap(({ sections }) => sections)
      .flatMap((section) => section.items);
    for (const item of items) {
      if (item.type === 'exercise' && item.exercise.id === id) return item.exercise;
    }
    throw new Failure('NOT_FOUND', 'No such exercise.');
  }

  teaching(material: Material): PlacedLesson[] {
    return this.published.flatMap((course) =>
      course.lessons
        .filter((lesson) => materialsOf(lesson).includes(material))
        .map((lesson) => ({ course, lesson })),
    );
  }

  /** Publishes a lesson anew, if wanted without one of its sections or items. */
  revise(lessonId: string, without?: string): void {
    const { lesson } = this.lesson(lessonId);
    const stays = ({ instanceId }: { instanceId: string }) => instanceId !== without;
    lesson.revision += 1;
    lesson.sections = lesson.sections
      .filter(stays)
      .map((section) => ({ ...section, items: section.items.filter(stays) }));
  }
}

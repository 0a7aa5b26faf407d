import type { CourseSummary } from '../content/courseRecords';
import { matchesSearch, resumeTarget, sortCourses } from './expressionCourses';

const course = (
  id: string,
  sortOrder = 0,
  scenarioCategory = 'basic_expression',
): CourseSummary => ({
  id,
  title: '在饭馆',
  subtitle: 'Menu ອາຫານ',
  presentationKind: 'standard',
  sortOrder,
  scenarioCategory,
});

test('basic expressions come first, then by order, then by id', () => {
  const sorted = sortCourses([
    course('a', 0, 'travel'),
    course('c', 2),
    course('b', 2),
    course('d', 1),
  ]);
  expect(sorted.map(({ id }) => id).join('')).toBe('dbca');
});

test.each([
  ['  ', true],
  [' MENU ', true],
  ['饭馆 m', true],
  ['火车', false],
])('the search "%s" finds the course: %s', (search, found) => {
  expect(matchesSearch(course('a'), search)).toBe(found);
});

test.each([
  [{}, { courseId: 'a', lessonId: 'lesson' }],
  [{ status: 'completed' }, null],
  [{ unavailable: true }, null],
  [{ courseId: 'pinyin' }, null],
])('a recent course with %j resumes at %j', (change, target) => {
  const recentPosition = { lessonId: 'lesson', sectionId: 's', itemId: null };
  const recent = { courseId: 'a', status: 'in_progress', recentPosition, ...change };
  expect(resumeTarget(recent, [course('a')])).toEqual(target);
});

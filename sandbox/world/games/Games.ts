/*
 * Keeps one learner for each account and builds the courses, stages, units and library entries
 * that the account may see. Lessons become stocks through stockOf on each request, while progress
 * lives in the learner, which is created at the first call of "of" and kept. Learners and library
 * entries share one voice, so a word that is heard in both keeps the same link. The path course
 * follows from the language that the account learns, and a course in another language is refused.
 */
import type { GameCourse, GameCourseUnit } from '../../../src/games/api/courseRecords';
import type { GameLibraryEntry } from '../../../src/games/api/knowledgeRecords';
import type { AudioPlayback } from '../../../src/learning/data/material';
import { Failure } from '../../answers';
import type { Account } from '../accounts';
import type { Course } from '../content/courses/course';
import { pathRows } from '../content/courses/pathCourses';
import { idOf } from '../content/ids';
import type { Ground, World } from '../world';
import { knowledgeOf, notesOf, spokenOf, type Voice } from './knowledge';
import { Learner } from './Learner';
import { type Stock, stockOf } from './lessonStock';

/**
 * The place in the list plus one is the stage number in the path rows.
 */
const STAGES = ['初次交流', '出门在外', '聊得更深'];
const DAY_MS = 86_400_000;

/** The games of every account. Any lesson of the content can be played; the path has its own course. */
export class Games {
  /** "flat" sends the course without stages; "long" makes the first stage 40 units long. */
  layout: 'staged' | 'flat' | 'long' = 'staged';
  private readonly learners = new Map<string, Learner>();
  /**
   * By the id of the word or sentence.
   */
  private readonly links = new Map<string, AudioPlayback>();

  constructor(
    private readonly world: World,
    private readonly ground: Ground,
  ) {}

  /** An address stays until it runs out: a new one would lock a dialogue that was heard. */
  private readonly voice: Voice = ({ id, audio, spoken, display, language }) => {
    // Without audio the status alone is returned, and no link is made.
    if (audio !== 'available') return { status: audio };
    const { media, clock } = this.ground;
    const known = this.links.get(id);
    // A playback without an expiry parses to NaN, and the comparison is then false, so it is made
    // anew each time.
    const lasts = known && Date.parse(known.expiresAt ?? '') > clock.now();
    const playback = lasts ? known : media.speech(spoken ?? display, language, { fresh: true });
    this.links.set(id, playback);
    return { status: audio, playback };
  };

  of(account: Account): Learner {
    const known = this.learners.get(account.id);
    if (known) return known;
    const { clock } = this.ground;
    // The function given to the learner reads this variable at each call. While the samples are
    // added, it dates them three days before the start of the clock. Clearing it afterwards gives
    // up that fixed time, so the order of these steps matters.
    let sampleTime: number | undefined = clock.startedAt - 3 * DAY_MS;
    const learner = new Learner({ voice: this.voice, now: () => clock.iso(sampleTime) });
    if (this.world.people.some(({ id }) => id === account.id)) this.addSamples(account, learner);
    sampleTime = undefined;
    this.learners.set(account.id, learner);
    return learner;
  }

  /** Two lessons done, and the test taken once, with a slip in its first question. */
  private addSamples(account: Account, learner: Learner): void {
    const stocks = this.path(account);
    // Must come before the tests are started, because the learner refuses a lesson whose
    // forerunner is not done.
    for (const { lesson } of stocks.slice(0, 2)) learner.completed.add(lesson.id);
    for (const test of stocks.filter(({ assessment }) => assessment)) {
      const attempt = learner.start(test, 'learn');
      // Ends when the last answer leaves no question. A test does not ask again what was missed.
      while (attempt.asked) {
        const { id: questionId, solution } = attempt.asked.task;
        // The version is 1 only until the first answer, so the slip can fall on no later question.
        // If the first question is not a choice, no slip is found and the solution is given.
        const options = attempt.version === 1 ? attempt.view().question?.options : [];
        const slip = options?.find(
          ({ id }) => solution.type === 'choice' && id !== solution.optionId,
        );
        attempt.apply({
          kind: 'answer',
          questionId,
          answer: slip ? { type: 'choice', optionId: slip.id } : solution,
        });
      }
    }
  }

  private pathCourse({ learns }: Account): Course {
    return this.world.content.courses.named(`path-${learns}`);
  }

  path(account: Account): Stock[] {
    const course = this.pathCourse(account);
    // The stocks are built anew at each call, so what must last is kept by lesson, not by stock.
    return course.lessons.map((lesson) => stockOf(course, lesson));
  }

  private courseFor(account: Account, id: string): Course {
    const course = this.world.content.courses.course(id);
    // A course of the other language is reported as not found, with a reason that tells it from a
    // missing one.
    if (course.language === account.learns) return course;
    throw new Failure('NOT_FOUND', 'The course teaches the other language.', {
      reason: 'game_course_out_of_scope',
    });
  }

  stock(account: Account, courseId: string, lessonId: string): Stock {
    const course = this.courseFor(account, courseId);
    const stock = stockOf(course, this.world.content.courses.lesson(lessonId, courseId).lesson);
    // Checked here, so a caller gets no stock of a forbidden lesson.
    if (stock.trait === 'forbidden')
      throw new Failure('FORBIDDEN', 'The lesson is not for this account.');
    return stock;
  }

  private unitsOf(course: Course, stage: number): GameCourseUnit[] {
    const rows = pathRows(course.language);
    // The set removes repeats and keeps the order in which the units first appear.
    const titles = [...new Set(rows.filter((row) => row.stage === stage).map(({ unit }) => unit))];
    // The long stage goes round the same titles: with 3 titles, unit 3 repeats unit 0, with the
    // same lessons. The ids are made from the index, so they still differ.
    const length = this.layout === 'long' && stage === 1 ? 40 : titles.length;
    return Array.from({ length }, (_, index) => {
      const title = titles[index % titles.length] ?? '';
      const lessonIds = course.lessons
        .filter((_, at) => rows[at]?.unit === title)
        .map(({ id }) => id);
      return {
        id: idOf(`unit:${course.key}:${stage}:${index}`),
        title,
        sortOrder: index + 1,
        lessonIds,
      };
    });
  }

  private stagesOf(course: Course) {
    return STAGES.map((title, index) => ({
      id: idOf(`stage:${course.key}:${index}`),
      title,
      sortOrder: index + 1,
      units: this.unitsOf(course, index + 1),
    }));
  }

  courses(account: Account): GameCourse[] {
    const course = this.pathCourse(account);
    // Each summary depends on the learner's progress, so it must be asked for again after a
    // command.
    const lessons = this.path(account).map((stock) => this.of(account).summary(stock));
    const { id, title } = course;
    return [
      { id, title, lessons, ...(this.layout !== 'flat' && { stages: this.stagesOf(course) }) },
    ];
  }

  library(
    account: Account,
    { courseId, lessonId, unitId }: Record<string, string>,
  ): GameLibraryEntry[] {
    const course = courseId ? this.courseFor(account, courseId) : this.pathCourse(account);
    // Units are looked up even in the flat layout, where the course does not show them. An unknown
    // unit id matches no lesson, so the result is empty. Lesson and unit narrow the list together
    // when both are given.
    const unit = this.stagesOf(course)
      .flatMap(({ units }) => units)
      .find(({ id }) => id === unitId);
    return course.lessons
      .filter(
        ({ id }) => (!lessonId || id === lessonId) && (!unitId || unit?.lessonIds.includes(id)),
      )
      .map((lesson) => stockOf(course, lesson))
      .map((stock) => ({
        courseId: course.id,
        lessonId: stock.lesson.id,
        knowledge: knowledgeOf(stock, this.voice),
        notes: notesOf(stock),
        keySentences: stock.sentences.map((sentence) => spokenOf(sentence, this.voice)),
      }));
  }
}

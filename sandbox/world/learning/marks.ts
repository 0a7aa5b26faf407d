import type {
  HanziAssessmentRecord,
  HanziMark,
} from '../../../src/courses/characters/hanziAssessmentApi';
import { Failure } from '../../answers';
import { type Lesson, materialsOf } from '../content/courses/course';
import { revisionOf } from '../content/ids';

/** How well one account knows the characters of each lesson revision. */
export class Marks {
  private readonly written = new Map<string, HanziAssessmentRecord>();

  of(lesson: Lesson, revisionId = revisionOf(lesson)): HanziAssessmentRecord[] {
    const sections = lesson.sections.filter(({ type }) => type === 'knowledge');
    return materialsOf({ ...lesson, sections })
      .filter(({ type }) => type === 'zh_hanzi')
      .map(
        ({ id }) =>
          this.written.get(`${revisionId}:${id}`) ?? {
            contentId: id,
            assessment: null,
            version: 0,
          },
      );
  }

  /** Without an expected version it is another phone's write, made on the latest. */
  write(
    lesson: Lesson,
    mark: {
      contentId: string;
      assessment: HanziMark;
      revisionId?: string;
      expectedVersion?: number;
    },
  ): HanziAssessmentRecord {
    const { contentId, assessment, revisionId = revisionOf(lesson) } = mark;
    const before = this.of(lesson, revisionId).find((one) => one.contentId === contentId);
    if (!before) throw new Failure('NOT_FOUND', 'The lesson has no such character.');
    if ((mark.expectedVersion ?? before.version) !== before.version)
      throw new Failure('STALE_VERSION_CONFLICT');
    const record = { contentId, assessment, version: before.version + 1 };
    this.written.set(`${revisionId}:${contentId}`, record);
    return record;
  }
}

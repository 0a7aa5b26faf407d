/*
 * Builds everything that is taught around one shared set of materials. The constructor fills that
 * set first, then derives courses, daily sentences and the pinyin table from it, the last of which
 * also needs the finished courses. Requests then look materials up by id.
 */
import { Failure } from '../../answers';
import type { Ground } from '../world';
import { addChinese } from './chinese/addChinese';
import { Courses } from './courses/Courses';
import { chineseCourses } from './courses/chineseCourses';
import { laoCourses } from './courses/laoCourses';
import { pathCourses } from './courses/pathCourses';
import { DailySentences } from './daily';
import { addLao } from './lao/addLao';
import { type Material, Materials } from './materials';
import { PinyinTable } from './pinyinTable';

/** All that is taught, the same for every account. Each learning feature is a view of it. */
export class Content {
  readonly materials = new Materials();
  readonly courses: Courses;
  readonly daily: DailySentences;
  readonly pinyin: PinyinTable;

  constructor(ground: Ground) {
    const { materials } = this;
    addLao(materials);
    addChinese(materials);
    this.courses = new Courses(
      [...chineseCourses(materials), ...laoCourses(materials)],
      pathCourses(materials),
    );
    this.daily = new DailySentences(materials, ground);
    this.pinyin = new PinyinTable(materials, this.courses, ground.media);
  }

  /** A material as a request names it. */
  published(id: string): Material {
    // An unknown id and a material that is not current get the same answer, so a caller can't tell
    // the two apart.
    const material = this.materials.byId(id);
    if (material?.availability !== 'current') throw new Failure('NOT_FOUND', 'No such content.');
    return material;
  }
}

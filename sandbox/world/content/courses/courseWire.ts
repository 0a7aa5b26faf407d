/*
 * Turns courses and lessons into the records that the app receives: a summary for a list, an
 * outline of the lessons, and the full document of one lesson. Outline and summary share one head,
 * while a document is built from sections down to items and their materials. Media supplies the
 * addresses of pictures and of voiced lines. Positions and sort orders are given in teaching order
 * before a list is turned round, so a reader can always restore that order.
 */
import type {
  CourseOutline,
  CourseSummary,
  CurriculumImage,
  OutlineStage,
} from '../../../../src/learning/content/courseRecords';
import type {
  LessonDocument,
  LessonItem,
  LessonMaterial,
  LetterClass,
  LetterTeaching,
} from '../../../../src/learning/content/lessonRecords';
import type { Media } from '../../../media/Media';
import { imageUrls } from '../../../pictures/library';
import { idOf, revisionOf } from '../ids';
import { glyphsOf } from '../lao/glyphs';
import { CONSONANTS, VOWELS, vowelOn } from '../lao/letters';
import type { Material } from '../materials';
import { materialOnWire } from '../wire';
import type { PlacedLesson } from './Courses';
import { type Course, type Item, type LetterExample, materialsOf, type Picture } from './course';

const PICTURE_SIDE = 640;
const VOICED_SECONDS = 60;

/**
 * A lost picture keeps an asset id but has no address or size, so a reader has to check the status
 * first.
 */
function imageOf(media: Media, picture: Picture): CurriculumImage {
  const assetId = idOf(`picture:${picture}`);
  if (picture === 'lost') return { assetId, status: 'unavailable' };
  const url = media.absolute(imageUrls(picture).feed);
  return { assetId, status: 'ready', url, width: PICTURE_SIDE, height: PICTURE_SIDE };
}

const headOf = (media: Media, { id, title, cover }: Course) => ({
  id,
  title,
  ...(cover && { coverImage: imageOf(media, cover) }),
});

export function summaryOf(media: Media, course: Course, sortOrder: number): CourseSummary {
  return {
    ...headOf(media, course),
    subtitle: course.subtitle ?? null,
    presentationKind: course.presentationKind ?? 'standard',
    ...(course.category && { scenarioCategory: course.category }),
    sortOrder,
    lessonCount: course.lessons.length,
  };
}

/**
 * The units eat up one shared queue of lesson ids, so stages and units must be mapped in order.
 * Five lessons with the counts 2, 1 and 2 are split into 1–2, 3 and 4–5. Units beyond the end of
 * the queue get no ids, and leftover lessons appear in no unit.
 */
function stagesOf({ id, stages = [], lessons }: Course): OutlineStage[] {
  const waiting = lessons.map((lesson) => lesson.id);
  return stages.map((stage, s) => ({
    id: idOf(`${id}:stage:${s}`),
    sortOrder: s + 1,
    title: stage.title,
    units: stage.units.map(({ title, lessonCount, namesLostLesson }, u) => ({
      id: idOf(`${id}:stage:${s}:${u}`),
      sortOrder: u + 1,
      title,
      lessonIds: [...waiting.splice(0, lessonCount), ...(namesLostLesson ? [idOf('lost')] : [])],
    })),
  }));
}

/** A course in stages opens at the unit of the lesson that was read last. */
export function outlineOf(media: Media, course: Course, recentLessonId = ''): CourseOutline {
  const head = headOf(media, course);
  // The letter count goes by cards: other materials in the lesson are left out, and a letter on
  // two cards counts twice.
  const lessons = course.lessons.map((lesson, index) => ({
    id: lesson.id,
    title: lesson.title,
    position: index + 1,
    lessonMode: lesson.lessonMode ?? null,
    ...(lesson.lessonMode === 'recognition' && {
      newLetterCount: materialsOf(lesson).filter(({ type }) => type === 'lo_letter').length,
    }),
  }));
  // A unit size takes precedence over stages and leaves out the location. Five lessons in units of
  // 3 give ceil(5 / 3) = 2 units, served as unit 2 with lessons 5, 4 and then unit 1 with lessons
  // 3, 2, 1. Lesson positions run on through the whole course.
  const { unitSize } = course;
  if (unitSize) {
    // Backwards: units promise no order but that of their positions.
    const units = Array.from({ length: Math.ceil(lessons.length / unitSize) }, (_, at) => ({
      position: at + 1,
      lessons: lessons.slice(at * unitSize, (at + 1) * unitSize).reverse(),
    }));
    return { course: head, units: units.reverse() };
  }
  if (!course.stages) return { course: head, lessons };
  // Ids and sort orders are settled here, before any reversal, because the stage ids are made from
  // the index.
  const inOrder = stagesOf(course);
  const stages = course.unordered
    ? inOrder.map((stage) => ({ ...stage, units: [...stage.units].reverse() })).reverse()
    : inOrder;
  // Only the first matching unit in served order counts. A lesson that is in no unit leaves
  // location undefined, and the key is then omitted.
  const [location] = stages.flatMap((stage) =>
    stage.units
      .filter(({ lessonIds }) => lessonIds.includes(recentLessonId))
      .map((unit) => ({ stageId: stage.id, unitId: unit.id })),
  );
  return { course: head, lessons, stages, ...(location && { location }) };
}

/** Whatever is no consonant is shown in its place around one. */
function letterTeachingOf(media: Media, letter: string, examples: LetterExample[]): LetterTeaching {
  const isConsonant = CONSONANTS.some((one) => one.letter === letter);
  const closed = VOWELS.find((one) => one.letter === letter)?.closed;
  // A vowel whose closed form differs from its letter gets a second form, separated by a space; a
  // consonant is shown bare.
  const forms = [isConsonant ? letter : vowelOn('◌', letter)];
  if (closed && closed !== letter) forms.push(`${vowelOn('◌', closed)}X`);
  const displayForm = forms.join(' ');
  return {
    displayForm,
    displayGlyphs: glyphsOf(displayForm, letter + (closed ?? '')),
    examples: examples.map(({ material, hint }, index) => ({
      key: String(index + 1),
      material: material && lessonMaterial(media, material),
      glyphs: material && glyphsOf(material.display, letter + (closed ?? '')),
      hint,
    })),
  };
}

/**
 * Letters and their examples call each other: a letter's teaching builds its examples through this
 * function. They are passed no examples of their own, so the recursion ends after one level even
 * if an example is itself a letter.
 */
function lessonMaterial(
  media: Media,
  material: Material,
  examples: LetterExample[] = [],
): LessonMaterial {
  return {
    ...materialOnWire(media, material),
    name: material.name,
    ...(material.type === 'lo_letter' && {
      classification: material.classification as LetterClass,
      letterTeaching: letterTeachingOf(media, material.display, examples),
    }),
  };
}

/**
 * Ids are sent even for a material that is not current; only its content becomes null.
 */
const referenceTo = (media: Media, material: Material, examples?: LetterExample[]) => ({
  entityId: material.id,
  revisionId: revisionOf(material),
  material: material.availability === 'current' ? lessonMaterial(media, material, examples) : null,
});

/** A voiced role has a voice of its own, behind an address that lives for a moment only. */
function spokenBy(media: Media, material: Material, audioRole: string | undefined) {
  const line = referenceTo(media, material);
  // Also covers a material that is null: its status reads as undefined, and the line is returned
  // as it is.
  if (!audioRole || line.material?.audio.status !== 'available') return line;
  const playback = media.speech(material.spoken ?? material.display, material.language, {
    voice: audioRole === 'male' ? 1 : 0,
    seconds: VOICED_SECONDS,
  });
  return { ...line, material: { ...line.material, audio: { ...line.material.audio, playback } } };
}

function itemOf(media: Media, item: Item, position: number): LessonItem {
  const place = { instanceId: item.instanceId, position };
  switch (item.type) {
    case 'text': {
      const image = item.picture && imageOf(media, item.picture);
      const { type, body } = item;
      return {
        ...place,
        type,
        body,
        imageAssetId: image?.assetId ?? null,
        ...(image && { image }),
      };
    }
    case 'dialogue': {
      const lines = item.lines.map(({ roleKey, material }, index) => ({
        instanceId: idOf(`${item.instanceId}:${index}`),
        roleKey,
        ...spokenBy(media, material, item.roles.find(({ key }) => key === roleKey)?.audioRole),
      }));
      return { ...place, type: item.type, roles: item.roles, lines };
    }
    // Only the reference is sent; the questions and answers are not part of the lesson document.
    case 'exercise':
      return {
        ...place,
        type: item.type,
        entityId: item.exercise.id,
        revisionId: revisionOf(item.exercise),
      };
    default:
      return { ...place, type: item.type, ...referenceTo(media, item.material, item.examples) };
  }
}

export function documentOf(media: Media, { course, lesson }: PlacedLesson): LessonDocument {
  // Reverses in place, which is fine only because both lists passed in are fresh results of map.
  // Given lesson.sections itself, it would flip the stored lesson on every request.
  const served = <Placed>(list: Placed[]) => (lesson.unordered ? list.reverse() : list);
  return {
    id: lesson.id,
    revisionId: revisionOf(lesson),
    title: lesson.title,
    description: lesson.description ?? '',
    presentationKind: course.presentationKind ?? 'standard',
    lessonMode: lesson.lessonMode ?? null,
    sections: served(
      lesson.sections.map(({ items, ...section }, index) => ({
        ...section,
        position: index + 1,
        items: served(items.map((item, at) => itemOf(media, item, at + 1))),
      })),
    ),
  };
}

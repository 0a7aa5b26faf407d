import type {
  LessonDocument,
  LessonItem,
  LessonMaterial,
} from '../../learning/content/lessonRecords';
import { playbackOf } from '../../learning/data/audioLink';
import { roleOf } from '../dialogue/dialogueLines';
import { isMaterialItem } from '../material/lessonOrder';

/** The lines of voiced roles are left out: they are renewed when they play. */
function materialsOf(item: LessonItem): (LessonMaterial | null | undefined)[] {
  if (item.type === 'dialogue') {
    return item.lines
      .filter((line) => !roleOf(item, line)?.audioRole)
      .map(({ material }) => material);
  }
  if (!isMaterialItem(item)) return [];
  const examples = item.material?.letterTeaching?.examples ?? [];
  return [item.material, ...examples.map(({ material }) => material)];
}

/** When the first of the addresses that are good now runs out; infinite when none does. */
export function firstExpiry(lesson: LessonDocument, now: number): number {
  return lesson.sections
    .flatMap(({ items }) => items.flatMap(materialsOf))
    .map((material) => Date.parse(playbackOf(material?.audio)?.expiresAt ?? ''))
    .reduce((first, time) => (time > now && time < first ? time : first), Number.POSITIVE_INFINITY);
}

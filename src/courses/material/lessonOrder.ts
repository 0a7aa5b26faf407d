import type { ContentItem, LessonItem, LessonSection } from '../../learning/content/lessonRecords';

export const byPosition = <Placed extends { readonly position: number }>(
  list: readonly Placed[],
): Placed[] => [...list].sort((a, b) => a.position - b.position);

/** The play key of an item; a line or an example adds its own part after a hyphen. */
export const itemKeyOf = (section: LessonSection, item: LessonItem): string =>
  `${section.position}-${item.position}`;

export const isMaterialItem = (item: LessonItem): item is ContentItem =>
  item.type === 'content' || item.type === 'letter';

import { createStore } from '../../core/state/store';
import type { LessonSection } from '../../learning/content/lessonRecords';
import { isMaterialItem } from '../material/lessonOrder';

/** A section counts as reached when its top is this near to the top of the page. */
const REACH = 48;
const SETTLE_MS = 300;

export const learningItemCount = ({ items }: LessonSection): number =>
  items.reduce(
    (sum, item) =>
      sum + (item.type === 'dialogue' ? item.lines.length : Number(isMaterialItem(item))),
    0,
  );

export const firstContentIndex = (sections: readonly LessonSection[]): number =>
  Math.max(
    0,
    sections.findIndex(({ type }) => type !== 'introduction'),
  );

/** The section that the footer names. One that was jumped to holds until the page is moved on. */
export function createSectionTracker(first: number, now: () => number = Date.now) {
  const current = createStore(first);
  const tops: number[] = [];
  const heights = { content: 0, viewport: 0 };
  let jump: { y: number; readonly deadline: number } | null = null;

  return {
    getSnapshot: current.getSnapshot,
    subscribe: current.subscribe,
    tops,
    heights,

    /** Gives the offset to scroll to. */
    jumpTo(index: number): number {
      const y = Math.min(tops[index] ?? 0, Math.max(0, heights.content - heights.viewport));
      jump = { y, deadline: now() + SETTLE_MS };
      current.set(index);
      return y;
    },

    scrolled(y: number): void {
      if (jump && (now() <= jump.deadline || Math.abs(y - jump.y) < 2)) {
        jump.y = y;
        return;
      }
      jump = null;
      const reached = tops.findLastIndex((top) => top <= y + REACH);
      current.set(reached < 0 ? first : reached);
    },

    touched(): void {
      jump = null;
    },
  };
}

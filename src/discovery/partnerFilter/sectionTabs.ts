// Keeps two tabs in step with the two sections of one scroll view: a pressed tab scrolls to its
// section, and scrolling by hand selects the tab of the section in view.
import { createStore } from '../../core/state/store';

export type FilterTab = 'basic' | 'advanced';

/** A scroll to where the view stands already sends no event. */
const SILENT_SCROLL_MS = 650;
const REST_MS = 120;

interface Layout {
  /** Of the sections' container, within the content. */
  origin: number;
  basic: number;
  advanced?: number;
  viewport: number;
  content: number;
}

export interface Scroller {
  isPresent(): boolean;
  scrollTo(offset: number, mayAnimate: boolean): void;
}

export function createSectionTabs(scroller: Scroller) {
  const { getSnapshot, subscribe, set: select } = createStore<FilterTab>('basic');
  const layout: Layout = { origin: 0, basic: 0, viewport: 0, content: 0 };
  let offset = 0;
  let target: { tab: FilterTab; offset: number } | null = null;
  let queued: FilterTab | null = null;
  let active = true;
  let restores = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const end = () => Math.max(0, layout.content - layout.viewport);
  const isLaidOut = () => scroller.isPresent() && layout.viewport > 0 && layout.content > 0;

  function inView(): FilterTab {
    if (layout.advanced === undefined) return 'basic';
    const top = layout.origin + layout.advanced;
    const showsAtEnd = end() > 0 && offset >= end() - 1 && offset + layout.viewport > top;
    return offset >= top - 1 || showsAtEnd ? 'advanced' : 'basic';
  }

  function dropTarget(): void {
    clearTimeout(timer);
    target = null;
  }

  function settle(): void {
    const reached = target && Math.abs(offset - target.offset) <= 2 ? target.tab : null;
    dropTarget();
    select(reached ?? inView());
  }

  function settleIn(delay: number): void {
    clearTimeout(timer);
    timer = setTimeout(settle, delay);
  }

  function interrupt(): void {
    dropTarget();
    queued = null;
  }

  function navigate(tab: FilterTab): void {
    queued = tab;
    select(tab);
    const top = layout[tab];
    if (top === undefined || !isLaidOut()) return;
    queued = null;
    restores = false;
    target = { tab, offset: Math.max(0, Math.min(layout.origin + top, end())) };
    settleIn(SILENT_SCROLL_MS);
    scroller.scrollTo(target.offset, true);
  }

  return {
    getSnapshot,
    subscribe,
    dispose: dropTarget,
    navigate,
    interrupt,
    settle,

    /** While another page takes the scroll view's place, its offset is kept for its return. */
    setActive(isActive: boolean): void {
      active = isActive;
      if (isActive) return;
      restores = true;
      dropTarget();
      // The view that returns is a new one, and cannot scroll before it has measured itself.
      Object.assign(layout, { viewport: 0, content: 0 });
    },

    measured(change: Partial<Layout>): void {
      Object.assign(layout, change);
      if (!active || !isLaidOut()) return;
      if (queued) navigate(queued);
      else if (restores) {
        restores = false;
        scroller.scrollTo(Math.min(offset, end()), false);
      }
    },

    scrolled(reported: number): void {
      const before = offset;
      offset = Math.max(0, reported);
      if (target && (offset - before) * (target.offset - before) < -1) interrupt();
      if (!target) select(inView());
      else if (Math.abs(offset - target.offset) <= 1) settle();
      else settleIn(REST_MS);
    },
  };
}

// A rough idea of a layout, for want of a real one. Only in lists does what lies below each other add
// up: so they fill the screen with about as many rows as on a phone.
import type { ViewNode } from './views';

const SCREEN = { width: 360, height: 740 };
/** What is measured by a call, and what has no height of its own, is like a line of a list. */
export const SIZE = { width: SCREEN.width, height: 48 };

const isList = ({ name }: ViewNode) => name === 'RCTScrollView';

const textIn = ({ props, children }: ViewNode): string =>
  typeof props.text === 'string' ? props.text : children.map(textIn).join('');

function textHeight(view: ViewNode): number {
  const { fontSize = 14, lineHeight = 20, numberOfLines } = view.props as Record<string, number>;
  const lines = Math.ceil((textIn(view).length * fontSize) / SCREEN.width);
  return lineHeight * Math.min(lines, numberOfLines || lines);
}

function roughHeight(view: ViewNode): number {
  const { name, props, children } = view;
  if (typeof props.height === 'number') return props.height;
  if (typeof props.aspectRatio === 'number') return SCREEN.width / props.aspectRatio;
  if (name === 'RCTText') return textHeight(view);
  if (isList(view)) return SCREEN.height;
  const inner = children.filter((child) => child.props.position !== 'absolute').map(heightOf);
  const isRow = props.flexDirection === 'row';
  return isRow ? Math.max(0, ...inner) : inner.reduce((sum, height) => sum + height, 0);
}

/** React changes no view that it has drawn, so each is measured once. */
const known = new WeakMap<ViewNode, number>();

function heightOf(view: ViewNode): number {
  const height = known.get(view) ?? roughHeight(view);
  known.set(view, height);
  return height;
}

interface Layout {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

function layoutOf({ props }: ViewNode, y: number, contentHeight: number | null): Layout {
  const { flex, width, height } = props;
  const own = flex ? SCREEN.height : SIZE.height;
  return {
    x: 0,
    y,
    width: typeof width === 'number' ? width : SIZE.width,
    height: contentHeight ?? (typeof height === 'number' ? height : own),
  };
}

/** What views have last heard. */
const told = new Map<number, Layout>();
/** What React leaves as it was it also draws with the same objects. */
const looked = new WeakSet<ViewNode>();

/** A list's content and its rows are as high as what they hold, and hear when that changes. */
const LIST_LEVELS = 2;

/** The views that have to hear of their layout, and what they hear. */
export function newLayouts(
  views: readonly ViewNode[],
  listLevels = 0,
  changes: [ViewNode, Layout][] = [],
): [ViewNode, Layout][] {
  const isInList = listLevels > 0;
  let y = 0;
  for (const view of views) {
    const height = isInList || isList(view) ? heightOf(view) : null;
    if (!looked.has(view)) {
      looked.add(view);
      const layout = layoutOf(view, y, height);
      const last = told.get(view.tag);
      const isNews = !last || (isInList && (last.y !== y || last.height !== height));
      if (view.props.onLayout && isNews) {
        told.set(view.tag, layout);
        changes.push([view, layout]);
      }
      newLayouts(view.children, isList(view) ? LIST_LEVELS : listLevels - 1, changes);
    }
    if (isInList) y += height ?? 0;
  }
  return changes;
}

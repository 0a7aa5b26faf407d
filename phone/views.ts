/*
 * Flattens trees of views, parents before children, and finds a view's spoken name, for which
 * `nameOf` prefers the label and otherwise joins the raw texts below.
 */
import type { ViewNode } from './inside/react/views';

export const allViews = (views: readonly ViewNode[]): ViewNode[] =>
  views.flatMap((view) => [view, ...allViews(view.children)]);

/** Without the tabs that are not open. */
export const openViews = (views: readonly ViewNode[]): ViewNode[] =>
  views
    .filter(({ props }) => props.activityState !== 0)
    .flatMap((view) => [view, ...openViews(view.children)]);

export const textOf = (view: ViewNode): string =>
  view.name === 'RCTRawText' ? String(view.props.text) : view.children.map(textOf).join('');

/** What a screen reader says. */
export function nameOf(view: ViewNode): string {
  // An empty label is still a string, so it wins over the text.
  const { accessibilityLabel: label, accessible } = view.props;
  if (typeof label === 'string') return label;
  return accessible || view.name === 'RCTText' ? textOf(view) : '';
}

/**
 * A string must equal the whole name; a pattern may fit a part.
 */
export const isNamed = (view: ViewNode, name: string | RegExp): boolean =>
  typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view));

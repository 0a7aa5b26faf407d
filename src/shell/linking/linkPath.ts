import type { LearningRoute, TabRoute } from '../../navigation/routes/params';

/** Older links name a section of the discover tab as if it were a place of its own. */
const SECTIONS: Readonly<Record<string, string>> = {
  dates: 'discover?section=dates',
  'social/discover': 'discover?section=users',
};

/** The path of a link from outside, made fit for the path table. */
export function normalizeLinkPath(
  path: string,
  learningRoute: LearningRoute,
  startRoute: TabRoute,
): string {
  const start = path.indexOf('?');
  // The browser would take a path that begins with two slashes for the address of another host.
  const place = (start < 0 ? path : path.slice(0, start)).replace(/\/{2,}/g, '/');
  const query = start < 0 ? '' : cleanQuery(path.slice(start + 1));
  const name = place.replace(/^\//, '').replace(/\/$/, '');
  const section = Object.hasOwn(SECTIONS, name) ? SECTIONS[name] : undefined;
  if (section) return section;
  const target =
    name === '' ? startRoute : name === 'learn-zh' || name === 'learn-lao' ? learningRoute : place;
  return query === '' ? target : `${target}?${query}`;
}

/** Screens take every parameter for a text, so each key keeps one: the first that can be read. */
function cleanQuery(query: string): string {
  const pieces = new Map<string, string>();
  for (const piece of query.split('&')) {
    const [name = ''] = piece.split('=', 1);
    const key = decodeQueryText(name);
    if (piece === '' || key === null || decodeQueryText(piece) === null || pieces.has(key))
      continue;
    pieces.set(key, piece.includes('=') ? piece : `${piece}=`);
  }
  return [...pieces.values()].join('&');
}

function decodeQueryText(text: string): string | null {
  try {
    return decodeURIComponent(text.replace(/\+/g, ' '));
  } catch {
    return null;
  }
}

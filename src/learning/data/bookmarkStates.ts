import { answerChecker } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { bookmarkStatesSchema } from './learningRecords';

type States = ReadonlyMap<string, boolean>;

const MOST_IDS = 100;
const answerOf = answerChecker('Invalid learning response');

let gathering: { readonly ids: Set<string>; readonly states: Promise<States> } | null = null;

async function resolveGathered(ids: ReadonlySet<string>): Promise<States> {
  await new Promise<void>((next) => setTimeout(next));
  if (gathering?.ids === ids) gathering = null;
  const answer = await httpClient.post(
    '/api/v1/learning/bookmarks/resolve',
    { contentIds: [...ids] },
    { background: true },
  );
  const { items } = answerOf(bookmarkStatesSchema, answer);
  return new Map(items.map(({ contentId, bookmarked }) => [contentId, bookmarked]));
}

/** Each line of a dialogue asks for its own bookmark: what is asked at one time goes out together. */
export function bookmarkStateOf(contentId: string): Promise<boolean | undefined> {
  if (!gathering || gathering.ids.size === MOST_IDS) {
    const ids = new Set<string>();
    gathering = { ids, states: resolveGathered(ids) };
  }
  gathering.ids.add(contentId);
  return gathering.states.then((states) => states.get(contentId));
}

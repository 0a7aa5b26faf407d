export type StateKind = 'empty' | 'search-empty' | 'filter-empty' | 'restricted' | 'error';

interface Search {
  kind: StateKind;
  query: string;
  advancedOnly: boolean;
  titles: readonly string[];
}

/** There are no advanced courses: the filter leaves nothing, and without it only the search counts. */
export function stateResult({ kind, query, advancedOnly, titles }: Search): {
  matches: readonly string[];
  shown: StateKind;
} {
  const filtered = kind === 'filter-empty' && advancedOnly;
  const searches = kind === 'search-empty' || kind === 'filter-empty';
  return {
    matches: searches && !filtered ? titles.filter((title) => title.includes(query.trim())) : [],
    shown: kind === 'filter-empty' && !advancedOnly ? 'search-empty' : kind,
  };
}

// Who may import whom, by folder of src/. A new arrow is a line here, and never closes a circle.

/** From the bottom up; each may import those before it. Features stand on all of them. */
const LAYERS = ['platform', 'core', 'design', 'ui', 'startup', 'navigation'];

/** What a feature may import beside the layers and `account`. */
const FEATURES: Readonly<Record<string, readonly string[]>> = {
  wallet: [],
  catalog: [],
  notices: ['translation'],

  learning: [],
  pinyin: ['learning'],
  hanzi: ['learning', 'pinyin'],
  courses: ['learning', 'pinyin', 'hanzi'],
  translation: ['learning'],
  explanation: ['learning', 'translation'],
  games: ['learning', 'hanzi'],
  reading: ['learning'],
  alphabet: ['learning', 'courses', 'games'],

  social: [],
  chat: ['social'],
  discovery: ['social', 'chat'],
  dates: ['social', 'discovery'],
  profile: ['social', 'discovery'],
  community: ['social', 'discovery', 'profile'],
  relationships: ['social', 'chat', 'discovery', 'profile', 'community'],
};

export type ImportTable = ReadonlyMap<string, readonly string[]>;

const GROUND = [...LAYERS, 'account'];

export const IMPORT_TABLE: ImportTable = new Map([
  ...GROUND.map((name, index) => [name, GROUND.slice(0, index)] as const),
  ...Object.entries(FEATURES).map(([name, others]) => [name, [...GROUND, ...others]] as const),
  ['shell', [...GROUND, ...Object.keys(FEATURES)]],
]);

/** The folders that lie on a circle of the table, or stand on one. */
export function foldersOnCircles(table: ImportTable): string[] {
  const left = new Map(table);
  for (let before = -1; before !== left.size; ) {
    before = left.size;
    for (const [name, imports] of left) {
      if (!imports.some((other) => left.has(other))) left.delete(name);
    }
  }
  return [...left.keys()];
}

/**
 * Holds the line glyphs as plain data, so that one description serves both the SVG drawing and the
 * text sent to the phone's own view. A glyph is a list of shapes, and `kind` decides which other
 * properties a shape has and which component draws it. Coordinates are strings, which both ways
 * pass on without converting them. A new kind or property also needs an entry in the property
 * table of `nativeIconGeometry`: an unknown kind throws there, and an unlisted property is left
 * out of the text. A new kind needs a component in `drawShape` as well.
 */
export type GlyphShape =
  | { readonly kind: 'path'; readonly d: string }
  | { readonly kind: 'circle'; readonly cx: string; readonly cy: string; readonly r: string }
  | {
      /**
       * Unlike a path, a rectangle keeps its position and size as separate values, so a glyph such
       * as `grid` can repeat one tile by changing only `x` and `y`.
       */
      readonly kind: 'rect';
      /**
       * The left edge, not the centre: the rectangle of `mic` starts at 9 and is 6 wide, so it
       * ends at 15 and is centred on 12, the middle of the box.
       */
      readonly x: string;
      /**
       * The top edge, counted downwards: the rectangle of `mic` runs from 2.5 to 2.5 + 11 = 13.5,
       * leaving space below for the arc and the stem.
       */
      readonly y: string;
      /**
       * The stroke is centred on the outline, so the drawn shape is wider than this by one stroke
       * width. In `grid`, tiles 7 wide at 3.5 and 13.5 cover 3.5 to 10.5 and 13.5 to 20.5; the gap
       * of 3 shrinks to 1.3 at the default stroke of 1.7.
       */
      readonly width: string;
      /**
       * Position and height together must leave half a stroke free at the box's edge, or the line
       * is cut off: `image` ends at 4.5 + 15 = 19.5, well within 24.
       */
      readonly height: string;
      /**
       * The corner radius for both directions, since SVG uses `rx` for a missing `ry`. At half the
       * width the ends become half circles, as in `mic` with 3 for a width of 6.
       */
      readonly rx: string;
    };

/** Line glyphs in a box of 24 by 24, drawn shape by shape. */
export const MAIN_TAB_GLYPHS = {
  menu: [{ kind: 'path', d: 'M4 6h16M4 12h16M4 18h16' }],
  search: [
    { kind: 'circle', cx: '11', cy: '11', r: '7' },
    { kind: 'path', d: 'm20 20-3.2-3.2' },
  ],
  plus: [{ kind: 'path', d: 'M12 5v14M5 12h14' }],
  close: [{ kind: 'path', d: 'M6 6l12 12M18 6L6 18' }],
  check: [{ kind: 'path', d: 'm5 13 4 4L19 7' }],
  chevronRight: [{ kind: 'path', d: 'm9 6 6 6-6 6' }],
  chevronDown: [{ kind: 'path', d: 'm6 9 6 6 6-6' }],
  settings: [
    { kind: 'circle', cx: '12', cy: '12', r: '3' },
    {
      kind: 'path',
      d: 'M19.4 15a1.7 1.7 0 0 0 .34 1.87l.06.06a2 2 0 1 1-2.83 2.83l-.06-.06a1.7 1.7 0 0 0-1.87-.34 1.7 1.7 0 0 0-1 1.56V21a2 2 0 1 1-4 0v-.09A1.7 1.7 0 0 0 9 19.4a1.7 1.7 0 0 0-1.87.34l-.06.06a2 2 0 1 1-2.83-2.83l.06-.06A1.7 1.7 0 0 0 4.6 15a1.7 1.7 0 0 0-1.56-1H3a2 2 0 1 1 0-4h.09A1.7 1.7 0 0 0 4.6 9a1.7 1.7 0 0 0-.34-1.87l-.06-.06a2 2 0 1 1 2.83-2.83l.06.06A1.7 1.7 0 0 0 9 4.6a1.7 1.7 0 0 0 1-1.56V3a2 2 0 1 1 4 0v.09a1.7 1.7 0 0 0 1 1.56 1.7 1.7 0 0 0 1.87-.34l.06-.06a2 2 0 1 1 2.83 2.83l-.06.06A1.7 1.7 0 0 0 19.4 9v.09a1.7 1.7 0 0 0 1.56 1H21a2 2 0 1 1 0 4h-.09a1.7 1.7 0 0 0-1.51 1Z',
    },
  ],
  filter: [
    { kind: 'path', d: 'M4 7h10M18 7h2M4 17h4M12 17h8' },
    { kind: 'circle', cx: '16', cy: '7', r: '2' },
    { kind: 'circle', cx: '10', cy: '17', r: '2' },
  ],
  bell: [
    { kind: 'path', d: 'M18 8a6 6 0 1 0-12 0c0 6-2 7-2 7h16s-2-1-2-7' },
    { kind: 'path', d: 'M13.7 20a2 2 0 0 1-3.4 0' },
  ],
  heart: [
    {
      kind: 'path',
      d: 'M19.8 5.6a5 5 0 0 0-7.1 0l-.7.7-.7-.7a5 5 0 1 0-7.1 7.1l7.8 7.8 7.8-7.8a5 5 0 0 0 0-7.1Z',
    },
  ],
  comment: [
    {
      kind: 'path',
      d: 'M21 11.5a8.4 8.4 0 0 1-9 8.4 9 9 0 0 1-3.9-.9L3 20.5l1.6-4.6A8.4 8.4 0 0 1 12 3.1a8.4 8.4 0 0 1 9 8.4Z',
    },
  ],
  share: [
    { kind: 'circle', cx: '18', cy: '5', r: '3' },
    { kind: 'circle', cx: '6', cy: '12', r: '3' },
    { kind: 'circle', cx: '18', cy: '19', r: '3' },
    { kind: 'path', d: 'm8.6 13.5 6.8 4M15.4 6.5l-6.8 4' },
  ],
  bookmark: [{ kind: 'path', d: 'M19 21l-7-4.5L5 21V5a2 2 0 0 1 2-2h10a2 2 0 0 1 2 2Z' }],
  play: [{ kind: 'path', d: 'M7 4.8v14.4L19.5 12 7 4.8Z' }],
  mic: [
    { kind: 'rect', x: '9', y: '2.5', width: '6', height: '11', rx: '3' },
    { kind: 'path', d: 'M5.5 11a6.5 6.5 0 0 0 13 0M12 17.5V21' },
  ],
  book: [
    { kind: 'path', d: 'M4 5.5A2.5 2.5 0 0 1 6.5 3H19v15H6.5A2.5 2.5 0 0 0 4 20.5Z' },
    { kind: 'path', d: 'M4 20.5A2.5 2.5 0 0 1 6.5 18H19v3H6.5' },
  ],
  globe: [
    { kind: 'circle', cx: '12', cy: '12', r: '9' },
    { kind: 'path', d: 'M3.2 9h17.6M3.2 15h17.6M12 3a15 15 0 0 1 0 18 15 15 0 0 1 0-18Z' },
  ],
  clock: [
    { kind: 'circle', cx: '12', cy: '12', r: '9' },
    { kind: 'path', d: 'M12 7v5.2l3.2 1.9' },
  ],
  pin: [
    { kind: 'path', d: 'M20 10.5c0 5.5-8 11-8 11s-8-5.5-8-11a8 8 0 1 1 16 0Z' },
    { kind: 'circle', cx: '12', cy: '10.3', r: '2.8' },
  ],
  camera: [
    {
      kind: 'path',
      d: 'M3 8.5A2.5 2.5 0 0 1 5.5 6h2L9 4h6l1.5 2h2A2.5 2.5 0 0 1 21 8.5v9A2.5 2.5 0 0 1 18.5 20h-13A2.5 2.5 0 0 1 3 17.5Z',
    },
    { kind: 'circle', cx: '12', cy: '13', r: '3.6' },
  ],
  volume: [
    { kind: 'path', d: 'M11 5 6.5 8.8H3.5v6.4h3L11 19Z' },
    { kind: 'path', d: 'M15 9.2a4 4 0 0 1 0 5.6M17.8 6.4a8 8 0 0 1 0 11.2' },
  ],
  flame: [
    {
      kind: 'path',
      d: 'M12 2.8s1.2 3 3.3 4.8c2.2 1.9 3.4 3.8 3.4 6.3A6.7 6.7 0 0 1 12 20.6a6.7 6.7 0 0 1-6.7-6.7c0-2.3 1-3.9 2.3-5.3 0 1.6.9 2.6 2 2.6 1.8 0 2.4-2.3 2.4-4.1 0-1.5 0-3 0-4.3Z',
    },
  ],
  sparkles: [
    { kind: 'path', d: 'M12 3.2 13.6 8l4.8 1.6-4.8 1.6L12 16l-1.6-4.8L5.6 9.6 10.4 8Z' },
    { kind: 'path', d: 'M18.6 15.4 19.4 18l2.6.8-2.6.8-.8 2.6-.8-2.6-2.6-.8 2.6-.8Z' },
  ],
  trophy: [
    { kind: 'path', d: 'M7 4h10v5a5 5 0 0 1-10 0Z' },
    { kind: 'path', d: 'M7 5.5H4.5v1A3.5 3.5 0 0 0 8 10M17 5.5h2.5v1A3.5 3.5 0 0 1 16 10' },
    { kind: 'path', d: 'M12 14v3.5M8.5 20.5h7' },
  ],
  grid: [
    { kind: 'rect', x: '3.5', y: '3.5', width: '7', height: '7', rx: '2' },
    { kind: 'rect', x: '13.5', y: '3.5', width: '7', height: '7', rx: '2' },
    { kind: 'rect', x: '3.5', y: '13.5', width: '7', height: '7', rx: '2' },
    { kind: 'rect', x: '13.5', y: '13.5', width: '7', height: '7', rx: '2' },
  ],
  wallet: [
    {
      kind: 'path',
      d: 'M3.5 8.2A2.7 2.7 0 0 1 6.2 5.5H18a2.5 2.5 0 0 1 2.5 2.5v8.5a2.5 2.5 0 0 1-2.5 2.5H6.2a2.7 2.7 0 0 1-2.7-2.7Z',
    },
    { kind: 'path', d: 'M3.5 10h17M16.5 14.2h.01' },
  ],
  history: [
    { kind: 'path', d: 'M3.5 12a8.5 8.5 0 1 0 2.6-6.1' },
    { kind: 'path', d: 'M3.5 4.5V9H8' },
    { kind: 'path', d: 'M12 7.8V12l3 1.8' },
  ],
  crown: [{ kind: 'path', d: 'M3.5 7.5 7 11l5-6.5L17 11l3.5-3.5-1.6 10H5.1Z' }],
  image: [
    { kind: 'rect', x: '3.5', y: '4.5', width: '17', height: '15', rx: '3' },
    { kind: 'circle', cx: '9', cy: '10', r: '1.8' },
    { kind: 'path', d: 'm4.5 17.5 4.2-4.2 3.1 3.1 2.6-2.6 5.1 5.1' },
  ],
  users: [
    { kind: 'circle', cx: '9', cy: '8', r: '3.4' },
    { kind: 'path', d: 'M2.8 20c.4-3.4 3-5.6 6.2-5.6s5.8 2.2 6.2 5.6' },
    { kind: 'path', d: 'M16.2 5.2a3.4 3.4 0 0 1 0 6.3M17.6 14.8c2.1.6 3.4 2.5 3.6 5.2' },
  ],
  compass: [
    { kind: 'circle', cx: '12', cy: '12', r: '9' },
    { kind: 'path', d: 'm15.2 8.8-1.9 4.5-4.5 1.9 1.9-4.5Z' },
  ],
  chat: [{ kind: 'path', d: 'M4 5.5h16v10.2H9.5L5.5 19v-3.3H4Z' }],
  user: [
    { kind: 'circle', cx: '12', cy: '8', r: '3.8' },
    { kind: 'path', d: 'M4.6 20.4c.6-3.9 3.6-6.3 7.4-6.3s6.8 2.4 7.4 6.3' },
  ],
  grad: [
    { kind: 'path', d: 'M12 4 2.8 8.4 12 12.8l9.2-4.4Z' },
    { kind: 'path', d: 'M6.5 10.6v4.6c0 1.7 2.6 3 5.5 3s5.5-1.3 5.5-3v-4.6' },
  ],
  target: [
    { kind: 'circle', cx: '12', cy: '12', r: '8.5' },
    { kind: 'circle', cx: '12', cy: '12', r: '4.5' },
    { kind: 'circle', cx: '12', cy: '12', r: '1' },
  ],
  arrowUp: [{ kind: 'path', d: 'M12 19V5M6 11l6-6 6 6' }],
  pencil: [
    { kind: 'path', d: 'm15.5 4.5 4 4L8 20H4v-4Z' },
    { kind: 'path', d: 'm13.5 6.5 4 4' },
  ],
  verified: [
    {
      kind: 'path',
      d: 'm12 2.8 2.3 1.7 2.8-.2.9 2.7 2.4 1.6-1 2.7 1 2.7-2.4 1.6-.9 2.7-2.8-.2L12 21.2l-2.3-1.7-2.8.2-.9-2.7-2.4-1.6 1-2.7-1-2.7 2.4-1.6.9-2.7 2.8.2Z',
    },
    { kind: 'path', d: 'm9 12 2.2 2.2L15.2 10' },
  ],
} as const satisfies Record<string, readonly GlyphShape[]>;

/**
 * Taken from the table's keys, so a new glyph becomes a valid name by being added there. This
 * works because the table uses `satisfies`: an annotation as a record of strings would widen the
 * names to any string. Removing or renaming a key breaks its users at compile time, among them
 * `GlyphPicture`, which passes its kinds `play` and `volume` on as glyph names.
 */
export type MainTabGlyph = keyof typeof MAIN_TAB_GLYPHS;

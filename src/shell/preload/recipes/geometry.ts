// How much of a list a tab shows without scrolling. These are estimates made before anything is
// laid out; all lengths are in dp.
import type { SocialPostRecord } from '../../../social/api/postRecords';
import type { SocialProfileRecord } from '../../../social/api/profileRecords';

export interface PreloadViewport {
  readonly width: number;
  readonly height: number;
  readonly fontScale: number;
  /** The safe area's insets. */
  readonly top: number;
  /**
   * Both insets lie within height, so they are taken off it.
   */
  readonly bottom: number;
}

const TAB_BAR = 66;
const GUTTERS = 32;
const GRID_GAP = 6;
export const GRID_PICTURES = 9;
export const LISTED_PICTURE_HEIGHT = 220;
const BIO_PLACEHOLDER = '点击添加介绍，让大家认识你…';

/**
 * Text set smaller than normal does not shrink the estimates that use this.
 */
const scaleOf = ({ fontScale }: PreloadViewport) => Math.max(1, fontScale);
const innerWidth = ({ width }: PreloadViewport) => Math.max(1, width - GUTTERS);

/**
 * Spreading counts code points, so an emoji is one character; empty text still takes a line.
 */
const lineCount = (text: string, characterWidth: number, lineWidth: number) =>
  Math.max(1, Math.ceil(([...text].length * characterWidth) / lineWidth));

/** Between the top bar and the tab bar. */
export function contentHeight(viewport: PreloadViewport): number {
  const topBar = Math.max(56, Math.ceil(26 * scaleOf(viewport) + 16));
  return Math.max(1, viewport.height - viewport.top - viewport.bottom - TAB_BAR - topBar);
}

/**
 * A row that is partly visible counts as a whole one; negative space gives none.
 */
export const visibleRows = (space: number, rowHeight: number): number =>
  Math.max(0, Math.ceil(space / Math.max(1, rowHeight)));

export function chatRows(viewport: PreloadViewport): number {
  const { fontScale } = viewport;
  // Uses the raw font scale with minimums of its own. At scale 1 the strip is 124 dp, so 654 dp of
  // content leaves 530, and rows of 83 make seven.
  const onlineStrip = 32 + Math.max(18.75, 22 * fontScale) + 48 + 4 + 18 * fontScale;
  return visibleRows(contentHeight(viewport) - onlineStrip, Math.max(83, 36 + 42 * fontScale));
}

export const onlineAvatars = ({ width }: PreloadViewport): number =>
  visibleRows(width - GUTTERS, 60);

export function dateRows(viewport: PreloadViewport): number {
  const card = Math.max(280, 210 + 70 * scaleOf(viewport)) + 14;
  return visibleRows(contentHeight(viewport) - 52 - 12, card);
}

type PostShape = Pick<SocialPostRecord, 'content' | 'media' | 'media_layout'>;

/**
 * A list stacks all its pictures at a fixed height, whereas a grid stops at nine. One picture
 * takes three quarters of the width, two share a row, and more go in threes: four at width 328
 * give two rows of 105.33 plus a gap, 216.67.
 */
function mediaHeight({ media, media_layout }: PostShape, width: number): number {
  const all = media?.length ?? 0;
  if (media_layout === 'list') return all * LISTED_PICTURE_HEIGHT;
  const count = Math.min(GRID_PICTURES, all);
  if (count <= 1) return count * width * 0.75;
  const columns = count === 2 ? 2 : 3;
  const side = (width - GRID_GAP * (columns - 1)) / columns;
  // Each row brings a gap, and the one after the last row is taken off again.
  return Math.ceil(count / columns) * (side + GRID_GAP) - GRID_GAP;
}

export function communityCardHeight(post: PostShape, viewport: PreloadViewport): number {
  const scale = scaleOf(viewport);
  const width = innerWidth(viewport);
  // Text counts for four lines at most, and a post without text for none.
  const lines = post.content ? Math.min(4, lineCount(post.content, 7 * scale, width)) : 0;
  const media = mediaHeight(post, width);
  return 136 + lines * 22.4 * scale + (media === 0 ? 0 : media + 10);
}

/** What the profile's header leaves of the screen for the person's posts. */
export function profileActivitySpace(
  viewport: PreloadViewport,
  profile: Partial<SocialProfileRecord> | null | undefined,
): number {
  // A profile not yet loaded is measured as an empty one, with one line of name and the
  // placeholder bio.
  const { display_name, languages, gender, age, city, bio } = profile ?? {};
  const scale = scaleOf(viewport);
  const width = innerWidth(viewport);

  const cover = Math.max(168, Math.max(56, 26 * scale + 16) + viewport.top + 48) - 36;
  const nameLines = lineCount(display_name ?? '', 10.5 * scale, Math.max(1, width - 168));
  const name = Math.max(48, (31.5 * nameLines + 17.25) * scale + 4) + 12;
  const facts = (gender ? 48 : 0) + (age ? 48 : 0) + (city ? 60 : 0);
  // Adds up estimated chip widths and wraps them: two languages with gender, age and city make 176
  // + 156 + 80 = 412, which is two rows at width 328.
  const chipRows = visibleRows(88 * (languages?.length ?? 0) + facts + 80, width);
  const chips = chipRows * (17.25 * scale + 8) + Math.max(0, chipRows - 1) * 6 + 10;
  // An empty bio also takes the placeholder's length.
  const about = lineCount(bio || BIO_PLACEHOLDER, 6.5 * scale, width) * 21.125 * scale + 14;
  const counters = 20 + 40.5 * scale + 16 + 10;
  const shortcuts = 32 + 40 + 6 + 15.75 * scale + 10;
  const tabs = Math.max(45, 21 * scale + 24) + 16 + Math.max(40.25, 20.25 * scale + 20);

  const header = cover + name + chips + about + counters + shortcuts + tabs;
  // A header taller than the screen leaves 0, not a negative space.
  return Math.max(0, viewport.height - viewport.bottom - TAB_BAR - header);
}

/** How many tiles of the profile's three-column grid fill a space. */
export function gridTiles({ width }: PreloadViewport, space: number): number {
  // Whole rows of three, and at least one even without space. At width 360 a tile is about 117 dp,
  // so 300 dp takes three rows, or nine tiles.
  return Math.max(3, visibleRows(space, (width - 8) / 3) * 3);
}

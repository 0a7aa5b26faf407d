/*
 * Turns a glyph's shapes into JSON with a fixed set and order of properties for each kind,
 * whatever order the shape itself has.
 */
import type { GlyphShape } from './mainTabGlyphs';

const PROPERTIES: Readonly<Record<string, readonly string[]>> = {
  path: ['kind', 'd'],
  circle: ['kind', 'cx', 'cy', 'r'],
  rect: ['kind', 'x', 'y', 'width', 'height', 'rx'],
};

/** A glyph as the text that the phone's own icon view reads. */
export function nativeIconGeometry(shapes: readonly GlyphShape[]): string {
  const described = shapes.map((shape) => {
    const properties = PROPERTIES[shape.kind];
    // `MainTabIcon` converts its glyphs while it loads, so an unknown kind fails at import and not
    // at the first drawing.
    if (!properties) throw new Error('Unsupported main-tab icon geometry');
    const values: Readonly<Record<string, string>> = shape;
    return Object.fromEntries(properties.map((property) => [property, values[property]]));
  });
  return JSON.stringify(described);
}

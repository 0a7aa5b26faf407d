/*
 * Pins the exact text that describes a glyph to the phone's view, including the order of
 * properties, and checks that an unknown kind of shape throws.
 */
import { type GlyphShape, MAIN_TAB_GLYPHS } from './mainTabGlyphs';
import { nativeIconGeometry } from './nativeIconGeometry';

test('a glyph becomes text, kind first and its properties in their order', () => {
  expect(nativeIconGeometry(MAIN_TAB_GLYPHS.search)).toBe(
    '[{"kind":"circle","cx":"11","cy":"11","r":"7"},{"kind":"path","d":"m20 20-3.2-3.2"}]',
  );
  // The properties stand in reverse here, which shows that the order comes from the table and not
  // from the shape.
  const [, rect] = [null, { rx: '2', height: '7', width: '7', y: '4', x: '3', kind: 'rect' }];
  expect(nativeIconGeometry([rect as GlyphShape])).toBe(
    '[{"kind":"rect","x":"3","y":"4","width":"7","height":"7","rx":"2"}]',
  );
});

test('a shape that the phone cannot draw is refused', () => {
  const line = { kind: 'line' } as unknown as GlyphShape;
  expect(() => nativeIconGeometry([line])).toThrow('Unsupported main-tab icon geometry');
});

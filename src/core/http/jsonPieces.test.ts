import { holdsLongText, jsonPieces } from './jsonPieces';

const photo = 'QUJD'.repeat(300_000);

test.each([
  ['a photo alone', { base64: photo }],
  ['other fields around it', { gone: undefined, id: 1, base64: photo, more: { list: [null] } }],
  ['escapes, and a pair across every seam', { a: `"${'😀'.repeat(600_000)}\n\\`, b: photo }],
])('the pieces join to the same JSON: %s', async (_name, body) => {
  expect(holdsLongText(body)).toBe(true);
  const pieces = await jsonPieces(body);
  expect(pieces.join('') === JSON.stringify(body)).toBe(true);
  expect(Math.max(...pieces.map(({ length }) => length))).toBeLessThan(photo.length / 4);
});

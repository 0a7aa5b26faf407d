import { legalDocuments } from './legalDocuments';

/** What the operator still has to settle. */
const openPoints = (text: string) => text.match(/\[[^\]]+\]/g)?.length ?? 0;

test.each(
  Object.entries(legalDocuments).flatMap(([name, { sections }]) =>
    sections.map(({ title, body }) => [`${name} ${title.zh}`, body] as const),
  ),
)('%s leaves the same open in both languages, and stays short enough to read', (_, { zh, lo }) => {
  expect(openPoints(lo)).toBe(openPoints(zh));
  expect(zh.length).toBeLessThanOrEqual(210);
  expect(lo.length).toBeLessThanOrEqual(370);
});

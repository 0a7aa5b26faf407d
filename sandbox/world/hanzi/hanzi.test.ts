/*
 * Checks the syllable parser and the character index directly, then the app's own API functions
 * against a connected sandbox. The last test follows one character through search, look-up and
 * radical listing, so that a disagreement between them shows.
 */
import {
  listHanziByRadical,
  listHanziRadicals,
  lookupHanzi,
  searchHanziPinyin,
} from '../../../src/hanzi/data/hanziApi';
import { connectSandbox } from '../../testing';
import { characterIndex, numberedSyllable } from './characterIndex';

// A tone may be written as a mark or as a digit, but both together give null.
test.each([
  ...['ni3', 'NI3', 'nǐ', 'ni\u030c'].map((written) => [written, 'ni3']),
  ...['lv4', 'lu:4', 'lǜ'].map((written) => [written, 'lü4']),
  ['ni', 'ni'],
  ...['nihao', '123', 'nǐ3', ''].map((written) => [written, null]),
] as [string, string | null][])('%s is the syllable %s', (written, syllable) => {
  expect(numberedSyllable(written)).toBe(syllable);
});

test('every reading can be searched for', () => {
  const readings = [...characterIndex().values()].flatMap((one) => one.readings);
  expect(readings.filter((reading) => numberedSyllable(reading) !== reading)).toEqual([]);
});

test.each(['五二', '面面', '死歹', '特牛'])('%s: a character and its radical', (pair) => {
  const [character = '', radical] = pair;
  expect(characterIndex().get(character)).toMatchObject({ radical });
});

test('search, look-up and radicals pass the app’s checks and agree', async () => {
  connectSandbox();
  // These two lines need between 21 and 40 matches for "yi" in the character table.
  expect(await searchHanziPinyin('yi', 40)).toMatchObject({ hasMore: false });
  expect((await searchHanziPinyin('yi', 20)).hasMore).toBe(true);
  // A well-formed syllable that no character has gives an empty list, not an error.
  expect((await searchHanziPinyin('fai')).items).toEqual([]);
  const { id, radical, strokeCount } = await lookupHanzi('好');
  expect((await searchHanziPinyin('hao4')).items[0]).toMatchObject({ id, readings: ['hao4'] });
  const filed = await listHanziByRadical(radical!, strokeCount!, 0);
  expect(filed.items).toContainEqual(expect.objectContaining({ id, character: '好' }));
  // Each character is filed under exactly one radical, so the counts add up to the index's size.
  const counted = (await listHanziRadicals()).reduce((sum, { count }) => sum + count, 0);
  expect(counted).toBe(characterIndex().size);
  await expect(lookupHanzi('龘')).rejects.toMatchObject({ code: 'NOT_FOUND' });
  await expect(lookupHanzi('中文')).rejects.toMatchObject({ code: 'INVALID_ARGUMENT' });
});

import { LAO_FINAL_DESCRIPTIONS, pinyinDescription } from './pinyinDescription';
import { readingLabel } from './readingLabel';

test.each([
  ['Zhong1', 'zhōng'],
  ['hao3', 'hǎo'],
  ['xue2', 'xué'],
  ['shou3', 'shǒu'],
  ['liu2', 'liú'],
  ['gui4', 'guì'],
  ['jiong3', 'jiǒng'],
  ['nu:3', 'nǚ'],
  ['LÜ4', 'lǜ'],
  ['lv5', 'lü'],
  ['r5', 'r'],
  [' ma3 ', 'mǎ'],
  ...['ng2', 'ma', 'ma6', 'mǎ', '你', '', ' ni3 hao3 '].map((text) => [text, text]),
])('%j is labelled %j', (text, label) => {
  expect(readingLabel(text)).toBe(label);
});

test('a description is shown in Lao only when its Chinese is known to the letter', () => {
  const [[zh, lo] = ['', '']] = LAO_FINAL_DESCRIPTIONS;
  expect(LAO_FINAL_DESCRIPTIONS.size).toBe(73);
  expect(pinyinDescription(zh, 'lo')).toEqual({ text: lo, original: false });
  expect(pinyinDescription(zh, 'zh')).toEqual({ text: zh, original: false });
  for (const text of [zh.slice(0, -1), 'constructor']) {
    expect(pinyinDescription(text, 'lo')).toEqual({ text, original: true });
  }
  expect(pinyinDescription('', 'lo')).toBeNull();
});

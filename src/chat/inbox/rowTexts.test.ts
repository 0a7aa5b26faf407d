import { conversationDate } from './conversationDate';
import { avatarGlyph, avatarTone, previewLabel, splitAtMatch } from './rowLook';

const local = (year: number, month: number, day: number, hour = 9) =>
  new Date(year, month - 1, day, hour, 5);
const SUNDAY = local(2026, 4, 19, 12);

test.each([
  [local(2026, 4, 19), SUNDAY, '09:05'],
  [local(2026, 4, 19, 23), SUNDAY, '23:05'],
  [local(2026, 4, 13, 0), SUNDAY, '周一'],
  [local(2026, 4, 12, 23), SUNDAY, '4/12'],
  [local(2026, 4, 19), local(2026, 4, 20), '4/19'],
  [local(2026, 4, 17), local(2026, 4, 14), '周五'],
  [local(2024, 3, 7), SUNDAY, '2024/3/7'],
])('%s, seen on %s, is "%s"', (at, now, label) => {
  expect(conversationDate(at.toISOString(), 'zh', now)).toBe(label);
});

test.each(['2026-04-19', '2026-02-30T09:00Z', null])('%s has no label', (value) => {
  expect(conversationDate(value, 'zh', SUNDAY)).toBe('');
});

test.each([
  ['[语音]', '语音 ', false],
  ['[ສຽງ]  3″', 'ສຽງ 3″', false],
  ['消息已撤回', '↩ 消息已撤回', true],
  ['↩ ຖອນຂໍ້ຄວາມແລ້ວ', '↩ ຖອນຂໍ້ຄວາມແລ້ວ', true],
  ['消息已撤回了吗', '消息已撤回了吗', false],
])('the preview %s reads "%s"', (content, label, recalled) => {
  expect(previewLabel(content)).toEqual({ label, recalled });
});

test.each([
  ['Dao · 小 kai', 'K', 'sourceDBEAFE'],
  ['dao • 小凯', 'D', 'sourceFEF3C7'],
  [' 林晓雨', '林', 'sourceDBEAFE'],
  ['', '?', 'sourceDBEAFE'],
])('"%s" has the letter %s', (name, glyph, background) => {
  expect([avatarGlyph(name), avatarTone(glyph).background]).toEqual([glyph, background]);
});

test.each([
  ['Anna Ann', 'ann', ['', 'Ann', 'a Ann']],
  ['ມະນີວັນ', 'ວ', ['ມະນີ', 'ວັ', 'ນ']],
  ['İİ Kai', 'k', ['İİ ', 'K', 'ai']],
])('in %s, %s is marked', (name, query, parts) => {
  expect(splitAtMatch(name, query)).toEqual(parts);
});

import { searchKey } from '../../core/i18n/laoSpelling';
import type { ChatListEntry } from '../api/records';
import { conversationRow } from './conversationRows';
import { avatarGlyph, avatarTone, previewLabel, splitAtMatch } from './rowLook';

test.each([
  ['[语音]', '语音 ', false],
  ['[ສຽງ]  3″', 'ສຽງ 3″', false],
  ['消息已撤回', '↩ 消息已撤回', true],
  ['↩ ຖອນຂໍ້ຄວາມແລ້ວ', '↩ ຖອນຂໍ້ຄວາມແລ້ວ', true],
  ['消息已撤回了吗', '消息已撤回了吗', false],
])('the preview %s reads "%s"', (content, label, recalled) => {
  expect(previewLabel(content)).toEqual({ label, recalled });
});

test.each<[string, string | null, string, null?]>([
  ['text', null, ''],
  ['image', '[图片]', '[图片]'],
  ['sticker', '[贴纸]', '[贴纸]'],
  ['sticker', null, '当前版本无法显示这条消息'],
  ['none', null, '', null],
])(
  'a last message of the kind %s with the summary %s reads "%s"',
  (summary_type, summary, words, last_message_at: string | null = '2026-01-01T00:00:00Z') => {
    const entry = { summary_type, summary, last_message_at } as ChatListEntry;
    expect(conversationRow(entry, [], 'zh', new Date()).last_message.content).toBe(words);
  },
);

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
  ['ນ້ອຍ ເເກ້ວຄໍາ', 'ແກ້ວ', ['ນ້ອຍ ', 'ເເກ້ວ', 'ຄໍາ']],
  ['ຄໍາ ຄຳ', 'ຄຳ', ['', 'ຄໍາ', ' ຄຳ']],
])('in %s, %s is marked', (name, query, parts) => {
  expect(splitAtMatch(name, searchKey(query))).toEqual(parts);
});

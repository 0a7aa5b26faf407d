import type { AvailableWorkbook } from '../api/reviewRecords';
import { hint, modeFor } from './entries';

test.each([
  [0, 0, 0, '当前没有可练习的内容', '学习后可复习', 'free'],
  [8, 8, 0, '本册已全部练过', '暂无到期内容 · 可复习已练内容\n下次复习：2026-04-15', 'free'],
  [28, 25, 25, '还有3项未练 · 本轮3项', '25项待复习 · 本轮10项', 'due'],
])(
  '%i items, %i covered, %i due',
  (available_count, covered_count, due_count, learn, review, mode) => {
    const book = {
      available_count,
      covered_count,
      due_count,
      next_due_date: '2026-04-15',
    } as AvailableWorkbook;
    expect(hint('learn', book, undefined, 'zh')).toBe(learn);
    expect(hint('review', book, undefined, 'zh')).toBe(review);
    expect(modeFor('review', book)).toBe(mode);
  },
);

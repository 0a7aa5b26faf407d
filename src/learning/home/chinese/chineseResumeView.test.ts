/*
 * Pins down which action, title and hint the resume card gets for a record and a failure, and how
 * a raw progress value is made presentable. Each row holds the two inputs and then the three
 * expected results, with Chinese as the language.
 */
import { NetworkError, NotFoundError, ValidationError } from '../../../core/errors/appError';
import { chineseResumeView, shownPercent } from './chineseResumeView';

const begun = { courseId: 'course', status: 'in_progress', title: '在饭馆', positionLabel: '2/4' };
const reading = { ...begun, recentPosition: { lessonId: 'l', sectionId: 's', itemId: null } };
/**
 * Title and position joined; the fixtures have no lesson title, and the gap leaves no extra
 * separator.
 */
const PLACE = '在饭馆 · 2/4';
/**
 * Also expected for an empty reason, which hides the place but is no text to show.
 */
const CHOOSE = '选择一门中文课程开始学习。';
const LATER = '连接恢复后将自动同步。';

test.each([
  [null, null, 'expression', '开始学中文', CHOOSE],
  [begun, null, 'course', '开始学中文', PLACE],
  [reading, null, 'lesson', '继续上次学习', PLACE],
  [{ ...reading, reason: '' }, null, 'lesson', '继续上次学习', CHOOSE],
  [{ ...reading, status: 'completed' }, null, 'course', '回看已完成课程', PLACE],
  [
    { ...reading, unavailable: true, reason: '已下架' },
    null,
    'expression',
    '课程暂不可用',
    '已下架',
  ],
  [reading, new NetworkError(), 'lesson', '继续上次学习', PLACE],
  [undefined, new NetworkError(), 'wait', '学习记录暂未同步', LATER],
  [reading, new ValidationError(), 'wait', '学习记录暂未同步', LATER],
  [reading, new NotFoundError(), 'expression', '课程暂不可用', LATER],
])('resume card %#', (recent, failure, action, title, hint) => {
  const view = chineseResumeView(recent, failure, false, 'zh');
  expect(view).toEqual({ action, title, hint, loading: false });
});

test('progress is shown as a whole percentage', () => {
  const shown = [33.5, 120, -5, Number.NaN, undefined].map(shownPercent);
  expect(shown).toEqual([34, 100, 0, undefined, undefined]);
});

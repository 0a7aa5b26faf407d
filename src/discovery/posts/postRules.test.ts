import { splitTagLine } from './postRules';
import { relativeTime } from './relativeTime';

test.each([
  ['你好\n\n#一 #二', '你好', '#一 #二'],
  ['你好\r\n#一', '你好', '#一'],
  ['\n#一', '', '#一'],
  ['#一', '#一', null],
  ['你好\n#一 二', '你好\n#一 二', null],
  ['你好\n#一 ', '你好\n#一 ', null],
  ['你好\n#一\n', '你好\n#一\n', null],
  ['你好\n#', '你好\n#', null],
])('the tag line of %j', (content, text, tags) => {
  expect(splitTagLine(content)).toEqual({ text, tags });
});

test.each([
  [-60, '刚刚'],
  [59, '刚刚'],
  [60, '1分钟前'],
  [3600, '1小时前'],
  [86_400, '1天前'],
  [7 * 86_400 - 1, '6天前'],
  [7 * 86_400, '2025/3/7'],
])('%i seconds ago is %s', (seconds, text) => {
  const written = new Date(2025, 2, 7, 12);
  const now = written.getTime() + seconds * 1000;
  expect(relativeTime(written.toISOString(), (zh) => zh, now)).toBe(text);
});

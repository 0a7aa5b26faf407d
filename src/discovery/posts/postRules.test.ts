import { splitTagLine } from './postRules';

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

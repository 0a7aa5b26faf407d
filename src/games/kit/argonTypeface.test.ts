import { argonTypeface } from './argonTypeface';

test.each([
  ['abc 你好', 'bold', 'ArgonChineseBold'],
  ['ດີ 好', '600', 'ArgonLaoSemiBold'],
  ['12 tea', undefined, 'ArgonLatinExtraBold'],
  ['tea', '450', 'ArgonLatinRegular'],
  ['🐘', '300', 'NotoColorEmoji'],
])('%s at weight %s', (text, weight, family) => {
  expect(argonTypeface(text, weight)).toBe(family);
});

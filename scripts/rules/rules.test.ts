/*
 * Feeds short sources to sourceFaults and a small table to foldersOnCircles, without reading the
 * files named. The path alone tells which folder a source belongs to and whether it counts as test
 * code or as a browser twin. The import table behind the first test is the real one, so a change
 * there can turn a row around.
 */
import { foldersOnCircles } from './importTable';
import { sourceFaults } from './sourceRules';

test.each([
  ['src/hanzi/a/b.ts', "import { x } from '../../pinyin/x';", null],
  ['src/hanzi/a/b.ts', "import { x } from '../../account/x';", null],
  ['src/shell/b.ts', "const x = require('../chat/x');", null],
  ['src/ui/b.ts', "const logo = require('../../assets/logo.png');", null],
  ['src/chat/b.test.ts', "import { x } from '../../sandbox/x';", null],
  ['src/core/b.ts', "/**\n * Not from '../ui/x', and no toSorted.\n */", null],
  ['src/platform/b.web.ts', 'list.toSorted();', null],
  ['src/pinyin/a/b.ts', "import type {\n  X,\n} from '../../hanzi/x';", ':3: pinyin may not'],
  ['src/dates/b.ts', "export * from '../chat/x';", 'dates may not import chat'],
  ['src/core/b.ts', "const x = () => require('../ui');", 'core may not import ui'],
  ['src/account/b.ts', "await import('../wallet/x');", 'account may not import wallet'],
  ['src/chat/b.test.ts', "import '../shell/x';", 'chat may not import shell'],
  ['src/chat/b.ts', "import { x } from '../../sandbox/x';", 'may not import sandbox'],
  ['src/utils/b.ts', '', 'src/utils is not in'],
  ['src/chat/b.ts', '// Newest first.\nlist.toSorted();', ':2: Hermes'],
  ['src/chat/b.ts', "new Intl.Segmenter('lo');", 'lacks Intl.Segmenter'],
])('%s: %p', (file, source, fault) => {
  // A null demands an empty list; a text demands exactly one fault containing it, so a second
  // fault fails the row.
  expect(sourceFaults(file, source)).toEqual(fault ? [expect.stringContaining(fault)] : []);
});

test('a circle in the table is found', () => {
  // core imports nothing and drops out first; chat and dates keep each other in.
  const table = new Map(Object.entries({ core: [], chat: ['core', 'dates'], dates: ['chat'] }));
  expect(foldersOnCircles(table)).toEqual(['chat', 'dates']);
});

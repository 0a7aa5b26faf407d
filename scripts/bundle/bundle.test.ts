/*
 * Checks the three build steps of this folder by running or comparing what they produce: the
 * cutting of a bundle into scripts, the plainer form of exports, and the loading of default
 * imports at first use. Small sources written here stand in for real modules, and a bare `vm`
 * context takes the browser's place.
 */
import { runInNewContext } from 'node:vm';

const { transformSync } = require('@babel/core');
const { cutBundle } = require('./browserScripts');

test('the scripts of a bundle run as the bundle would, each line in its old place', () => {
  const paths = ['/src/chat/screens.ts', '/node_modules/react/index.js', '/src/core/errors.ts'];
  // Module 0 holds a line break inside its text, so a cut at every line would tear it apart.
  // Module 2 has the other form of dependency list, an object.
  const bundle = [
    'var made = {}, ran = [], __d = (make, id) => { made[id] = make }, __r = (id) => ran.push(made[id]());',
    '__d(function(){return `two\nlines`},0,[]);',
    '__d(function(){return "react"},1,[0,2]);',
    '__d(function(){return "core"},2,{"0":1,"paths":{}});',
    '__r(0);\n__r(1);\n__r(2);',
  ].join('\n');
  const scripts: { name: string; source: string }[] = cutBundle(bundle, (id: number) => paths[id]);

  // All scripts share this one context, as scripts of a page share their globals. `start` comes
  // last, when every module has been defined.
  const page = { ran: [] };
  for (const { source } of scripts) runInNewContext(source, page);
  expect(page.ran).toEqual(['two\nlines', 'react', 'core']);
  const holder = (text: string) => scripts.find(({ source }) => source.includes(text))?.name;
  expect(['lines`', '"react"', '"core"', '__r(2)'].map(holder)).toEqual([
    'rest',
    'react',
    'ground',
    'start',
  ]);
  // Eight lines in each script, as in the bundle.
  for (const { source } of scripts)
    expect(source.split('\n').length).toBe(bundle.split('\n').length);
});

// A function is exported ahead of the other code because it is hoisted; a class only after its
// definition. A `let` that changes later, a re-export and a default export stay as written.
test.each([
  ['export const a = 1, { b } = c;', 'const a=1,{b}=c;exports.a=a;exports.b=b;'],
  ['use(); export function f() {}', 'exports.f=f;use();function f(){}'],
  ['export class A {}', 'class A{}exports.A=A;'],
  ['export let n = 0; const add = () => n++;', 'export let n=0;const add=()=>n++;'],
  ['export { a } from "b"; export default 1;', 'export{a}from"b";export default 1;'],
])('exports of %s', (source, compiled) => {
  const plugins = [require('./plainExports')];
  expect(transformSync(source, { plugins, configFile: false, minified: true }).code).toBe(compiled);
});

test('a default import is loaded at its first use, once, whatever kind of module it is', () => {
  const modules: Record<string, unknown> = {
    './Dialog': { __esModule: true, default: class Dialog {} },
    './double': (value: number) => 2 * value,
    './List': { __esModule: true, default: 'list' },
  };
  // The parameter named `Dialog` hides the import and must be left alone.
  const source = `
    import Dialog from './Dialog';
    import double from './double';
    import List from './List';
    ({ List, open: () => new Dialog(), twice: (Dialog) => double(double(Dialog)) });`;
  // The file name makes this a catalogue, where `List` becomes a getter and loads only when read.
  const { code } = transformSync(source, {
    filename: '/Animated/Animated.js',
    plugins: [require('./lazyDefaults')],
    configFile: false,
  });
  const loaded: string[] = [];
  const made = runInNewContext(code, {
    // `push` returns the new length, never 0, so the module always follows.
    require: (name: string) => loaded.push(name) && modules[name],
  });
  expect(loaded).toEqual([]);
  // Doubling 3 twice gives 12. `./double` is a plain function and is taken whole; the others give
  // their `default`.
  expect([made.twice(3), made.open().constructor.name, made.List]).toEqual([12, 'Dialog', 'list']);
  // `double` is used twice but loaded once, and the order is that of first use.
  expect(loaded).toEqual(['./double', './Dialog', './List']);
});

// The first only passes its import on; the second names a package that is not among the deferred
// ones.
test.each(['import A from"./a";export{A};', 'import A from"a-package";use(A);'])(
  'the import stays in %s',
  (source) => {
    const plugins = [require('./lazyDefaults')];
    expect(transformSync(source, { plugins, configFile: false, minified: true }).code).toBe(source);
  },
);

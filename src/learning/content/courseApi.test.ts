import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { courseApi as api } from './courseApi';

async function everyOutline() {
  const catalogs = [
    api.getCatalog('lo'),
    api.getCatalog('zh'),
    api.getCatalog('zh', 'pinyin'),
    api.getCatalog('zh', 'basic_expression'),
  ];
  const courses = (await Promise.all(catalogs)).flat();
  return Promise.all(courses.map(({ id }) => api.getStructure(id)));
}

test.each<[string, () => Promise<unknown>, object]>([
  ['catalog', () => api.getCatalog(), { items: [null] }],
  ['outline without its course', everyOutline, { course: undefined }],
  ['outline with a bare stage', everyOutline, { stages: [{ id: 'a', title: 'a' }] }],
])('%s: a sound answer passes, a spoiled one is refused', (_, read, spoil) =>
  expectChecked(connectSandbox().sandbox, read, spoil),
);

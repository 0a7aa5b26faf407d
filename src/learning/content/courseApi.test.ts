/*
 * Checks the course calls against the sandbox server, with its own content and with answers
 * spoiled on purpose. The first tests pair a read with a change that must make it fail; the last
 * two replace the whole answer and state exactly what a lesson may lack and still be read.
 */
import { expectChecked } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { courseApi as api } from './courseApi';

/**
 * Fetches the outline of every course these four catalogs list, so that a shape stricter than the
 * content shows up. A course in two catalogs is read twice.
 */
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

test.each([
  { type: 'text', body: null },
  { type: 'dialogue', roles: [] },
  { type: 'content', material: { meanings: [], audio: { status: 'available' } } },
])('every lesson passes, but none with the item %j', async (item) => {
  const { sandbox } = connectSandbox();
  const all = sandbox.world.content.courses.published.flatMap(({ lessons }) => lessons);
  // Forbidden lessons are left out, as `read` needs an answer for each one it asks for.
  const open = all.filter(({ forbidden }) => !forbidden);
  const read = () => Promise.all(open.map(({ id }) => api.getLessonContent(id)));
  await expectChecked(sandbox, read, { sections: [{ items: [item] }] });
});

// The text without a body is dropped, while the word passes even with its material null.
test('an item that cannot be read leaves the rest of its lesson', async () => {
  const word = { type: 'content', material: null };
  const sections = [{ items: [{ type: 'text', body: null }, word] }];
  connectSandbox().sandbox.switches.add({ path: '/api/v1/*', answer: { data: { sections } } });
  await expect(api.getLessonContent('a')).resolves.toEqual({ sections: [{ items: [word] }] });
});

test('a lesson may lack its titles and hold items of a new kind', async () => {
  const data = { title: null, sections: [{ items: [{ type: 'video' }, { material: null }] }] };
  connectSandbox().sandbox.switches.add({ path: '/api/v1/content/*', answer: { data } });
  await expect(api.getLessonContent('a')).resolves.toEqual(data);
});

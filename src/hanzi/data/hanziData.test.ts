import { connectSandbox } from '../../../sandbox/testing';
import { ForbiddenError, NetworkError } from '../../core/errors/appError';
import { learningApi } from '../../learning/data/learningApi';
import type { CursorPage, DictionaryHistoryRecord } from '../../learning/data/learningRecords';
import { later, settle, testScope } from '../../learning/data/testing';
import { createDictionaryHistory } from './dictionaryHistory';
import { listHanziByRadical, listHanziRadicals, lookupHanzi, searchHanziPinyin } from './hanziApi';
import { createViewRecorder } from './viewRecorder';

const API = '/api/v1/content/chinese-dictionary';
const HISTORY = '/api/v1/learning/dictionary/history';

describe('the reads', () => {
  test.each([
    [
      'markup',
      {
        strokes: ['M 0 0"/><script>'],
        medians: [
          [
            [0, 0],
            [1, 1],
          ],
        ],
      },
    ],
    [
      'too few medians',
      {
        medians: [
          [
            [0, 0],
            [1, 1],
          ],
        ],
      },
    ],
    ['another character', { character: '大' }],
  ])('stroke data with %s is dropped, and the entry stays', async (_, fault) => {
    const { sandbox } = connectSandbox();
    const entry = sandbox.world.hanzi.lookup('好');
    expect((await lookupHanzi(' 好 ')).references?.[0]?.graphics?.strokes).toHaveLength(6);
    Object.assign(entry.references![0]!.graphics!, fault);
    sandbox.switches.add({
      path: `${API}/lookup`,
      answer: { status: 200, code: 'OK', data: entry },
    });
    expect(await lookupHanzi('好')).toMatchObject({ references: [{ graphics: null }] });
  });

  test('a second dictionary that describes the character leaves the first', async () => {
    const { sandbox } = connectSandbox();
    const entry = sandbox.world.hanzi.lookup('好');
    const references = [{ id: entry.id, source: 'cedict' }, ...(entry.references ?? [])];
    sandbox.switches.add({ path: `${API}/lookup`, answer: { data: { ...entry, references } } });
    expect(await lookupHanzi('好')).toMatchObject({ references: [{ source: 'makemeahanzi' }] });
  });

  test.each([
    [0, 19, 19],
    [0, 0, null],
    [20, 0, 0],
  ])('of a page from %d on, %d characters can be read', async (offset, known, shown) => {
    const { sandbox, call } = connectSandbox();
    const { data } = await call(`${API}/search?pinyin=yi&offset=${offset}`);
    const items = data.items.map((item: object, index: number) => (index < known ? item : {}));
    sandbox.switches.add({ path: `${API}/search`, answer: { data: { ...data, items } } });
    const page = await searchHanziPinyin('yi', offset).catch(() => null);
    expect(page?.items.length ?? null).toBe(shown);
    if (page) expect(page.nextOffset).toBe(offset + 20);
  });

  test.each([
    ['Invalid Hanzi response', () => lookupHanzi('大'), 'lookup?character=好'],
    ['Invalid pinyin page', () => searchHanziPinyin('yi'), 'search?pinyin=yi&offset=20'],
    ['Invalid radical page', () => listHanziByRadical('口', 5, 0), 'by-radical?radical=口'],
    ['Invalid radical page', () => listHanziByRadical('女', undefined, 0), 'by-radical?radical=口'],
    ['Invalid radical response', () => listHanziRadicals(), 'search?pinyin=yi'],
  ])('the answer to another question is refused: %s', async (message, read, other) => {
    const { sandbox, call } = connectSandbox();
    const { data } = await call(`${API}/${other}`);
    sandbox.switches.add({ path: `${API}/*`, answer: { status: 200, code: 'OK', data } });
    await expect(read()).rejects.toMatchObject({ message, code: 'INVALID_RESPONSE_SHAPE' });
  });
});

describe('the history', () => {
  const pageOf = (...texts: string[]) =>
    ({
      items: texts.map((queryText) => ({ queryText })),
      nextCursor: 'next',
    }) as unknown as CursorPage<DictionaryHistoryRecord>;
  function setUp() {
    const ports = { history: jest.fn(), clearHistory: jest.fn(), lookup: jest.fn() };
    ports.lookup.mockImplementation(async (character) => {
      if (character === '它') throw new Error('lost');
      return { character };
    });
    return { ports, history: createDictionaryHistory(testScope().scope, ports) };
  }

  test('looks up the first five single letters, and bears a failed one', async () => {
    const { ports, history } = setUp();
    ports.history.mockResolvedValue(pageOf('我', '你', '我', '他好', '她', '它', '们', '大'));
    await history.load();
    expect([...history.getSnapshot().details.keys()]).toEqual([...'我你她们']);
  });

  const [lost, refused] = [new NetworkError(), new ForbiddenError()];
  test.each([
    ['was refused', refused, pageOf(), { error: 'clear', items: ['我'] }],
    ['lost its answer, and was applied', lost, pageOf(), { error: null, items: [] }],
    ['never arrived', lost, pageOf('我'), { error: 'clear', items: ['我'] }],
    ['left nothing to be read', lost, lost, { error: 'load', items: ['我'] }],
  ])('a clear that %s', async (_, failure, list, { error, items }) => {
    const { ports, history } = setUp();
    ports.history.mockResolvedValueOnce(pageOf('我'));
    await history.load();
    ports.history.mockImplementation(async () => {
      if (list instanceof Error) throw list;
      return list;
    });
    ports.clearHistory.mockRejectedValue(failure);
    expect(await history.clear()).toBe(items.length === 0);
    expect(history.getSnapshot()).toMatchObject({ error, clearing: false });
    expect(history.getSnapshot().items.map(({ queryText }) => queryText)).toEqual(items);
  });

  test('a clear outlasts a running load, and a leaving of the screen', async () => {
    const { ports, history } = setUp();
    const [slow, cleared] = [later<unknown>(), later()];
    ports.history.mockResolvedValueOnce(pageOf('hao')).mockReturnValue(slow.promise);
    ports.clearHistory.mockReturnValue(cleared.promise);
    await history.load();
    void history.load(true);
    void history.clear();
    history.suspend();
    cleared.resolve();
    slow.resolve(pageOf('ni'));
    await settle();
    expect(history.getSnapshot()).toMatchObject({ items: [], nextCursor: null, clearing: false });
  });

  test('a view is recorded once, also when its answer was lost', async () => {
    const { sandbox, account } = connectSandbox({ as: 'xiaoyu' });
    const recorder = createViewRecorder(testScope().scope, learningApi.recordHistory);
    sandbox.switches.add({ path: HISTORY, times: 1, drop: 'after' });
    await recorder.record('爱', null);
    expect(recorder.getSnapshot()).not.toBeNull();
    await Promise.all([recorder.record('爱', null), recorder.record('爱', null)]);
    await recorder.record('爱', null);
    expect(sandbox.switches.callsOf(HISTORY)).toHaveLength(2);
    const { searches } = sandbox.world.learning.of(account).history;
    expect(searches.filter(({ queryText }) => queryText === '爱')).toHaveLength(1);
  });
});

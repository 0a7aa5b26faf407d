import { later, settle, testScope } from '../../learning/data/testing';
import type { PinyinMatchPage } from '../data/hanziRecords';
import { HanziSearchController } from './HanziSearchController';

const pageOf = (letters: string, offset = 0): PinyinMatchPage => ({
  items: [...letters].map((character) => ({
    id: null,
    revisionId: null,
    character,
    readings: ['a'],
  })),
  total: 99,
  offset,
  nextOffset: offset + letters.length,
  limit: 20,
  hasMore: true,
});

function setUp() {
  const session = testScope();
  let keys = 0;
  const ports = {
    pinyin: jest.fn().mockResolvedValue(pageOf('你')),
    record: jest.fn().mockResolvedValue(undefined),
    key: () => `key-${++keys}`,
    open: jest.fn(),
    saved: jest.fn(),
  };
  const controller = new HanziSearchController(session.scope, ports);
  function search(text: string) {
    controller.setText(text);
    return controller.submit();
  }
  const found = () =>
    controller
      .getSnapshot()
      .pinyin?.items.map((one) => one.character)
      .join('');
  return { session, ports, controller, search, found };
}

test.each([
  [' 𠮷 ', 'opened'],
  ['好好', 'choices'],
  ['𠮷'.repeat(256), 'choices'],
  ...['NI3', 'ni\u030c', 'lu:4', '123'].map((text) => [text, 'pinyin']),
  ...['', 'ni hao', 'ni6', '好'.repeat(257)].map((text) => [text, 'invalid']),
])('query %# ends as it should', async (text, outcome) => {
  const { ports, controller, search } = setUp();
  await search(text);
  const { error, choices } = controller.getSnapshot();
  const opened = ports.open.mock.calls.length > 0;
  expect(error ?? (opened ? 'opened' : choices ? 'choices' : 'pinyin')).toBe(outcome);
  expect(ports.record).toHaveBeenCalledTimes(['choices', 'pinyin'].includes(outcome) ? 1 : 0);
});

test('a slow first search never replaces a second', async () => {
  const { ports, search, found } = setUp();
  const slow = later<PinyinMatchPage>();
  ports.pinyin.mockReturnValueOnce(slow.promise);
  const first = search('hao');
  await search('ni');
  slow.resolve(pageOf('好'));
  await first;
  expect(found()).toBe('你');
  expect(ports.record.mock.calls).toEqual([['ni', 'key-1']]);
});

test('further pages add new characters only, and advance by their whole length', async () => {
  const { ports, controller, search, found } = setUp();
  await search('ni');
  ports.pinyin.mockResolvedValueOnce(pageOf('你泥', 1)).mockRejectedValueOnce(new Error('lost'));
  await controller.more();
  await controller.more();
  expect(ports.pinyin.mock.calls.map(([, offset]) => offset)).toEqual([0, 1, 3]);
  expect([found(), controller.getSnapshot().error]).toEqual(['你泥', 'network']);
});

test('a failed record is retried under its key, also after a visit to a detail', async () => {
  const { ports, controller, search } = setUp();
  ports.record.mockRejectedValueOnce(new Error('lost'));
  await search('ni');
  controller.select('你');
  controller.dispose();
  controller.activate();
  await controller.save();
  expect(ports.record.mock.calls.map(([, key]) => key)).toEqual(['key-1', 'key-1']);
  expect(controller.getSnapshot().error).toBeNull();
});

test('a record waits for the session’s restore, and for the write before it', async () => {
  const { session, ports, search } = setUp();
  const slow = later();
  ports.record.mockReturnValueOnce(slow.promise);
  session.interrupt();
  void search('你好');
  await settle();
  expect(ports.record).not.toHaveBeenCalled();
  session.restore();
  await settle();
  await search('再见');
  slow.resolve();
  await settle();
  expect(ports.record.mock.calls.map(([query]) => query)).toEqual(['你好', '再见']);
});

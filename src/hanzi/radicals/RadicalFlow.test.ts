import { later } from '../../learning/data/testing';
import { RadicalFlow, strokeFilters } from './RadicalFlow';

const pageOf = (letters: string) => ({
  items: [...letters].map((character) => ({ character })),
  offset: 0,
  hasMore: false,
});

async function setUp() {
  const api = {
    catalog: jest.fn().mockResolvedValue([{ radical: '口', count: 2, strokeCounts: [5, 120] }]),
    page: jest.fn().mockResolvedValue(pageOf('叫')),
  };
  const flow = new RadicalFlow(api);
  await flow.refresh();
  const shown = () =>
    flow
      .getSnapshot()
      .items.map((one) => one.character)
      .join('');
  return { api, flow, shown };
}

test('a late page is dropped; a return keeps the filter, unless the radical is gone', async () => {
  const { api, flow, shown } = await setUp();
  const slow = later<unknown>();
  api.page.mockReturnValueOnce(slow.promise);
  const unfiltered = flow.select('口');
  await flow.filter(5);
  slow.resolve(pageOf('吗'));
  await unfiltered;
  expect([shown(), strokeFilters(flow.getSnapshot())]).toEqual(['叫', [5]]);

  await flow.refresh();
  expect(api.page).toHaveBeenLastCalledWith('口', 5, 0, expect.anything());
  api.catalog.mockResolvedValue([]);
  await flow.refresh();
  expect(flow.getSnapshot()).toMatchObject({ radical: null, items: [] });
});

test('a page cut off by leaving is read again although the catalogue fails', async () => {
  const { api, flow, shown } = await setUp();
  void flow.select('口');
  flow.suspend();
  api.catalog.mockRejectedValue(new Error('lost'));
  await flow.refresh();
  expect([shown(), flow.getSnapshot().catalogError]).toEqual(['叫', true]);
});

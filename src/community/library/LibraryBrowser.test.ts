/*
 * Drives a `LibraryBrowser` through fake ports and reads the outcome from its snapshot and from
 * the recorded calls. The fake library makes up its pages from the request alone, so an expected
 * list of photos can be built with the same helper. The tests cover paging, changing album,
 * handing over the selection and returning to the app.
 */
import type { LibraryPhoto, PageWish } from '../../platform/photoLibraryTypes';
import { LibraryBrowser, type LibraryPorts } from './LibraryBrowser';

const permission = { granted: true, status: 'granted', canAskAgain: true, limited: false } as const;
/**
 * A zero timer fires after the pending promise callbacks, so chains of awaits on resolved fakes
 * have run to their end by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const photo = (id: string): LibraryPhoto => ({
  id,
  filename: id,
  uri: id,
  thumbnail: id,
  width: 4,
  height: 3,
});

/**
 * The cursor is the index of the next photo, as a string. A request for 90 after `18` gives
 * `all-18` to `all-107` and the cursor `108`.
 */
function pageOf({ first, after = '0', albumId = 'all' }: PageWish) {
  const from = Number(after);
  const assets = Array.from({ length: first }, (_, at) => photo(`${albumId}-${from + at}`));
  const totalCount = albumId === 'all' ? 500 : 200;
  return { assets, totalCount, endCursor: String(from + first), hasNextPage: true };
}

/**
 * The given ports are spread last and so replace the defaults; `library` is returned for its
 * mocks.
 */
function open(ports: Partial<LibraryPorts> = {}) {
  const library = {
    permission: async () => permission,
    requestPermission: jest.fn(async () => permission),
    extendAccess: async () => {},
    albums: async () => [],
    page: jest.fn(async (wish: PageWish) => pageOf(wish)),
    open: jest.fn(async () => {}),
    onChange: () => () => {},
  };
  const select = jest.fn();
  const takePhoto = async () => null;
  const browser = new LibraryBrowser({ remaining: 9, library, select, takePhoto, ...ports });
  return { browser, library, select };
}

test('it pages on from the preview, once it is active and uncovered', async () => {
  const { browser, library } = open({ preview: { permission, page: pageOf({ first: 18 }) } });
  browser.setCovered(true);
  // Neither active nor uncovered yet, so the wish is only remembered. It is carried out when the
  // cover goes.
  browser.wantMore();
  browser.setActive(true);
  await settle();
  expect(library.page).not.toHaveBeenCalled();
  browser.setCovered(false);
  await settle();
  // The 18 photos of the preview plus one later page of 90.
  expect(browser.getSnapshot().photos).toEqual(pageOf({ first: 108 }).assets);
});

test('another album drops a late page and keeps the selection, which is handed over in its order', async () => {
  const { browser, library, select } = open({ remaining: 2 });
  browser.setActive(true);
  await settle();
  browser.toggle(photo('all-5'));
  // Starts a page read of the whole library that is still under way when the album changes.
  browser.wantMore();
  browser.chooseAlbum({ id: 'trip', title: '', assetCount: 200 });
  await settle();
  browser.toggle(photo('trip-0'));
  browser.toggle(photo('trip-1'));
  const { assets } = pageOf({ first: 18, albumId: 'trip' });
  // The total stays 500 although the album has 200. `trip-1` would be a third photo where two are
  // allowed, so it only raises the limit notice.
  expect(browser.getSnapshot()).toMatchObject({ photos: assets, total: 500, limitShown: true });

  // The first hand-over fails and keeps the selection, so the second can succeed with the same
  // photos.
  library.open.mockRejectedValueOnce(new Error('Gone'));
  await browser.finish();
  expect(browser.getSnapshot()).toMatchObject({ busy: false, failure: { operation: true } });
  await browser.finish();
  expect(select.mock.calls).toMatchObject([[[{ id: 'all-5' }, { id: 'trip-0' }]]]);
});

test('a return from the permission dialog or the camera reloads nothing; any other does', async () => {
  const { browser, library, select } = open();
  for (const errand of [() => browser.setActive(true), browser.capture]) {
    void errand();
    // One turn lets the load get past its wait for `prepare` and into the permission request. The
    // camera's errand begins synchronously and needs no such wait.
    if (errand !== browser.capture) await Promise.resolve();
    browser.appLeft();
    await settle();
    browser.appReturned();
  }
  await settle();
  expect(library.requestPermission).toHaveBeenCalledTimes(1);
  // The fake camera gives null, so nothing is handed over.
  expect(select).not.toHaveBeenCalled();

  browser.appLeft();
  browser.appReturned();
  await settle();
  // This time the app left without an errand, so its return reloads and asks again.
  expect(library.requestPermission).toHaveBeenCalledTimes(2);
});

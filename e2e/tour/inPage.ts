// Runs in the page before the app does: it opens screens, knows when one is at rest, and reads it.
import { navigation } from '../kit/navigationInPage';

const CONTROLS = `button, a[href], input, textarea, select, [role="button"], [role="tab"],
  [role="radio"], [role="checkbox"], [role="switch"], [role="link"], [role="menuitem"],
  [role="slider"]`;
const LEAKED = /undefined|NaN|\[object/;
/** Something that pulses never comes to rest. */
const LONGEST_MOTION_MS = 700;
const QUIET_FRAMES = 4;

let requests = 0;
const send = window.fetch.bind(window);
window.fetch = (...request) => {
  requests += 1;
  return send(...request).finally(() => {
    requests -= 1;
  });
};
// The app's calls to its backend go this way.
const sendCall = XMLHttpRequest.prototype.send;
XMLHttpRequest.prototype.send = function (body) {
  sendCall.call(this, body);
  requests += 1;
  this.addEventListener('loadend', () => {
    requests -= 1;
  });
};

export const route = () => navigation()?.getCurrentRoute()?.name;

/** Opens a screen in place of all that lies over the first one, or on top of all. */
export function open(name: string, params: object | undefined, onTop: boolean): void {
  const app = navigation();
  const first = app?.getRootState().routes[0];
  if (!app || !first) throw new Error('The page has no navigation.');
  const routes = name === 'MainTabs' ? [first] : [first, { name, params }];
  if (!onTop) app.resetRoot({ index: routes.length - 1, routes });
  if (onTop || name === 'MainTabs') app.navigate(name, params);
}

/** As when a link arrives while the app runs. */
export function follow(path: string): void {
  history.pushState(null, '', path);
  dispatchEvent(new PopStateEvent('popstate'));
}

const isShown = (element: Element) =>
  element.checkVisibility({ opacityProperty: true, visibilityProperty: true });

const shown = (selector: string) => [...document.querySelectorAll(selector)].filter(isShown);

function isInWindow(element: Element): boolean {
  const { top, bottom, left, right } = element.getBoundingClientRect();
  return bottom > 0 && top < innerHeight && right > 0 && left < innerWidth;
}

const isLoading = () =>
  requests > 0 ||
  document.fonts.status === 'loading' ||
  shown('[aria-busy="true"]:not([aria-valuenow])').some(isInWindow);

/** Ends when nothing is being read and the page has stopped changing; false if it goes on loading. */
export async function rest(patience: number): Promise<boolean> {
  const began = performance.now();
  let loadedAt = began;
  let quiet = 0;
  const changes = new MutationObserver(() => {
    if (performance.now() - loadedAt < LONGEST_MOTION_MS) quiet = 0;
  });
  changes.observe(document.body, { subtree: true, childList: true, attributes: true });
  while (quiet < QUIET_FRAMES && performance.now() - began < patience) {
    await new Promise(requestAnimationFrame);
    quiet += 1;
    if (isLoading()) [quiet, loadedAt] = [0, performance.now()];
  }
  changes.disconnect();
  return quiet >= QUIET_FRAMES;
}

function describe(element: Element): string {
  const within = element.closest('[data-testid]')?.getAttribute('data-testid');
  const words = element.getAttribute('aria-label') ?? element.textContent ?? '';
  return `${element.getAttribute('role') ?? element.localName} "${words.slice(0, 30)}" in ${within}`;
}

function hasName(element: Element): boolean {
  if (element.getAttribute('aria-hidden') === 'true') return false;
  const labels = (element.getAttribute('aria-labelledby') ?? '').split(' ');
  const words = [
    ...['aria-label', 'alt', 'placeholder'].map((name) => element.getAttribute(name)),
    ...labels.map((id) => document.getElementById(id)?.textContent),
    ...[...element.childNodes].map((node) => (node instanceof Text ? node.data : null)),
  ];
  return words.some((word) => word?.trim()) || [...element.children].some(hasName);
}

/** Partly beside the window, and nothing around it scrolls sideways to bring it in. */
function sticksOut(element: Element): boolean {
  const { left, right } = element.getBoundingClientRect();
  const width = document.documentElement.clientWidth;
  if (right <= 1 || left >= width - 1 || (left >= -1 && right <= width + 1)) return false;
  for (let box = element.parentElement; box; box = box.parentElement) {
    const { overflowX, textOverflow } = getComputedStyle(box);
    if (/auto|scroll/.test(overflowX) || textOverflow === 'ellipsis') return false;
  }
  return true;
}

/** What is wrong with the page as it stands. */
export function faults(): string[] {
  const { scrollWidth, clientWidth } = document.documentElement;
  const texts = shown('[dir]').filter(({ textContent }) => textContent?.trim());
  const controls = shown(CONTROLS).filter((one) => !one.closest('[aria-hidden="true"]'));
  const said = [
    ...texts.map(({ textContent }) => textContent),
    ...shown('[aria-label]').map((one) => one.getAttribute('aria-label')),
    ...shown('input, textarea').map((one) => (one as HTMLInputElement).value),
  ];
  return [
    ...(document.querySelector('[data-testid^="error-boundary"]') ? ['the error page shows'] : []),
    ...(texts.length === 0 ? ['there is nothing to read'] : []),
    ...(scrollWidth > clientWidth ? [`the page is ${scrollWidth} wide`] : []),
    ...[...texts, ...controls].filter(sticksOut).map((one) => `${describe(one)} leaves the window`),
    ...controls.filter((one) => !hasName(one)).map((one) => `${describe(one)} has no name`),
    ...said.filter((text) => LEAKED.test(text ?? '')).map((text) => `it says "${text}"`),
  ];
}

/** Moves what scrolls by a share of its height; false if there is little more to see. */
export function scroll(share: number): boolean {
  let list = document.elementFromPoint(innerWidth / 2, innerHeight * 0.6);
  for (; list; list = list.parentElement) {
    const hasMore = list.scrollHeight > list.clientHeight * 1.3;
    if (hasMore && /auto|scroll/.test(getComputedStyle(list).overflowY)) break;
  }
  list?.scrollBy(0, list.clientHeight * share);
  return list !== null;
}

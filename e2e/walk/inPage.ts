// Runs in the page before the app does: the walker's eyes, and the phone's word on its network.
import { navigation } from '../kit/navigationInPage';

export interface Control {
  /** The same for the same control on another visit, and for the rows of one list. */
  kind: string;
  name: string;
  x: number;
  y: number;
  /** What a field wants typed; null for what is only pressed. */
  takes: 'text' | 'digits' | null;
  /** What a field holds. */
  value: string;
}

export interface View {
  route: string;
  /** Tells two screens of one route apart. */
  place: string;
  params: object | undefined;
  /** What a finger can reach now. */
  controls: Control[];
  /** The main tabs are in reach, with nothing over them. */
  home: boolean;
  blank: boolean;
  errorPage: boolean;
  scrolls: boolean;
}

const CONTROLS = `button, a[href], input, textarea, [tabindex="0"], [role="button"], [role="tab"],
  [role="radio"], [role="checkbox"], [role="switch"], [role="link"], [role="menuitem"]`;
const OFFLINE = 'walk.offline';

Object.defineProperty(navigator, 'onLine', { get: () => !sessionStorage.getItem(OFFLINE) });

export function setOffline(offline: boolean): void {
  if (offline) sessionStorage.setItem(OFFLINE, 'yes');
  else sessionStorage.removeItem(OFFLINE);
  window.dispatchEvent(new Event(offline ? 'offline' : 'online'));
}

export function open(name: string, params?: object): void {
  navigation()?.navigate(name, params);
}

/** What the browser makes of a finger's tap, without the frames that it waits for in between. */
export function tap(x: number, y: number): void {
  const target = document.elementFromPoint(x, y);
  if (!target) return;
  const spot = { clientX: x, clientY: y, pageX: x, pageY: y, bubbles: true, cancelable: true };
  const finger = [new Touch({ ...spot, identifier: 0, target })];
  const pointer = { ...spot, pointerType: 'touch', isPrimary: true };
  target.dispatchEvent(new PointerEvent('pointerdown', pointer));
  target.dispatchEvent(
    new TouchEvent('touchstart', { ...spot, touches: finger, changedTouches: finger }),
  );
  target.dispatchEvent(new PointerEvent('pointerup', pointer));
  if (!target.dispatchEvent(new TouchEvent('touchend', { ...spot, changedTouches: finger })))
    return;
  target.closest<HTMLElement>(CONTROLS)?.focus({ preventScroll: true });
  target.dispatchEvent(new PointerEvent('click', { ...pointer, detail: 1 }));
}

export function selectAll(): void {
  (document.activeElement as Partial<HTMLInputElement> | null)?.select?.();
}

const isDrawn = (element: Element) =>
  element.checkVisibility({ opacityProperty: true, visibilityProperty: true });

/** The part of an element that lies in the window. */
function boxOf(element: Element) {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const [x, y] = [Math.max(left, 0), Math.max(top, 0)];
  const [width, height] = [Math.min(right, innerWidth) - x, Math.min(bottom, innerHeight) - y];
  return width > 2 && height > 2 ? { x, y, width, height } : null;
}

function controlOf(element: Element): Control[] {
  const box = boxOf(element);
  if (!box || element.matches(':disabled, [aria-disabled="true"]')) return [];
  const x = box.x + box.width / 2;
  // A scrim's middle lies under its dialog.
  const y = [0.5, 0.1, 0.9]
    .map((share) => box.y + box.height * share)
    .find((y) => document.elementFromPoint(x, y)?.closest(CONTROLS) === element);
  if (y === undefined) return [];
  const field = element.matches('textarea, input:not([type="checkbox"], [type="radio"])')
    ? (element as HTMLInputElement)
    : null;
  const label = element.getAttribute('aria-label') ?? field?.placeholder ?? element.textContent;
  const name = (label ?? '').slice(0, 30);
  const testId = element.getAttribute('data-testid');
  const digits = /numeric|decimal|tel/.test(field?.inputMode ?? '');
  const kind = (testId ?? name).replace(/[0-9a-f-]{36}|\d+/g, '#');
  return [
    { kind, name, x, y, takes: field && (digits ? 'digits' : 'text'), value: field?.value ?? '' },
  ];
}

/** Nothing to read or to look at, the tab bar aside. */
function isBlank(): boolean {
  const things = document.body.querySelectorAll('[dir], img, svg, input, textarea, iframe, button');
  return ![...things].some(
    (thing) =>
      (!thing.hasAttribute('dir') || thing.textContent?.trim()) &&
      !thing.closest('[role="tablist"]') &&
      boxOf(thing) &&
      isDrawn(thing),
  );
}

/** What scrolls under the middle of the window. */
function scroller(): Element | null {
  let element = document.elementFromPoint(innerWidth / 2, innerHeight * 0.65);
  for (; element; element = element.parentElement) {
    const overflows = element.scrollHeight > element.clientHeight + 20;
    if (overflows && /auto|scroll/.test(getComputedStyle(element).overflowY)) break;
  }
  return element;
}

/** From the end it returns to the top. */
export function scroll(windows: number): void {
  const list = scroller();
  if (!list) return;
  const before = list.scrollTop;
  list.scrollTop += list.clientHeight * windows;
  if (list.scrollTop === before) list.scrollTop = windows > 0 ? 0 : list.scrollHeight;
}

/** Whether the text stands anywhere on the page, written or typed. */
export function shows(text: string): boolean {
  const fields = [...document.querySelectorAll<HTMLInputElement>('input, textarea')];
  return [document.body.textContent, ...fields.map(({ value }) => value)].some((part) =>
    part?.includes(text),
  );
}

export function look(): View {
  const controls = [...document.querySelectorAll(CONTROLS)].flatMap(controlOf);
  const tabs = [...document.querySelectorAll('[role="tab"][data-testid^="tab-"]')];
  const current = navigation()?.getCurrentRoute();
  return {
    route: current?.name ?? '',
    place: current?.key ?? '',
    params: current?.params,
    controls,
    home: tabs.flatMap(controlOf).length > 0,
    blank: isBlank(),
    errorPage: document.querySelector('[data-testid^="error-boundary-"]') !== null,
    scrolls: scroller() !== null,
  };
}

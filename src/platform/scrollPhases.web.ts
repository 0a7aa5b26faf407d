// react-native-web takes the handlers for drags and flings but never calls them. This watches the
// page for scrolling that a person caused and calls them in the phone's order, for every scroll view
// and list: drag begins, drag ends, fling begins, fling ends. Scrolling by code reports none.

type Phase = 'ScrollBeginDrag' | 'ScrollEndDrag' | 'MomentumScrollBegin' | 'MomentumScrollEnd';

interface ScrollNode extends HTMLElement {
  getScrollResponder(): Record<`scrollResponderHandle${Phase | 'Scroll'}`, (event: object) => void>;
}

interface Movement {
  dragging: boolean;
  rest?: ReturnType<typeof setTimeout>;
  last: { x: number; y: number; at: number };
  velocity: { x: number; y: number };
}

const REST_MS = 150;
/** How long after a key or a turn of the wheel scrolling still counts as caused by it. */
const ECHO_MS = 300;
const SCROLL_KEYS = /^(Arrow\w+|Page\w+|Home|End| )$/;

const moving = new Map<ScrollNode, Movement>();
/** The latest input. A finger or a grip on the scroll bar is held until it lets go. */
let hand: { target: Node; held: boolean; at: number } | null = null;

const isScrollNode = (node: unknown): node is ScrollNode =>
  node instanceof HTMLElement && 'getScrollResponder' in node;

const placeOf = (node: ScrollNode) => ({
  x: node.scrollLeft,
  y: node.scrollTop,
  at: performance.now(),
});

const isHidden = (node: ScrollNode) => node.getClientRects().length === 0;

const known = new WeakSet<ScrollNode>();

/**
 * react-native-web reads where scrolling ended a moment later. For a screen that was left by then the
 * browser says "at the beginning", and on return a list would draw its first rows only.
 */
function keepPlaceWhileHidden(node: ScrollNode): void {
  if (known.has(node)) return;
  known.add(node);
  const responder = node.getScrollResponder();
  const tell = responder.scrollResponderHandleScroll;
  responder.scrollResponderHandleScroll = (event) => {
    if (!isHidden(node)) tell(event);
  };
}

function report(node: ScrollNode, phase: Phase, velocity = { x: 0, y: 0 }): void {
  if (!node.isConnected) return;
  const { x, y } = (isHidden(node) && moving.get(node)?.last) || placeOf(node);
  node.getScrollResponder()[`scrollResponderHandle${phase}`]({
    timeStamp: Date.now(),
    nativeEvent: {
      contentOffset: { x, y },
      contentSize: { width: node.scrollWidth, height: node.scrollHeight },
      layoutMeasurement: { width: node.offsetWidth, height: node.offsetHeight },
      velocity,
    },
  });
}

function endDrag(node: ScrollNode, movement: Movement, velocity?: Movement['velocity']): void {
  movement.dragging = false;
  report(node, 'ScrollEndDrag', velocity);
  report(node, 'MomentumScrollBegin');
}

function awaitRest(node: ScrollNode, movement: Movement): void {
  clearTimeout(movement.rest);
  const rest = setTimeout(() => {
    // A busy page hears of scrolling late: the next frame brings what is outstanding.
    requestAnimationFrame(() => {
      if (movement.rest !== rest) return;
      if (movement.dragging && hand?.held && node.contains(hand.target)) return;
      if (hand && !hand.held && node.contains(hand.target)) hand = null;
      if (movement.dragging) endDrag(node, movement);
      report(node, 'MomentumScrollEnd');
      moving.delete(node);
    });
  }, REST_MS);
  movement.rest = rest;
}

function drag(node: ScrollNode): void {
  const movement = moving.get(node) ?? {
    dragging: false,
    last: placeOf(node),
    velocity: { x: 0, y: 0 },
  };
  moving.set(node, movement);
  awaitRest(node, movement);
  if (movement.dragging) return;
  movement.dragging = true;
  report(node, 'ScrollBeginDrag');
}

function scrolled({ target: node }: Event): void {
  if (!isScrollNode(node)) return;
  keepPlaceWhileHidden(node);
  const now = placeOf(node);
  if (hand && (hand.held || now.at - hand.at < ECHO_MS) && node.contains(hand.target)) drag(node);
  const movement = moving.get(node);
  if (!movement) return;
  const { last } = movement;
  const elapsed = Math.max(1, now.at - last.at);
  // As the phone counts it: the finger's direction, in pixels a millisecond.
  movement.velocity = { x: (last.x - now.x) / elapsed, y: (last.y - now.y) / elapsed };
  movement.last = now;
  awaitRest(node, movement);
}

function take({ target }: Event, held: boolean): void {
  if (target instanceof Node) hand = { target, held, at: performance.now() };
}

function letGo(): void {
  if (!hand?.held) return;
  hand = null;
  for (const [node, movement] of moving) {
    const still = performance.now() - movement.last.at > REST_MS;
    if (movement.dragging) endDrag(node, movement, still ? undefined : movement.velocity);
    awaitRest(node, movement);
  }
}

/** The browser may scroll before it tells of the wheel, so the wheel itself begins the drag. */
function wheeled(event: WheelEvent): void {
  take(event, false);
  const sideways = event.shiftKey || Math.abs(event.deltaX) > Math.abs(event.deltaY);
  const node = event
    .composedPath()
    .filter(isScrollNode)
    .find((each) =>
      sideways
        ? each.scrollWidth > each.clientWidth && getComputedStyle(each).overflowX !== 'hidden'
        : each.scrollHeight > each.clientHeight && getComputedStyle(each).overflowY !== 'hidden',
    );
  if (node && !event.defaultPrevented) drag(node);
}

function keyPressed(event: KeyboardEvent): void {
  const typing = event.target instanceof Element && event.target.matches('input,textarea');
  const pressing =
    event.key === ' ' && event.target instanceof Element && event.target.matches('button,[role]');
  if (SCROLL_KEYS.test(event.key) && !typing && !pressing) take(event, false);
}

export function reportScrollPhases(): void {
  const early = { capture: true, passive: true };
  document.addEventListener('scroll', scrolled, early);
  document.addEventListener('wheel', wheeled, { passive: true });
  document.addEventListener('keydown', keyPressed, early);
  // The browser cancels a finger's pointer at the moment it takes that finger for scrolling.
  document.addEventListener(
    'pointercancel',
    (event) => take(event, event.pointerType === 'touch'),
    early,
  );
  document.addEventListener(
    'mousedown',
    (event) => isScrollNode(event.target) && take(event, true),
    early,
  );
  document.addEventListener('mouseup', letGo, early);
  for (const type of ['touchend', 'touchcancel'] as const) {
    document.addEventListener(type, ({ touches }) => touches.length === 0 && letGo(), early);
  }
}

// The native side of React's renderer: a tree of views without a layout.
import { viewAnswers } from '../answers/viewAnswers';
import { codegenMisfit } from '../border/codegenFit';
import { checkHandedDown } from '../border/handedDown';
import { kotlinMisfit } from '../border/kotlinFit';
import { refuse } from '../border/refuse';
import { surface, time } from '../outside';
import { newLayouts, SIZE } from './layout';

export type Props = Record<string, unknown>;

export interface ViewNode {
  readonly tag: number;
  readonly name: string;
  readonly props: Props;
  /** What React knows the view by; it holds what the component was given. */
  readonly handle: unknown;
  readonly children: ViewNode[];
}

const BOX = [0, 0, SIZE.width, SIZE.height] as const;

const BASICS =
  /^(RCT)?(View|RawText|VirtualText|Text|Paragraph|Image|ScrollView|ScrollContentView|SafeAreaView|ModalHostView)$/;
const EXPO_VIEW = /^ViewManagerAdapter_([A-Za-z]+?)(?:_(\w+))?$/;

export const hasView = (name: string): boolean =>
  BASICS.test(name) || surface.androidNames.includes(name) || specOf(name) !== undefined;

const specOf = (name: string) =>
  surface.reactViews[name] ?? surface.reactViews[name.replace(/^RCT/, '')];

function misfitOf(name: string, props: Props): string | null {
  const [, module = '', view = 'default'] = EXPO_VIEW.exec(name) ?? [];
  if (module) {
    const owner = surface.expoModules[module];
    const wanted = owner?.views[view];
    if (!owner || !wanted) return 'is not there';
    for (const [prop, type] of Object.entries(wanted.props)) {
      const fault = kotlinMisfit(`${type.replace(/\?$/, '')}?`, props[prop], owner.package);
      if (fault) return `${prop}: ${fault}`;
    }
    return null;
  }
  const spec = specOf(name);
  if (spec && !spec.onAndroid) return 'is not there on Android';
  if (!hasView(name)) return 'is not there';
  for (const { name: prop, typeAnnotation } of spec?.props ?? []) {
    const value = props[prop];
    const fault = value == null ? null : codegenMisfit(typeAnnotation, value);
    if (fault) return `${prop}: ${fault}`;
  }
  return null;
}

function checked(name: string, props: Props | null): Props {
  const fault = props && misfitOf(name, props);
  if (fault) refuse(`<${name}> ${fault}`);
  return props ?? {};
}

/** A property that became null is back at its default. */
const merged = (old: Props, changed: Props): Props =>
  Object.fromEntries(Object.entries({ ...old, ...changed }).filter(([, value]) => value !== null));

export const drawn = new Map<number, readonly ViewNode[]>();

let priority = 32;
let listener: (handle: unknown, event: string, payload: object) => void = () => {};

/** What a person does is more urgent to React than anything else. */
export function fire({ handle }: ViewNode, event: string, payload: object): void {
  priority = 2;
  try {
    listener(handle, event, payload);
  } finally {
    priority = 32;
  }
}

const act = (view: ViewNode) =>
  viewAnswers[view.name]?.(view.props, (event, payload) => fire(view, event, payload));

const nothing = () => {};

export const fabric = {
  createNode: (
    tag: number,
    name: string,
    _root: number,
    props: Props,
    handle: { readonly pendingProps?: Props | null },
  ): ViewNode => {
    const node = { tag, name, props: checked(name, props), handle, children: [] };
    checkHandedDown(name, handle.pendingProps ?? {}, node.props);
    act(node);
    return node;
  },
  cloneNode: (node: ViewNode): ViewNode => ({ ...node, children: [...node.children] }),
  cloneNodeWithNewChildren: (node: ViewNode, children: ViewNode[] = []): ViewNode => ({
    ...node,
    children,
  }),
  cloneNodeWithNewProps: (node: ViewNode, props: Props): ViewNode => {
    const changed = {
      ...node,
      props: merged(node.props, checked(node.name, props)),
      children: [...node.children],
    };
    if (changed.props.source !== node.props.source) act(changed);
    return changed;
  },
  /** The children are either given, or appended afterwards. */
  cloneNodeWithNewChildrenAndProps: (
    node: ViewNode,
    ...given: [props: Props] | [children: ViewNode[], props: Props]
  ): ViewNode => {
    const [children, props] = given.length === 1 ? [[], given[0]] : given;
    return { ...node, props: merged(node.props, checked(node.name, props)), children };
  },
  createChildSet: (): ViewNode[] => [],
  appendChild: (parent: ViewNode, child: ViewNode) => {
    parent.children.push(child);
    return parent;
  },
  appendChildToSet: (set: ViewNode[], child: ViewNode) => {
    set.push(child);
  },
  completeRoot: (root: number, views: ViewNode[]) => {
    drawn.set(root, views);
    const changes = newLayouts(views);
    if (changes.length === 0) return;
    // The phone gathers such events too, and React draws once for all of them.
    time.schedule(() => {
      for (const [view, layout] of changes) fire(view, 'topLayout', { target: view.tag, layout });
    }, 0);
  },
  registerEventHandler: (handler: typeof listener) => {
    listener = handler;
  },
  measure: (_: ViewNode, done: (...box: number[]) => void) => done(...BOX, 0, 0),
  measureInWindow: (_: ViewNode, done: (...box: number[]) => void) => done(...BOX),
  measureLayout: (
    _: ViewNode,
    _other: ViewNode,
    _fail: unknown,
    done: (...box: number[]) => void,
  ) => done(...BOX),
  getBoundingClientRect: () => [...BOX],
  compareDocumentPosition: () => 0,
  findShadowNodeByTag_DEPRECATED: () => null,
  findNodeAtPoint: nothing,
  configureNextLayoutAnimation: nothing,
  sendAccessibilityEvent: nothing,
  setNativeProps: nothing,
  dispatchCommand: nothing,
  setIsJSResponder: nothing,
  unstable_DefaultEventPriority: 32,
  unstable_DiscreteEventPriority: 2,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  unstable_getCurrentEventPriority: () => priority,
};

/** What Expo's views tell React about themselves. */
export function expoViewConfig(module: string, view = 'default') {
  const wanted = surface.expoModules[module]?.views[view];
  if (!wanted) return null;
  return {
    validAttributes: Object.fromEntries(Object.keys(wanted.props).map((prop) => [prop, true])),
    directEventTypes: Object.fromEntries(
      wanted.events.map((event) => [`top${event.slice(2)}`, { registrationName: event }]),
    ),
  };
}

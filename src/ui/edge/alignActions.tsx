/*
 * Finds the last control among a bar's actions and changes it so that its visible content ends on
 * the page gutter. The search opens fragments and plain containers from the end; the control it
 * reaches is wrapped in a context with the bar's surface and inset, and its style, children and
 * label content are adjusted on the way down to a line icon. Controls with a shape of their own
 * are left as they are, under a context of null, so that nothing inside them shifts. A separate
 * check tells the bar whether the last control has such a shape.
 */
import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type ReactElement,
  type ReactNode,
} from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type TopAppBarEdge, TopAppBarEdgeContext } from './edgeContext';
import {
  hasVisibleControlSurface,
  isLineIcon,
  lucideTrailingInset,
  trailingControlStyle,
} from './edgeStyle';

type PressState = { pressed: boolean };
type ControlStyle = StyleProp<ViewStyle> | ((state: PressState) => StyleProp<ViewStyle>);

/** What the bar may find on a control somebody put into its actions. */
interface ControlProps {
  children?: ReactNode;
  labelContent?: ReactNode;
  style?: ControlStyle;
  onPress?: unknown;
  title?: unknown;
  variant?: unknown;
  size?: number | string;
  strokeWidth?: number | string;
  absoluteStrokeWidth?: boolean;
}

type Control = ReactElement<ControlProps>;

const BARE_VARIANTS: readonly unknown[] = ['ghost', 'text', 'tertiary'];

/**
 * True for host views and fragments too; text, numbers and null are not controls.
 */
const isControl = (node: ReactNode): node is Control => isValidElement(node);

/**
 * A style function is asked once, for the state without a press, so a background that appears only
 * while pressed is no surface.
 */
function restingStyle({ style }: ControlProps): ViewStyle {
  return StyleSheet.flatten(typeof style === 'function' ? style({ pressed: false }) : style) ?? {};
}

/**
 * A missing variant is not filled, but a name outside the bare list is: "outlined" counts as
 * filled here.
 */
function isFilledVariant({ variant }: ControlProps): boolean {
  return variant !== undefined && variant !== null && !BARE_VARIANTS.includes(variant);
}

function displayName(element: Control): string | undefined {
  const { type } = element;
  if (typeof type === 'string') return undefined;
  return 'displayName' in type && typeof type.displayName === 'string'
    ? type.displayName
    : undefined;
}

/** Keeps everything inside from moving by itself. */
function unaligned(element: Control): ReactNode {
  return (
    <TopAppBarEdgeContext key={element.key ?? 'trailing'} value={null}>
      {element}
    </TopAppBarEdgeContext>
  );
}

function shiftedIcon(icon: Control, name: string): ReactNode {
  const { size, strokeWidth, absoluteStrokeWidth } = icon.props;
  const shift = lucideTrailingInset(
    name,
    Number(size ?? 24),
    Number(strokeWidth ?? 2),
    absoluteStrokeWidth,
  );
  const style = restingStyle(icon.props);
  // The shift goes last, which places it inside the transforms before it: after a scale of 2, a
  // shift of 5 moves the icon by 10 on screen, in step with its enlarged blank.
  const transform = Array.isArray(style.transform) ? style.transform : [];
  return cloneElement(icon, {
    style: { ...style, transform: [...transform, { translateX: shift }] },
  });
}

/**
 * Appends the trailing style after the control's own, so that it wins. A function stays a
 * function, which keeps the pressed look working, and each result is flattened to learn its row
 * direction.
 */
function withTrailingStyle({ style }: ControlProps, inset: number): ControlStyle {
  const append = (own: StyleProp<ViewStyle>) => [
    own,
    trailingControlStyle(StyleSheet.flatten(own) ?? {}, inset),
  ];
  return typeof style === 'function' ? (state) => append(style(state)) : append(style);
}

/**
 * Children.toArray drops null and booleans, so an action switched off at the end makes the one
 * before it the last. If the last child is text, or there is none, the children come back
 * untouched.
 */
function changeLast(children: ReactNode, change: (last: Control) => ReactNode): ReactNode {
  const list = Children.toArray(children);
  const last = list[list.length - 1];
  return isControl(last) ? [...list.slice(0, -1), change(last)] : children;
}

/**
 * The order of the cases matters: a visible surface stops the alignment even on an icon, and a
 * line icon is shifted before its variant or children are looked at. What remains is treated as a
 * wrapper and entered.
 */
function alignLast(children: ReactNode, edge: TopAppBarEdge): ReactNode {
  return changeLast(children, (element) => {
    const { props } = element;
    if (hasVisibleControlSurface(restingStyle(props), edge.surface)) return unaligned(element);
    const name = displayName(element);
    if (isLineIcon(name)) return shiftedIcon(element, name);
    if (isFilledVariant(props)) return unaligned(element);

    // Holds just the props that change, since cloneElement would let an undefined entry overwrite
    // the control's own value.
    const changes: ControlProps = {};
    // Without a press there is no target to enlarge, so inner views keep their padding and pass
    // the alignment on.
    if (props.onPress) changes.style = withTrailingStyle(props, edge.inset);
    if (hasContent(props.children)) changes.children = alignLast(props.children, edge);
    if (hasContent(props.labelContent)) changes.labelContent = alignLast(props.labelContent, edge);
    return cloneElement(element, changes);
  });
}

function hasContent(node: ReactNode): boolean {
  return Children.toArray(node).length > 0;
}

/** Prepares the last control of a bar's actions to end on the page gutter. */
export function alignTopAppBarActions(
  actions: ReactNode,
  surface: string,
  inset: number,
): ReactNode {
  const edge = { surface, inset };
  return changeLast(actions, (element) => {
    const { props, type, key } = element;
    // A view that handles presses is a control even with children, so the search stops there.
    const isContainer = type === Fragment || (!props.onPress && hasContent(props.children));
    if (isContainer && !hasVisibleControlSurface(restingStyle(props), surface)) {
      return cloneElement(element, {}, alignTopAppBarActions(props.children, surface, inset));
    }
    // The provider takes over the key, because it now stands in the list in the element's place.
    return (
      <TopAppBarEdgeContext key={key ?? 'trailing'} value={edge}>
        {alignLast(element, edge)}
      </TopAppBarEdgeContext>
    );
  });
}

/** Whether the last control has a shape of its own, which then stays inside the bar's padding. */
export function trailingActionHasSurface(actions: ReactNode, surface: string): boolean {
  const last = Children.toArray(actions).at(-1);
  if (!isControl(last)) return false;
  const { props } = last;
  return (
    hasVisibleControlSurface(restingStyle(props), surface) ||
    isFilledVariant(props) ||
    Boolean(props.title && props.onPress && !props.variant) ||
    trailingActionHasSurface(props.children, surface)
  );
}

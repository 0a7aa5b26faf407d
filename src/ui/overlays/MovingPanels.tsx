/*
 * Rebuilds a modal's own element tree so that it moves with the animated values read from
 * `SheetMotionContext`. `SheetMotion` clones the root, lays a fading backdrop beneath its content
 * and hands each direct child to `movingPanel`, which swaps a recognised component for its
 * animated twin. `backdrop` drives the opacity and `position` the shift along one axis. Without a
 * motion record, or with a root it can't take apart, the children come back unchanged.
 */
import {
  Children,
  cloneElement,
  createElement,
  type ElementType,
  isValidElement,
  type ReactElement,
  type ReactNode,
  use,
} from 'react';
import {
  Animated,
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { bottomDrawerShape, SheetMotionContext, type SheetMotionRecord } from './sheetMotion';

type ViewLike = {
  style?: StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);
  pointerEvents?: ViewStyle['pointerEvents'];
  children?: ReactNode;
};

/**
 * Created once for the module: an animated component made during render would be a new type each
 * time, and React would remount the panel and drop its state.
 */
const MOVING_PANELS = new Map<unknown, ElementType>([
  [View, Animated.View],
  [Pressable, Animated.createAnimatedComponent(Pressable)],
  [TouchableOpacity, Animated.createAnimatedComponent(TouchableOpacity)],
]);

/**
 * `KeyboardAvoidingView` may be a root but has no animated twin, so as a child it stays still.
 * Function children are refused because they can't be mapped over as nodes.
 */
const isRoot = (child: ReactNode): child is ReactElement<ViewLike> =>
  isValidElement<ViewLike>(child) &&
  (MOVING_PANELS.has(child.type) || child.type === KeyboardAvoidingView) &&
  typeof child.props.children !== 'function';

/**
 * Flattening gives one plain object whose fields can be read; a style function is asked for its
 * unpressed look, and a missing style becomes an empty object.
 */
const styleOf = ({ style }: ViewLike): ViewStyle =>
  StyleSheet.flatten(typeof style === 'function' ? style({ pressed: false }) : style) ?? {};

/**
 * Makes a modal's own layout move: the background of the root becomes the fading backdrop, and
 * its direct children with a surface of their own slide in.
 */
export function SheetMotion({ children }: { children?: ReactNode }) {
  const motion = use(SheetMotionContext);
  const { colors } = useTheme();
  if (!motion || !isRoot(children)) return children;

  const own = styleOf(children.props);
  const { closing } = motion;
  // A closing sheet takes no touches, whatever the root asked for; otherwise the prop wins over
  // the style.
  const pointerEvents = closing ? 'none' : (children.props.pointerEvents ?? own.pointerEvents);
  // The children given here replace the root's own, so the backdrop comes first to be drawn under
  // the panels. The root turns transparent because its colour now fades in that separate layer.
  return cloneElement(
    children,
    {
      pointerEvents: undefined,
      style: [own, { backgroundColor: 'transparent' }, pointerEvents && { pointerEvents }],
    },
    <Animated.View
      aria-hidden
      testID="sheet-motion-backdrop"
      style={[
        styles.backdrop,
        {
          backgroundColor: own.backgroundColor ?? colors.semantic.modalScrim,
          opacity: motion.backdrop,
        },
      ]}
    />,
    Children.map(children.props.children, (child) => movingPanel(child, motion)),
  );
}

/**
 * Panels move under reduced motion as well, in one step: a panel that changed its kind with the
 * system's setting would lose what was typed into it.
 */
function movingPanel(child: ReactNode, motion: SheetMotionRecord): ReactNode {
  if (!isValidElement<ViewLike>(child)) return child;
  const Moving = MOVING_PANELS.get(child.type);
  if (!Moving) return child;
  const own = styleOf(child.props);
  const hasTopLeft = Boolean(own.borderTopLeftRadius);
  // A child without a background or a rounded top left corner, such as a bare tap area over the
  // backdrop, is no panel and stays in place.
  if (!own.backgroundColor && !hasTopLeft) return child;

  const { slideFrom, position } = motion;
  const isDrawer = slideFrom === 'bottom' && (hasTopLeft || Boolean(own.borderTopRightRadius));
  const shift = slideFrom === 'bottom' ? { translateY: position } : { translateX: position };
  const transform = Array.isArray(own.transform) ? own.transform : [];
  // Later styles win: the drawer's shape overrides the panel's own, and the shift is added after
  // its own transforms. The key is passed by hand because props don't contain it.
  return createElement(Moving, {
    ...child.props,
    key: child.key,
    style: [own, isDrawer && drawerStyle(own, motion), { transform: [...transform, shift] }],
  });
}

function drawerStyle(own: ViewStyle, motion: SheetMotionRecord): ViewStyle {
  if (motion.bottomInset === 0) return bottomDrawerShape;
  // The most specific padding counts, and one that isn't a number counts as 0. With a padding of
  // 12, an inset of 34 and an extra 16, the result is max(12, 50) = 50; a padding of 60 would stay
  // 60.
  const padding = own.paddingBottom ?? own.paddingVertical ?? own.padding;
  const needed = motion.bottomInset + motion.bottomInsetExtraPadding;
  return {
    ...bottomDrawerShape,
    paddingBottom: Math.max(typeof padding === 'number' ? padding : 0, needed),
  };
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

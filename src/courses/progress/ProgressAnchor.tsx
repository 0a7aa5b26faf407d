import {
  createContext,
  type ReactNode,
  type Ref,
  use,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { type AnchorRegistry, anchorKey } from './readingPlace';

const RegistryContext = createContext<AnchorRegistry<View> | null>(null);

interface ReaderProgressRootProps {
  readonly registry: AnchorRegistry<View>;
  readonly children: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
}

/** Stands directly inside the scroll content, around all anchors. */
export function ReaderProgressRoot({ registry, children, style }: ReaderProgressRootProps) {
  function laidOut({ nativeEvent }: LayoutChangeEvent): void {
    registry.origin = nativeEvent.layout.y;
    registry.schedule();
  }
  return (
    <RegistryContext value={registry}>
      <View ref={registry.root} collapsable={false} onLayout={laidOut} style={style}>
        {children}
      </View>
    </RegistryContext>
  );
}

interface ProgressAnchorProps {
  readonly sectionId: string | undefined;
  readonly itemId?: string | null | undefined;
  /** Stands for its section too, where that has no view of its own. */
  readonly sectionStart?: boolean | undefined;
  readonly children: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
  readonly onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  readonly testID?: string | undefined;
  readonly ref?: Ref<View | null> | undefined;
}

/** Marks a section or an item as a place to which reading can return. */
export function ProgressAnchor({
  sectionId,
  itemId = null,
  sectionStart = false,
  onLayout,
  ref,
  ...rest
}: ProgressAnchorProps) {
  const registry = use(RegistryContext);
  const view = useRef<View>(null);
  useImperativeHandle<View | null, View | null>(ref, () => view.current, []);

  useLayoutEffect(() => {
    if (!registry || !sectionId) return undefined;
    return () => {
      registry.anchors.delete(anchorKey(sectionId, itemId));
      if (sectionStart) registry.anchors.delete(anchorKey(sectionId));
      // A removed view may never answer the pass under way, so a new one overtakes it.
      registry.schedule();
    };
  }, [registry, sectionId, itemId, sectionStart]);

  function laidOut(event: LayoutChangeEvent): void {
    onLayout?.(event);
    if (!registry || !sectionId || !view.current) return;
    const entry = { sectionId, view: view.current, y: Number.POSITIVE_INFINITY, height: 0 };
    registry.anchors.set(anchorKey(sectionId, itemId), { ...entry, itemId });
    if (sectionStart) registry.anchors.set(anchorKey(sectionId), { ...entry, itemId: null });
    registry.schedule();
  }

  return <View {...rest} ref={view} collapsable={false} onLayout={laidOut} />;
}

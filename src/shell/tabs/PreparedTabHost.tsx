import { forwardRef, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from 'react-native-screens';
import { PreparedHostContext } from '../../ui/tabBar/preparedContexts';

/** As the tab navigator gives them; `activityState` is 2 while the tab is the open one. */
type PreparedTabHostProps = Pick<
  ScreenProps,
  'children' | 'activityState' | 'style' | 'pointerEvents' | 'onLayout'
>;

/**
 * The container of a tab's scene where hidden scenes can be shown natively: they stay in the layout
 * and are only transparent, while the library's own container takes them out.
 */
export const PreparedTabHost = forwardRef<View, PreparedTabHostProps>(function PreparedTabHost(
  { activityState, pointerEvents = 'auto', style, onLayout, children },
  ref,
) {
  const host = useRef<View>(null);
  useImperativeHandle<View | null, View | null>(ref, () => host.current);
  const isActive = activityState === 2;
  return (
    <PreparedHostContext value={host}>
      <View
        ref={host}
        collapsable={false}
        aria-hidden={!isActive}
        onLayout={onLayout}
        style={[
          style,
          { opacity: isActive ? 1 : 0, pointerEvents: isActive ? pointerEvents : 'none' },
        ]}
      >
        {children}
      </View>
    </PreparedHostContext>
  );
});

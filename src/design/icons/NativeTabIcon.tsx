/*
 * Wraps the phone's own icon view, if its module is present and reports support, and tells callers
 * beforehand whether they can use it. The lookup runs once at load, so the answer stays the same
 * for the life of the module.
 */
import { type ColorValue, processColor, type ViewProps } from 'react-native';
import { nativeModuleView, optionalNativeModule } from '../../platform/nativeModules';

const NAME = 'QuorvelinTabIcon';

interface NativeIconViewProps extends ViewProps {
  shapes: string;
  iconColor: number;
  strokeWidth: number;
  filled: boolean;
}

/**
 * The view is looked up only after the module has reported support; a missing module and an
 * unsupported one both end as null.
 */
const NativeIconView = optionalNativeModule<{ supported?: boolean }>(NAME)?.supported
  ? nativeModuleView<NativeIconViewProps>(NAME)
  : null;

export const nativeTabIconsAvailable = NativeIconView !== null;

interface NativeTabIconProps {
  shapes: string;
  size: number;
  color?: ColorValue | undefined;
  strokeWidth: number;
  filled: boolean;
  testID?: string | undefined;
}

export function NativeTabIcon({
  shapes,
  size,
  color,
  strokeWidth,
  filled,
  testID,
}: NativeTabIconProps) {
  // `processColor` gives no number for a missing or unreadable colour, nor for a platform colour
  // object. The view takes only a number, so nothing is drawn then.
  const iconColor = processColor(color);
  if (!NativeIconView || typeof iconColor !== 'number') return null;
  return (
    <NativeIconView
      testID={testID}
      pointerEvents="none"
      accessible={false}
      importantForAccessibility="no-hide-descendants"
      shapes={shapes}
      iconColor={iconColor}
      strokeWidth={strokeWidth}
      filled={filled}
      style={{ width: size, height: size }}
    />
  );
}

import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LinearGradient, Rect, Stop, Svg } from 'react-native-svg';
import { useInstanceId } from '../../design/feedback/instanceId';
import { useTheme } from '../../design/theme/ThemeProvider';
import { gradientColor, gradientStop } from '../../ui/gradient/gradientColor';
import { NativeGradient } from '../../ui/gradient/NativeGradient';
import { nativeGradientEnabled } from '../../ui/gradient/preparedSurfaces';

/** From the top edge down. */
const STOPS = [
  { offset: 0, alpha: 0.35 },
  { offset: 0.5, alpha: 0.15 },
  { offset: 1, alpha: 0.88 },
];

/** Keeps white letters legible on any photo. */
export const PortraitScrim = memo(function PortraitScrim({ height }: { readonly height: number }) {
  const { scrim } = useTheme().colors.semantic.mainTabs;
  const id = useInstanceId('discovery-person-scrim');
  if (nativeGradientEnabled) {
    const colors = STOPS.map(({ alpha }) => gradientColor(scrim, alpha));
    const stops = STOPS.map(({ offset }) => offset);
    return (
      <NativeGradient layers={[{ kind: 'linear', x1: 0, y1: 0, x2: 0, y2: 1, colors, stops }]} />
    );
  }
  return (
    <View aria-hidden style={StyleSheet.absoluteFill}>
      <Svg width="100%" height={Math.ceil(height)}>
        <LinearGradient id={id} x1="0%" y1="0%" x2="0%" y2="100%">
          {STOPS.map(({ offset, alpha }) => (
            <Stop key={offset} offset={offset} {...gradientStop(scrim, alpha)} />
          ))}
        </LinearGradient>
        <Rect width="100%" height={Math.ceil(height)} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

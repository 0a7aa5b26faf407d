/*
 * Paints the backdrop of the wallet's home as two gradients in one SVG, with colours from the
 * theme. Each table pairs a position with a colour role, and stop turns the pair into a gradient
 * stop. The drawing waits for MeasuredDrawing to supply its size.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { MeasuredDrawing } from '../../ui/gradient/MeasuredDrawing';

/** Places on a scale of 400. */
const SKY = [
  [0, 'header'],
  [56, 'header'],
  [90, 'sky90'],
  [160, 'sky160'],
  [210, 'sky210'],
  [260, 'sky260'],
  [300, 'sky300'],
  [335, 'sky335'],
  [365, 'sky365'],
  [392, 'background'],
  [400, 'background'],
] as const;
/**
 * These are already fractions from 0 to 1 and go to stop as they are, whereas the sky's places are
 * divided by 400 first: 56 becomes 0.14.
 */
const HALO = [
  [0, 'halo'],
  [0.45, 'haloMid'],
  [0.72, 'haloEnd'],
] as const;

/** The phone's gradients drop the alpha of a colour; it has to be the stop's opacity. */
function stop(offset: number, color: string) {
  // 'rgba(255, 0, 0, 0.4)' splits into '255, 0, 0' and 0.4. A colour in another form does not
  // match and is used whole at opacity 1.
  const [, channels, alpha = '1'] = /^rgba\((.+),\s*([\d.]+)\)$/.exec(color) ?? [];
  return (
    <Stop
      key={offset}
      offset={offset}
      stopColor={channels ? `rgb(${channels})` : color}
      stopOpacity={Number(alpha)}
    />
  );
}

/**
 * The halo is drawn second, so it lies over the sky and lets it show through where its stops are
 * transparent.
 */
export function WalletHomeBackground() {
  const { walletPage } = useTheme().colors.semantic;
  return (
    <View aria-hidden style={styles.backdrop}>
      <MeasuredDrawing>
        {(size) => (
          <Svg {...size}>
            <LinearGradient id="walletSky" x1="0" y1="0" x2="0" y2="1">
              {SKY.map(([place, role]) => stop(place / 400, walletPage[role]))}
            </LinearGradient>
            <RadialGradient id="walletHalo" cx="0%" cy="30%" fx="0%" fy="30%" r="100%">
              {HALO.map(([offset, role]) => stop(offset, walletPage[role]))}
            </RadialGradient>
            <Rect {...size} fill="url(#walletSky)" />
            <Rect {...size} fill="url(#walletHalo)" />
          </Svg>
        )}
      </MeasuredDrawing>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, height: 320, pointerEvents: 'none' },
});

/*
 * Holds the place of a person's card while it loads, with a blank portrait, bars for the text and
 * empty buttons laid over its lower edge. The sizes come from the deck geometry and the height
 * from the measured viewport and the font scale. Assistive technology meets one busy progress bar
 * with a label, since the parts inside are hidden from it. When the network is offline, a loading
 * StateView is drawn instead.
 */
import { StyleSheet, View } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialText } from '../../social/kit/useSocialText';
import { StateView } from '../../ui/states/StateView';
import { DeckViewport } from './DeckViewport';
import {
  CARD_RADIUS,
  DISCOVERY_ACTION_METRICS,
  discoveryActionRowStyle,
  discoveryCardHeight,
  discoveryDeckSpacing,
} from './deckGeometry';

/**
 * Each width is also the React key of its bar, so the four must differ.
 */
const LINES = ['44%', '72%', '92%', '58%'] as const;
/**
 * The order is the order on screen from left to right, with the wide greeting pill in the middle.
 */
const BUTTONS = ['skip', 'greeting', 'follow'] as const;

export function DiscoveryPersonSkeleton({
  viewportHeight,
}: {
  readonly viewportHeight?: number | undefined;
}) {
  const t = useSocialText();
  const { surfaceContainer, surfaceContainerHighest, semantic } = useTheme().colors;
  const { canvas, outline } = semantic.stitchDiscovery;
  // Without a measured viewport 568 is assumed, which gives 568 - 12 = 556 at font scale 1. At
  // scale 1.5 another 60 is added for the larger text.
  const height = discoveryCardHeight(viewportHeight, useFontScale());
  const offline = useNetworkState().connectivity === 'offline';
  // This return has to stay below the hooks: connectivity may change between renders, and React
  // needs the same hooks to run each time.
  if (offline) return <StateView kind="loading" />;

  const fill = { backgroundColor: surfaceContainerHighest };
  return (
    <View
      testID="discovery-person-skeleton"
      accessible
      role="progressbar"
      aria-label={t('正在加载语伴', 'ກຳລັງໂຫຼດເພື່ອນພາສາ')}
      aria-busy
      aria-live="polite"
      style={discoveryDeckSpacing}
    >
      <View
        aria-hidden
        testID="discovery-skeleton-portrait"
        style={[styles.portrait, { height, backgroundColor: surfaceContainer }]}
      >
        <View style={[styles.distance, fill]} />
        <View style={styles.identity}>
          <View style={[styles.name, fill]} />
          {LINES.map((width) => (
            <View key={width} style={[styles.line, fill, { width }]} />
          ))}
        </View>
      </View>
      <View aria-hidden style={discoveryActionRowStyle}>
        {BUTTONS.map((kind) => (
          <View
            key={kind}
            style={[
              styles.button,
              kind === 'greeting' ? styles.wide : styles.round,
              { backgroundColor: canvas, borderColor: outline },
            ]}
          >
            <View style={[styles.glyph, fill]} />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The viewport has no height on the first render, so the skeleton starts at the fallback height
 * and is drawn again once layout reports one above 0.
 */
export function DiscoveryPersonLoading() {
  return (
    <DeckViewport>{(height) => <DiscoveryPersonSkeleton viewportHeight={height} />}</DeckViewport>
  );
}

const { size, greetingMaxWidth } = DISCOVERY_ACTION_METRICS;

const styles = StyleSheet.create({
  portrait: { borderRadius: CARD_RADIUS },
  distance: { position: 'absolute', top: 16, right: 16, width: 72, height: 28, borderRadius: 14 },
  identity: { position: 'absolute', left: 20, right: 20, bottom: 68, gap: 10 },
  name: { width: '62%', height: 28, borderRadius: 7, marginBottom: 2 },
  line: { height: 12, borderRadius: 6 },
  button: {
    height: size,
    borderRadius: size / 2,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  round: { width: size },
  wide: { flex: 1, maxWidth: greetingMaxWidth },
  glyph: { width: 24, height: 24, borderRadius: 12 },
});

import { memo, useId } from 'react';
import { Image, Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { LinearGradient, Rect, Stop, Svg } from 'react-native-svg';
import { resolveThemeColors, type ThemeColors } from '../../design/theme/resolveThemeColors';
import { useFontScale } from '../../design/typography/useFontScale';
import { type Breath, BreathingView, useBreath } from './Breathing';
import { StartupGlow } from './StartupGlow';
import { StartupText } from './StartupText';
import { useStartupInsets } from './startupInsets';

type StartupColors = ThemeColors['semantic']['startup'];

export interface StartupLoadingScreenProps {
  readonly colors?: StartupColors | undefined;
  readonly lang?: 'zh' | 'lo' | undefined;
  /** What the app is busy with. */
  readonly status?: string | undefined;
  readonly testID?: string | undefined;
}

const BRAND = 'Quorvelin';

const COPY = {
  zh: { tag: '中老跨文化连接', preparing: '正在准备你的学习体验…' },
  lo: { tag: 'ເຊື່ອມໂຍງວັດທະນະທຳລາວ–ຈີນ', preparing: 'ກຳລັງກຽມປະສົບການຮຽນຮູ້ຂອງເຈົ້າ…' },
} as const;

const DEFAULT_COLORS = resolveThemeColors().semantic.startup;

/** The first thing anybody sees. It draws without any provider, since none is there yet. */
export const StartupLoadingScreen = memo(function StartupLoadingScreen({
  colors = DEFAULT_COLORS,
  lang = 'zh',
  status = COPY[lang].preparing,
  testID = 'app-bootstrapping',
}: StartupLoadingScreenProps) {
  const { width, height } = useWindowDimensions();
  const insets = useStartupInsets();
  const id = useId();
  const breath = useBreath();
  const largeText = useFontScale() > 1.5;
  const compact = largeText || height < 550;
  const isLao = lang === 'lo';

  const paddingTop = compact ? Math.max(16, insets.top) : Math.max(60, insets.top + 12);
  return (
    <View testID={testID} style={[styles.screen, { backgroundColor: colors.background }]}>
      <Glows {...{ id, breath, colors, width, height }} />
      <View
        style={[styles.column, { paddingTop, paddingBottom: Math.max(28, insets.bottom + 12) }]}
      >
        <View style={styles.tag}>
          <View style={[styles.tagSurface, { backgroundColor: colors.white, opacity: 0.8 }]} />
          <View style={[styles.tagSurface, { borderColor: colors.outline, opacity: 0.3 }]} />
          <View style={[styles.dot, { backgroundColor: colors.primaryContainer }]} />
          <StartupText
            isLao={isLao}
            style={{ ...styles.tagText, color: colors.body, lineHeight: isLao ? 18 : 11 }}
          >
            {COPY[lang].tag}
          </StartupText>
        </View>
        <View
          testID={`${testID}-identity`}
          style={[
            styles.identity,
            !largeText && [styles.placed, { marginTop: compact ? -77 : -151 }],
          ]}
        >
          <LogoMark glowId={`${id}mark`} colors={colors} />
          <StartupText
            accessibilityRole="header"
            style={{ ...styles.brand, color: colors.primary }}
          >
            {BRAND}
          </StartupText>
        </View>
        <View accessible role="progressbar" aria-label={status} aria-busy style={styles.progress}>
          <View style={styles.track}>
            <View style={[styles.fill, { backgroundColor: colors.track, opacity: 0.6 }]} />
            <BreathingBar breath={breath} gradientId={`${id}bar`} colors={colors} />
          </View>
          <StartupText
            isLao={isLao}
            style={{ ...styles.status, color: colors.body, lineHeight: isLao ? 20 : 16 }}
          >
            {status}
          </StartupText>
          <View style={styles.end} />
        </View>
      </View>
    </View>
  );
});

interface GlowsProps {
  readonly id: string;
  readonly breath: Breath;
  readonly colors: StartupColors;
  readonly width: number;
  readonly height: number;
}

// The drawings stay as they are while the words change from wait to wait.
const Glows = memo(function Glows({ id, breath, colors, width, height }: GlowsProps) {
  return (
    <BreathingView aria-hidden breath={breath} full={{ translateY: -8 }} style={styles.glows}>
      <Svg width="100%" height="100%">
        <StartupGlow
          id={`${id}top`}
          profile="top"
          x={64}
          y={48}
          color={colors.primaryFixed}
          opacity={0.3}
        />
        <StartupGlow
          id={`${id}right`}
          profile="right"
          x={width - 64}
          y={height / 3 + 160}
          color={colors.primaryContainer}
          opacity={0.15}
        />
        <StartupGlow
          id={`${id}bottom`}
          profile="bottom"
          x={width / 4 + 128}
          y={height - 48}
          color={colors.warmGlow}
          opacity={0.25}
        />
      </Svg>
    </BreathingView>
  );
});

const LogoMark = memo(function LogoMark({
  glowId,
  colors,
}: {
  glowId: string;
  colors: StartupColors;
}) {
  return (
    <View>
      <View aria-hidden style={styles.markGlow}>
        <Svg width={188} height={188}>
          <StartupGlow
            id={glowId}
            profile="mark"
            x={94}
            y={94}
            color={colors.primaryContainer}
            opacity={0.2}
          />
        </Svg>
      </View>
      <View style={[styles.mark, { backgroundColor: colors.white }, markShadow(colors.primary)]}>
        <Image
          aria-hidden
          fadeDuration={0}
          source={require('../../../assets/startup-logo.png')}
          style={styles.logo}
        />
      </View>
    </View>
  );
});

// Android draws the shadow from the elevation alone.
const markShadow = (color: string) =>
  Platform.OS === 'android'
    ? { elevation: 8, shadowColor: color }
    : { boxShadow: [{ offsetX: 0, offsetY: 14, blurRadius: 18, color: `${color}47` }] };

interface BreathingBarProps {
  readonly breath: Breath;
  readonly gradientId: string;
  readonly colors: StartupColors;
}

/** Nobody knows how far the start has come, so the bar only shows that the app is alive. */
const BreathingBar = memo(function BreathingBar({ breath, gradientId, colors }: BreathingBarProps) {
  return (
    <BreathingView breath={breath} full={{ opacity: 0.55, scaleX: 0.8 }} style={styles.bar}>
      <Svg width="100%" height="100%">
        <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="0">
          <Stop offset={0} stopColor={colors.primaryFixedDim} />
          <Stop offset={0.5} stopColor={colors.primaryContainer} />
          <Stop offset={1} stopColor={colors.primary} />
        </LinearGradient>
        <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
      </Svg>
    </BreathingView>
  );
});

const fill = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  glows: { ...fill, pointerEvents: 'none' },
  fill,
  column: { flex: 1, alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 20 },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  tagSurface: { ...fill, borderRadius: 999, borderWidth: 1, borderColor: 'transparent' },
  dot: { width: 6, height: 6, borderRadius: 3, opacity: 0.9 },
  tagText: {
    flexShrink: 1,
    fontSize: 11,
    fontWeight: '500',
    letterSpacing: 0.275,
    textAlign: 'center',
  },
  identity: { alignItems: 'center' },
  placed: { position: 'absolute', top: '50%' },
  markGlow: { position: 'absolute', top: -40, left: -40, pointerEvents: 'none' },
  mark: { width: 108, height: 108, borderRadius: 28 },
  logo: { width: 108, height: 108, borderRadius: 28 },
  brand: {
    marginTop: 8,
    fontSize: 30,
    lineHeight: 38,
    fontWeight: '600',
    letterSpacing: -0.75,
  },
  progress: { width: '100%', maxWidth: 260, alignItems: 'center' },
  track: { width: '100%', height: 3, borderRadius: 2, overflow: 'hidden' },
  bar: { width: '85%', height: 3, borderRadius: 2, overflow: 'hidden' },
  status: { marginTop: 10, fontSize: 12, textAlign: 'center', opacity: 0.6 },
  end: { height: 4 },
});

// The frame, the cards and the notice of the pages on which the languages are chosen.
import type { ReactNode } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LinearGradient, Rect, Stop } from 'react-native-svg';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { createShadowStyle, LAYOUT_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { gradientStop } from '../../ui/gradient/gradientColor';
import { MeasuredDrawing } from '../../ui/gradient/MeasuredDrawing';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { directionCopy } from './directionCopy';

const PAGE_WIDTH = 390;

interface DirectionNoticeProps {
  readonly text: string;
  readonly warning?: boolean | undefined;
  readonly error?: boolean | undefined;
  readonly lang?: LanguageCode | undefined;
}

export function DirectionNotice({ text, warning, error, lang = 'zh' }: DirectionNoticeProps) {
  const { colors } = useTheme();
  const { status, context } = colors;
  const look = error
    ? { ink: status.error.text, surface: status.error.container, border: status.error.onInverse }
    : warning
      ? {
          ink: context.learning.text,
          surface: context.learning.container,
          border: context.learning.containerStrong,
        }
      : {
          ink: colors.onSurfaceVariant,
          surface: colors.surfaceContainerLow,
          border: colors.outlineVariant,
        };
  return (
    <View
      accessibilityLiveRegion={error ? 'polite' : 'none'}
      style={[styles.notice, { backgroundColor: look.surface, borderColor: look.border }]}
    >
      <MaterialSymbol
        name={warning && !error ? 'lock' : 'info'}
        size={18}
        color={look.ink}
        style={styles.noticeGlyph}
      />
      <AppText
        variant="caption"
        medium
        isLao={lang === 'lo'}
        style={[styles.flexible, { color: look.ink }]}
      >
        {text}
      </AppText>
    </View>
  );
}

/** The large button at the foot of a sign-up step. */
export function AuthActionButton(props: AppButtonProps) {
  return <AppButton size="large" {...props} />;
}

interface DirectionLayoutProps {
  readonly children: ReactNode;
  /** Stays in sight under the body, except in a window too low for both. */
  readonly footer?: ReactNode;
  readonly title?: string | undefined;
  readonly onBack?: (() => void) | undefined;
  readonly backLabel?: string | undefined;
  readonly busy?: boolean | undefined;
  readonly lang?: LanguageCode | undefined;
  readonly surface?: ColorValue | undefined;
}

export function DirectionLayout({
  children,
  footer,
  title,
  onBack,
  busy = false,
  lang = 'zh',
  backLabel = directionCopy[lang].back,
  surface,
}: DirectionLayoutProps) {
  const { languageSelection: palette } = useTheme().colors.semantic;
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const background = surface ?? palette.background;
  const gutter = resolveAdaptiveGutter(width);
  const page = [styles.page, { maxWidth: PAGE_WIDTH + 2 * (gutter - 16) }];
  const sides = { paddingHorizontal: gutter };
  const foot: StyleProp<ViewStyle> = [page, sides, { paddingBottom: bottom + 16 }];
  const pinned = height >= LAYOUT_TOKENS.window.shortHeight;
  return (
    <ScreenContainer style={{ backgroundColor: background }}>
      {title !== undefined && (
        <AppTopAppBar
          title={title}
          isLao={lang === 'lo'}
          titleAlignment="center"
          onBack={onBack}
          backDisabled={busy}
          backAccessibilityLabel={backLabel}
          style={{ backgroundColor: background }}
        />
      )}
      <View style={styles.flexible}>
        <AppScrollView contentContainerStyle={styles.scrolled}>
          <View style={[page, sides, styles.body]}>{children}</View>
          {!pinned && <View style={foot}>{footer}</View>}
        </AppScrollView>
        {pinned && Boolean(footer) && (
          <View style={styles.fade}>
            <MeasuredDrawing>
              {(size) => (
                <>
                  <LinearGradient id="footer-fade" x1="0" y1="0" x2="0" y2="1">
                    <Stop offset="0" {...gradientStop(palette.footerFadeStart)} />
                    <Stop offset="1" {...gradientStop(palette.footerFadeEnd)} />
                  </LinearGradient>
                  <Rect {...size} fill="url(#footer-fade)" />
                </>
              )}
            </MeasuredDrawing>
          </View>
        )}
      </View>
      {pinned && <View style={foot}>{footer}</View>}
    </ScreenContainer>
  );
}

const GLYPHS = { zh: 'translate', lo: 'menu_book' } as const;

interface DirectionCardProps {
  /** The language to learn. */
  readonly language: LanguageCode;
  readonly selected: boolean;
  /** Without it the card only shows what is chosen. */
  readonly onPress?: (() => void) | undefined;
  readonly disabled?: boolean | undefined;
  /** Names the direction in both languages. */
  readonly bilingual?: boolean | undefined;
  /** Names the native language too. */
  readonly registration?: boolean | undefined;
  readonly lang?: LanguageCode | undefined;
}

export function DirectionCard({
  language,
  selected,
  onPress,
  disabled = false,
  bilingual = false,
  registration = false,
  lang = 'zh',
}: DirectionCardProps) {
  const { languageSelection: palette } = useTheme().colors.semantic;
  const copy = directionCopy[lang];
  const native = language === 'zh' ? copy.nativeLo : copy.nativeZh;
  const main = bilingual ? 'zh' : lang;
  const ink = selected ? palette.selectedInk : palette.heading;
  return (
    <AppPressable
      accessibilityRole="radio"
      accessibilityLabel={registration ? `${copy[language]}, ${native}` : copy[language]}
      aria-checked={selected}
      aria-disabled={disabled || !onPress}
      disabled={disabled}
      onPress={onPress}
      stateColor={palette.primary}
      style={[
        styles.card,
        createShadowStyle('level1', palette.shadow),
        {
          backgroundColor: selected ? palette.selected : palette.surface,
          borderColor: selected ? palette.selectedOutline : palette.outline,
        },
        disabled && styles.dimmed,
      ]}
    >
      <View
        style={[
          styles.badge,
          { backgroundColor: selected ? palette.surface : palette.iconSurface },
        ]}
      >
        <MaterialSymbol
          name={GLYPHS[language]}
          size={24}
          color={selected ? palette.primary : palette.icon}
        />
      </View>
      <View style={styles.flexible}>
        <View style={styles.names}>
          <AppText m3Role="titleMedium" style={{ color: ink }}>
            {directionCopy[main][language]}
          </AppText>
          {registration && (
            <AppText m3Role="bodySmall" style={{ color: palette.secondary }}>
              {native}
            </AppText>
          )}
        </View>
        {bilingual && (
          <AppText m3Role="bodyMedium" style={{ color: palette.body }}>
            {directionCopy.lo[language]}
          </AppText>
        )}
      </View>
      <MaterialSymbol
        name={selected ? 'check_circle' : 'radio_button_unchecked'}
        fill={selected}
        size={24}
        color={selected ? palette.primary : palette.muted}
      />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  flexible: { flex: 1 },
  scrolled: { flexGrow: 1 },
  page: { width: '100%', alignSelf: 'center' },
  body: { flexGrow: 1, paddingBottom: 24 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 24, pointerEvents: 'none' },
  notice: { flexDirection: 'row', gap: 8, padding: 12, borderWidth: 1, borderRadius: 12 },
  noticeGlyph: { alignSelf: 'flex-start' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 84,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderWidth: 1.5,
    borderRadius: 16,
  },
  dimmed: { opacity: 0.65 },
  badge: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  names: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
});

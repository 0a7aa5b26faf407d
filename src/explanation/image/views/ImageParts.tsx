// What the pages of a photo translation are built from: colours, cards, buttons, badges.
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { twoDigits } from '../../../core/i18n/twoDigits';
import type { TextPair } from '../../../core/i18n/useText';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppButton, AppPressable } from '../../../ui';
import type { AppButtonProps } from '../../../ui/button/AppButton';
import { InkText } from '../../common/InkText';

export const usePalette = () => useTheme().colors.semantic.imageTranslation;

export const languageName = (code: string): TextPair =>
  code === 'lo' ? ['老挝语', 'ພາສາລາວ'] : ['中文', 'ພາສາຈີນ'];

export function Card({ style, ...view }: ViewProps) {
  const { surface, outline } = usePalette();
  return (
    <View
      {...view}
      style={[styles.card, { backgroundColor: surface, borderColor: outline }, style]}
    />
  );
}

export function Dot({ color }: { color: string }) {
  return <View style={[styles.dot, { backgroundColor: color }]} />;
}

type WideButtonProps = AppButtonProps & {
  readonly Icon?: LucideIcon;
  readonly secondary?: boolean;
};

export function WideButton({ Icon, secondary = false, style, ...button }: WideButtonProps) {
  const palette = usePalette();
  const [fill, ink] = secondary
    ? [palette.surface, palette.ink]
    : [palette.bright, palette.onPrimary];
  return (
    <AppButton
      {...button}
      fullWidth
      size="large"
      variant={secondary ? 'outlined' : 'primary'}
      backgroundGradient={secondary ? undefined : [fill, fill]}
      disabledPalette={{ text: palette.muted, background: palette.stage }}
      leadingIcon={Icon && <Icon size={19} color={button.disabled ? palette.muted : ink} />}
      style={[
        secondary && !button.disabled && { backgroundColor: fill, borderColor: palette.grey },
        style,
      ]}
    />
  );
}

interface ToolProps {
  readonly Icon?: LucideIcon;
  readonly title?: string;
  /** For a screen reader, where the title does not say it. */
  readonly label?: string;
  readonly disabled?: boolean;
  readonly testID?: string;
  readonly onPress: () => void;
}

/** A small control under a photo. */
export function Tool({ Icon, title, label = title, ...press }: ToolProps) {
  const { primary } = usePalette();
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      style={[styles.tool, press.disabled && styles.off]}
    >
      {Icon && <Icon size={18} color={primary} />}
      {title && (
        <InkText variant="bodySmall" medium color={primary} style={styles.shrinking}>
          {title}
        </InkText>
      )}
    </AppPressable>
  );
}

export const ToolRow = (view: ViewProps) => <View {...view} style={styles.tools} />;

const CORNERS = [
  { top: 0, left: 0, borderTopWidth: 2, borderLeftWidth: 2 },
  { top: 0, right: 0, borderTopWidth: 2, borderRightWidth: 2 },
  { bottom: 0, left: 0, borderBottomWidth: 2, borderLeftWidth: 2 },
  { bottom: 0, right: 0, borderBottomWidth: 2, borderRightWidth: 2 },
];

export function ScanCorners({ inset }: { inset: number }) {
  const { bright } = usePalette();
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.passive, { margin: inset }]}>
      {CORNERS.map((corner) => (
        <View
          key={Object.keys(corner).join()}
          style={[styles.corner, corner, { borderColor: bright }]}
        />
      ))}
    </View>
  );
}

export function RegionBadge({ order, selected }: { order: number; selected: boolean }) {
  const palette = usePalette();
  const look = {
    backgroundColor: selected ? palette.bright : palette.surface,
    borderColor: palette.bright,
  };
  return (
    <View style={[styles.badge, look]}>
      <InkText
        variant="micro"
        bold
        numberOfLines={1}
        maxFontSizeMultiplier={1.3}
        color={selected ? palette.onPrimary : palette.primary}
      >
        {twoDigits(order)}
      </InkText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18, padding: 12, gap: 10 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 8 },
  tool: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 48,
    minHeight: 44,
    maxWidth: '100%',
    paddingHorizontal: 12,
    borderRadius: 22,
  },
  off: { opacity: 0.4 },
  shrinking: { flexShrink: 1 },
  passive: { pointerEvents: 'none' },
  corner: { position: 'absolute', width: 16, height: 16 },
  badge: {
    minWidth: 24,
    minHeight: 20,
    paddingHorizontal: 3,
    borderWidth: 1,
    borderRadius: 7,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

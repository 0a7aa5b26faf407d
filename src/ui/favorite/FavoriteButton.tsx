import {
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { PlaybackLabel } from '../../design/playback/PlaybackLabel';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { AppPressable } from '../pressable/AppPressable';
import { FavoriteGlyph } from './FavoriteGlyph';
import {
  FAVORITE_COPY,
  FAVORITE_NOTES,
  type FavoriteFacts,
  favoriteStatus,
} from './favoriteStatus';
import { useFavoriteWrite } from './useFavoriteWrite';

/** `busy`, `error`, `uncertain` and `target` tell of writes that the caller started itself. */
export interface FavoriteButtonProps extends FavoriteFacts {
  /** Saves or unsaves. The button is busy until a returned promise settles, and offers a retry. */
  onPress: () => unknown;
  disabled?: boolean | undefined;
  icon?: 'star' | 'bookmark' | 'none' | undefined;
  iconOnly?: boolean | undefined;
  pressBackground?: boolean | undefined;
  /** No spinner, however long a write takes. */
  preserveIconWhilePending?: boolean | undefined;
  isLao?: boolean | undefined;
  color?: string | undefined;
  activeColor?: string | undefined;
  /** Of the label, whatever the state. */
  textColor?: string | undefined;
  size?: number | undefined;
  fontSize?: number | undefined;
  /** What is saved, for a screen reader. */
  objectLabel?: string | undefined;
  accessibilityLabel?: string | undefined;
  hitSlop?: PressableProps['hitSlop'];
  /** Any value gives a bookmark the look of the main tabs. */
  appearance?: string | undefined;
  style?: StyleProp<ViewStyle>;
  /** Of the line that tells of trouble, for a place without room under the button. */
  noteStyle?: StyleProp<TextStyle>;
  testID?: string | undefined;
}

export function FavoriteButton({
  selected,
  busy,
  error,
  uncertain,
  target,
  onPress,
  disabled = false,
  icon = 'star',
  iconOnly = false,
  pressBackground = true,
  preserveIconWhilePending = false,
  isLao,
  color: ownColor,
  activeColor: ownActiveColor,
  textColor,
  size = 20,
  fontSize = 14,
  objectLabel,
  accessibilityLabel,
  hitSlop,
  appearance,
  style,
  noteStyle,
  testID,
}: FavoriteButtonProps) {
  const { lang, text } = useKitText(isLao);
  const { colors } = useTheme();
  const write = useFavoriteWrite({ selected, busy, error, uncertain, onPress, disabled });
  const showsWait = useLoadingDelay(write.busy);

  const saved = selected === true;
  const color = ownColor ?? colors.onSurfaceVariant;
  const activeColor = ownActiveColor ?? colors.primary;
  const status = favoriteStatus({ ...write, selected, target });
  const label = FAVORITE_COPY[status][lang];
  const spoken = objectLabel ? `${label}${text('：', ' · ')}${objectLabel}` : label;
  const note = write.uncertain
    ? FAVORITE_NOTES.uncertain
    : write.error
      ? FAVORITE_NOTES.failed
      : write.slow && status !== 'reading'
        ? FAVORITE_NOTES.slow
        : null;

  const glyph =
    icon === 'none' ? undefined : (
      <FavoriteGlyph
        selected={saved}
        loading={showsWait && !preserveIconWhilePending}
        pending={write.busy}
        emphasis={write.emphasis}
        icon={icon}
        color={color}
        activeColor={activeColor}
        size={size}
        appearance={appearance}
        testID={testID && `${testID}-glyph`}
      />
    );
  return (
    <View style={styles.outer}>
      <AppPressable
        role="button"
        aria-label={accessibilityLabel ?? spoken}
        aria-selected={saved}
        aria-pressed={saved}
        aria-busy={write.busy}
        aria-disabled={write.blocked}
        feedback={pressBackground ? 'ripple' : 'none'}
        stateColor={color}
        disabled={write.blocked}
        onPress={write.press}
        hitSlop={hitSlop}
        testID={testID}
        style={[styles.box, iconOnly ? styles.square : styles.wide, disabled && styles.off, style]}
      >
        {iconOnly ? (
          glyph
        ) : (
          <PlaybackLabel
            icon={glyph && { node: glyph, size }}
            label={label}
            isLao={isLao}
            color={textColor ?? (saved ? activeColor : color)}
            fontSize={fontSize}
            testID={testID && `${testID}-label`}
          />
        )}
      </AppPressable>
      {note && (
        <AppText
          m3Role="bodySmall"
          accessibilityLiveRegion="polite"
          style={[
            { color: write.error && !write.uncertain ? colors.error : colors.onSurfaceVariant },
            iconOnly ? styles.besideTitle : styles.underLabel,
            noteStyle,
          ]}
        >
          {note[lang]}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  outer: { flexShrink: 1, maxWidth: '100%' },
  /**
   * An icon alone mostly ends a row or a bar. The note takes no width there, so nothing moves aside;
   * a row that aligns its items at the top keeps clear of it.
   */
  besideTitle: { alignSelf: 'flex-end', width: 160, marginLeft: -160, textAlign: 'right' },
  /** In the room that the target leaves below its label: nearer to it than to what follows. */
  underLabel: { marginTop: -8, marginBottom: 8, pointerEvents: 'none' },
  box: { minHeight: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  wide: { paddingHorizontal: 12, paddingVertical: 8 },
  square: { width: 48, height: 48 },
  off: { opacity: 0.55 },
});

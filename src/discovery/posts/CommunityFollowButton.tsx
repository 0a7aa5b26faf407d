/*
 * Draws a follow pill whose colours and title come from `following`, while the caller owns that
 * state and the request behind `onPress`. During loading the press is blocked at once, but the
 * title gives way to the spinner only after a delay.
 */
import { StyleSheet, View } from 'react-native';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';

interface CommunityFollowButtonProps {
  readonly following: boolean;
  /**
   * Dims the pill as well as blocking it; loading alone blocks it without dimming.
   */
  readonly disabled: boolean;
  readonly loading: boolean;
  readonly onPress: () => void;
}

export function CommunityFollowButton({
  following,
  disabled,
  loading,
  onPress,
}: CommunityFollowButtonProps) {
  const t = useSocialText();
  const { greenSoft, greenInk, fill, secondary } = useTheme().colors.semantic.mainTabs;
  // Hides the title only once the delay has passed, so a quick request does not leave the pill
  // blank.
  const spins = useLoadingDelay(loading);
  const title = following ? t('已关注', 'ຕິດຕາມແລ້ວ') : t('关注', 'ຕິດຕາມ');
  // Shared by the title and the spinner, so the colour holds when one replaces the other.
  const color = following ? secondary : greenInk;
  return (
    <AppPressable
      role="button"
      aria-label={title}
      aria-busy={loading}
      disabled={disabled || loading}
      hitSlop={9}
      onPress={onPress}
      style={[
        styles.pill,
        { backgroundColor: following ? fill : greenSoft },
        disabled && styles.disabled,
      ]}
    >
      {/* The title keeps its place under the spinner, so that the pill keeps its width. */}
      <Text variant="caption" bold style={[{ color }, spins && styles.unseen]}>
        {title}
      </Text>
      {loading && (
        <View style={styles.spinner}>
          <DelayedActivityIndicator size={16} color={color} />
        </View>
      )}
    </AppPressable>
  );
}

/**
 * The 30 point minimum height and a hit slop of 9 above and below give a touch height of 48.
 */
const styles = StyleSheet.create({
  pill: { minHeight: 30, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 999 },
  disabled: { opacity: 0.55 },
  unseen: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});

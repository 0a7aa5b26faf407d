/*
 * Draws the follow or greeting button of a profile, as a pill or as a full-width menu row. The
 * presentation, the kind and whether the person is followed pick a surface, an ink and a font
 * weight, and the ink then colours the title, the press state and the loading indicator. Disabled
 * and loading count as one off state, which dims the button and blocks the press.
 */
import Send from 'lucide-react-native/icons/send';
import UserCheck from 'lucide-react-native/icons/user-check';
import UserPlus from 'lucide-react-native/icons/user-plus';
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { ThemeColors } from '../../design/theme/resolveThemeColors';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';

/** "partner" stands in a profile's action row, "partnerRow" in its menu. */
export type ProfileActionPresentation = 'partner' | 'partnerRow';

interface ProfileActionButtonProps {
  readonly title: string;
  readonly kind: 'follow' | 'greeting';
  readonly presentation: ProfileActionPresentation;
  /** The person is followed already. */
  readonly selected?: boolean | undefined;
  readonly disabled?: boolean | undefined;
  readonly loading?: boolean | undefined;
  readonly onPress: () => void;
}

/**
 * The colours and weight that differ between buttons; sizes and layout come from the style sheet
 * instead.
 */
interface Look {
  readonly surface: ViewStyle;
  readonly ink: string;
  readonly weight: TextStyle['fontWeight'];
}

/**
 * The checks run from the most specific to the least: a menu row is settled first, then the
 * greeting pill, then the followed pill, and what remains is a follow pill for someone not yet
 * followed. An undefined selected counts as not followed.
 */
function lookOf(
  { mainTabs, partnerProfile: partner }: ThemeColors['semantic'],
  { presentation, kind, selected }: ProfileActionButtonProps,
): Look {
  if (presentation === 'partnerRow') {
    // In the menu, following someone new is the one action that stands out. A greeting, or a
    // person already followed, gets the neutral button colours.
    return kind === 'follow' && !selected
      ? { surface: { backgroundColor: partner.follow }, ink: partner.surface, weight: '700' }
      : { surface: { backgroundColor: partner.button }, ink: partner.buttonInk, weight: '700' };
  }
  if (kind === 'greeting') {
    const boxShadow = mainTabShadow('sm', mainTabs.socialGlow);
    const surface = { backgroundColor: mainTabs.coral, boxShadow };
    return { surface, ink: mainTabs.onAccent, weight: '700' };
  }
  if (selected) {
    // The followed pill is the one look with a border; its lighter weight of 600 is shared with
    // the plain follow pill.
    const surface = { backgroundColor: partner.fill, borderWidth: 1, borderColor: partner.line };
    return { surface, ink: partner.secondary, weight: '600' };
  }
  return { surface: { backgroundColor: mainTabs.ink }, ink: partner.surface, weight: '600' };
}

export function ProfileActionButton(props: ProfileActionButtonProps) {
  // The defaults apply to these locals only, while lookOf receives the props as they were passed.
  const { title, kind, selected = false, disabled = false, loading = false, onPress } = props;
  const { semantic } = useTheme().colors;
  const { surface, ink, weight } = lookOf(semantic, props);
  const isRow = props.presentation === 'partnerRow';
  const isOff = disabled || loading;
  // A greeting keeps its icon whatever selected says; for a follow, selected switches the icon
  // from adding to confirmed.
  const Icon = kind === 'greeting' ? Send : selected ? UserCheck : UserPlus;
  return (
    <AppPressable
      role="button"
      aria-label={title}
      aria-selected={selected}
      aria-disabled={isOff}
      aria-busy={loading}
      disabled={isOff}
      stateColor={ink}
      onPress={() => onPress()}
      style={[isRow ? styles.row : styles.pill, surface, isOff && styles.off]}
    >
      {loading ? (
        <DelayedActivityIndicator color={ink} />
      ) : (
        <Icon
          size={isRow ? 22 : 18}
          strokeWidth={2}
          color={isRow ? semantic.partnerProfile.icon : ink}
        />
      )}
      <Text style={[styles.title, { color: ink, fontWeight: weight }]}>{title}</Text>
    </AppPressable>
  );
}

/**
 * The row is reversed, so the icon, which comes first in the markup, stands at the right end and
 * the title at the left. The pill's radius of 23 is half its minimum height of 46.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 23,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  row: {
    width: '100%',
    minHeight: 56,
    flexDirection: 'row-reverse',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    borderRadius: 14,
    paddingHorizontal: 18,
    paddingVertical: 10,
  },
  off: { opacity: 0.55 },
  title: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
});

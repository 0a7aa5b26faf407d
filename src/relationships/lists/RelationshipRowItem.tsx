/*
 * Draws one person of a relationship list: avatar, name and subtitle that open the profile, and
 * the one action the list offers for that person. Person and Action each ask rowFacts with the
 * same profile and kind, so the badge and the action cannot disagree. Growing system fonts first
 * give the texts a second line and then move the action below them. Each row paints its own part
 * of the card, since the list's header and footer scroll along with the rows and lie outside the
 * card.
 */
import UserX from 'lucide-react-native/icons/user-x';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { AuthorAvatar } from '../../discovery/posts/AuthorAvatar';
import type { PostOwnerFacts } from '../../discovery/posts/ownerFacts';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { joined } from '../../profile/fields/profileFields';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { KINDS, type RelationshipListEntry } from './listKinds';
import { MatchMessageTrigger } from './MatchMessageTrigger';
import { FollowAction, type RowReports, UnblockAction } from './rowActions';
import { formatProfileSubtitle, rowFacts } from './rowFacts';

/**
 * Sets the size of the photo and of the blocked circle, and the indent of a stacked action. That
 * indent is 48 + 2 * 12 = 72, which is where the name starts after the padding, the avatar and the
 * gap.
 */
const AVATAR = 48;
const GAP = 12;

/**
 * The row is memoised and these props are compared shallowly. A callback or facts object created
 * anew on each render of the list would redraw every mounted row.
 */
interface RelationshipRowItemProps extends RowReports {
  readonly profile: RelationshipListEntry;
  readonly kind: RelationshipKind;
  /**
   * A lone row is both first and last and gets all four rounded corners.
   */
  readonly first: boolean;
  readonly last: boolean;
  /** The own profile and the capabilities, read once for all rows. */
  readonly facts: PostOwnerFacts;
  /**
   * One flag for the whole list: while one person is being unblocked, the unblock pills of the
   * other rows are busy too.
   */
  readonly unblockBusy: boolean;
  readonly onUnblock: (profileId: string) => Promise<unknown>;
}

/** One slice of the list's card. */
export const RelationshipRowItem = memo(function RelationshipRowItem(
  props: RelationshipRowItemProps,
) {
  const { profile, kind, first, last } = props;
  const { surface, line } = useTheme().colors.semantic.mainTabs;
  // The action moves below from a scale of 1.35, later than the second text line that Person
  // allows from 1.25. At 1.3 a row has two-line texts with the action still beside them.
  const isStacked = useFontScale() >= 1.35;
  return (
    <View
      style={[
        !isStacked && styles.row,
        { backgroundColor: surface, borderColor: line },
        first ? styles.first : styles.later,
        last && styles.last,
      ]}
    >
      <Person profile={profile} kind={kind} grows={!isStacked} />
      <View style={isStacked ? styles.actionBelow : styles.actionBeside}>
        <Action {...props} />
      </View>
    </View>
  );
});

/**
 * Turns the action named by rowFacts into its control. Unblocking runs through the list's shared
 * operation, while FollowAction sends its own request and only reports back to the list.
 */
function Action({ profile, kind, facts: { me, capability }, ...row }: RelationshipRowItemProps) {
  const { action, isMutual } = rowFacts(profile, kind);
  // While the own profile is still unknown nobody is sent to complete it. Once it is known,
  // anything but an explicit true counts as incomplete, including a missing profile or
  // eligibility.
  const needsProfile = me !== undefined && me.profile?.eligibility?.interact !== true;
  if (action === 'unblock') {
    return <UnblockAction busy={row.unblockBusy} unblock={() => row.onUnblock(profile.id)} />;
  }
  if (action === 'message') {
    return <MatchMessageTrigger profile={profile} needsProfile={needsProfile} />;
  }
  // Only 'follow' and 'unfollow' are left here. An unknown capability leaves following available,
  // and a known one has to grant it with true.
  return (
    <FollowAction
      profile={profile}
      follows={action === 'unfollow'}
      isMutual={isMutual}
      needsProfile={needsProfile}
      unavailable={capability !== undefined && capability.follow !== true}
      onOperationError={row.onOperationError}
      onOperationDone={row.onOperationDone}
    />
  );
}

/**
 * The person takes the width left by the action only when both share a row. In the stacked column
 * flex: 1 would act on the height instead.
 */
type PersonProps = Pick<RelationshipRowItemProps, 'profile' | 'kind'> & { readonly grows: boolean };

function Person({ profile, kind, grows }: PersonProps) {
  const { text: t, pick } = useText();
  const palette = useTheme().colors.semantic.mainTabs;
  const navigation = useSocialNavigation();
  const lines = useFontScale() >= 1.25 ? 2 : 1;
  const { badge } = rowFacts(profile, kind);
  const subtitle = formatProfileSubtitle(profile, kind, t);
  // Shared by the plain view of a blocked person and the pressable of the others, so a row has the
  // same testID and layout in every list.
  const frame = {
    testID: `relationship-row-${profile.id}`,
    style: [styles.person, grows && styles.grows],
  };

  const texts = (
    <View style={styles.grows}>
      <View style={styles.nameLine}>
        <Text bold numberOfLines={lines} style={[styles.name, { color: palette.ink }]}>
          {profile.display_name}
        </Text>
        {badge && (
          <View style={[styles.badge, { backgroundColor: palette[KINDS[kind].soft] }]}>
            <Text style={[styles.badgeText, { color: palette.body }]}>{pick(badge)}</Text>
          </View>
        )}
      </View>
      <Text variant="caption" numberOfLines={lines} style={{ color: palette.secondary }}>
        {subtitle}
      </Text>
    </View>
  );

  // A blocked person is shown without photo, online dot or link to the profile. The icon is hidden
  // from screen readers because the texts already say what it means.
  if (kind === 'blocks') {
    return (
      <View {...frame}>
        <View aria-hidden style={[styles.blocked, { backgroundColor: palette.fill }]}>
          <UserX size={22} strokeWidth={1.8} color={palette.secondary} />
        </View>
        {texts}
      </View>
    );
  }
  // The whole person is one button, so its label has to repeat the name, badge and subtitle that
  // are drawn inside. A missing badge is passed on as null and adds nothing to the label.
  return (
    <AppPressable
      {...frame}
      role="button"
      aria-label={joined([profile.display_name, badge && pick(badge), subtitle])}
      accessibilityHint={t('查看主页', 'ເບິ່ງໂປຣໄຟລ໌')}
      onPress={() => navigation.navigate('SocialProfile', { profileId: profile.id })}
    >
      <View>
        <AuthorAvatar author={profile} size={AVATAR} />
        {profile.peer_online === true && (
          <View
            style={[
              styles.online,
              { backgroundColor: palette.green, borderColor: palette.surface },
            ]}
          />
        )}
      </View>
      {texts}
    </AppPressable>
  );
}

/**
 * Only later rows have a top border, so three rows show two dividers and the card's upper edge
 * stays plain. minWidth: 0 lets long texts shrink rather than push the action out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  first: { borderTopLeftRadius: 20, borderTopRightRadius: 20, overflow: 'hidden' },
  later: { borderTopWidth: 1 },
  last: { borderBottomLeftRadius: 20, borderBottomRightRadius: 20, overflow: 'hidden' },
  grows: { flex: 1, minWidth: 0 },
  person: { flexDirection: 'row', alignItems: 'center', gap: GAP, padding: GAP, paddingRight: 8 },
  actionBeside: { paddingRight: GAP },
  actionBelow: {
    alignItems: 'flex-start',
    paddingLeft: AVATAR + 2 * GAP,
    paddingRight: GAP,
    paddingBottom: GAP,
  },
  // The badge gives way to the next line before the name is cut.
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  name: { maxWidth: '100%', fontSize: 15, lineHeight: 22 },
  badge: { paddingHorizontal: 6, borderRadius: 6 },
  badgeText: { fontSize: 11, lineHeight: 17 },
  blocked: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: AVATAR / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  online: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 13,
    height: 13,
    borderRadius: 7,
    borderWidth: 2,
  },
});

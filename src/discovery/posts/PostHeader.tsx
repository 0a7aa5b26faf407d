/*
 * Draws the top row of a post: the author as a link to their profile, a caption of time and
 * visibility, and the controls on the right. The presentation decides how the time reads, which
 * controls appear and where the moderation status goes. For 'settings' the status is a coloured
 * badge among the controls; for public presentations it is a plain line under the row, shown while
 * the post is not approved. Follow control and menu action come from the parent, so the header
 * holds no state.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatShortDate } from '../../core/i18n/formatDate';
import { relativeTime } from '../../core/i18n/relativeDate';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { AuthorAvatar } from './AuthorAvatar';
import { isApproved, type PostPresentation, type PostStatus, postStatus } from './postRules';

interface PostHeaderProps {
  readonly post: SocialPostRecord;
  readonly presentation: PostPresentation;
  /**
   * Placed first among the controls as given; the header adds no condition of its own.
   */
  readonly follow: ReactNode;
  /**
   * Never called for 'profile', where the menu button is left out.
   */
  readonly onMore: () => void;
}

export function PostHeader({ post, presentation, follow, onMore }: PostHeaderProps) {
  const { text: t, isLao } = useText();
  const { ink, secondary } = useTheme().colors.semantic.mainTabs;
  // Scales the author block's flexBasis, which makes the row wrap. At scale 1 the basis is 150; at
  // scale 2 it is 300, which together with the menu button no longer fits a row 320 wide.
  const fontScale = useFontScale();
  const navigation = useSocialNavigation();
  const { author, published_at } = post;
  // A post without an author still gets its row, but with an empty name and no press action,
  // because there is no id to navigate to.
  const name = author?.display_name ?? '';
  const status = postStatus(post, t);
  const isPartner = presentation === 'partner';
  // Public presentations use an avatar of 40 instead of 42 and show the status line under the row
  // for unapproved posts.
  const isPublic = isPartner || presentation === 'community';

  // Partner posts show a calendar date, the others a relative time. The caption calls this only
  // when published_at is set.
  function timeText(time: string): string {
    if (!isPartner) return relativeTime(time, t);
    const moment = Date.parse(time);
    // An unparsable time becomes an empty string, which the caption's filter then drops together
    // with its separator.
    return Number.isNaN(moment) ? '' : formatShortDate(moment, isLao ? 'lo' : 'zh');
  }
  // Empty entries are removed before joining with a dot, so a post without published_at shows its
  // visibility alone. Any visibility other than 'public' reads as followers only.
  const caption = [
    published_at && timeText(published_at),
    post.visibility === 'public' ? t('公开', 'ສາທາລະນະ') : t('关注者可见', 'ຜູ້ຕິດຕາມ'),
  ];

  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <AppPressable
          role="button"
          aria-label={t(`查看${name}的主页`, `ເບິ່ງໂປຣໄຟລ໌ ${name}`)}
          onPress={author && (() => navigation.navigate('SocialProfile', { profileId: author.id }))}
          style={[styles.author, { flexBasis: 150 * fontScale }]}
        >
          <AuthorAvatar author={author} size={isPublic ? 40 : 42} partner={isPartner} />
          <View style={styles.names}>
            <Text bold numberOfLines={presentation === 'settings' ? 1 : 2} style={{ color: ink }}>
              {name}
            </Text>
            <Text variant="caption" style={{ color: secondary }}>
              {caption.filter(Boolean).join(' · ')}
            </Text>
          </View>
        </AppPressable>
        <View style={styles.controls}>
          {follow}
          {presentation === 'settings' && status && <StatusBadge {...status} />}
          {presentation !== 'profile' && (
            <AppPressable
              role="button"
              aria-label={t('动态更多操作', 'ຕົວເລືອກໂພສ')}
              hitSlop={4}
              onPress={onMore}
              style={styles.more}
            >
              <Ellipsis size={20} color={secondary} />
            </AppPressable>
          )}
        </View>
      </View>
      {isPublic && !isApproved(post) && (
        <Text variant="caption" colorVariant="secondary">
          {status?.label}
        </Text>
      )}
    </View>
  );
}

/**
 * Takes the fields of a PostStatus as props, so the header can spread the status straight into it.
 */
function StatusBadge({ label, tone }: PostStatus) {
  // This status is the theme's colour group, not the status of the post.
  const { status, semantic } = useTheme().colors;
  const { mainTabs } = semantic;
  // Each tone maps to a background and one colour shared by dot and label. A new tone in
  // PostStatus needs an entry here, or destructuring the missing entry would throw.
  const { container, text } = {
    success: { container: mainTabs.greenSoft, text: mainTabs.greenInk },
    warning: { container: mainTabs.amberSoft, text: semantic.partnerProfile.accent },
    error: status.error,
  }[tone];
  return (
    <View style={[styles.badge, { backgroundColor: container }]}>
      <View style={[styles.dot, { backgroundColor: text }]} />
      <Text variant="caption" medium style={{ color: text }}>
        {label}
      </Text>
    </View>
  );
}

/**
 * The menu button is 40 wide around a glyph of 20, leaving 10 on each side; the right margin of -8
 * brings the glyph to 2 from the row's edge. The automatic left margin keeps the controls at the
 * right end, also after they wrap.
 */
const styles = StyleSheet.create({
  header: { gap: 4 },
  // With large text the controls move under the name instead of squeezing it.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  author: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderRadius: 12,
  },
  names: { flex: 1 },
  controls: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto', gap: 2 },
  more: {
    width: 40,
    height: 40,
    marginRight: -8,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 999,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
});

/*
 * Renders the body of a post in a feed or detail view: text and tags, then pictures or a text
 * tile, then place and moderation status. The presentation value decides the variations, and
 * postRules supplies the splitting, picture list and status behind them. Presses leave through
 * onOpenMedia when the parent gives one. Without it the text tile navigates to the post itself,
 * while PostMedia handles its own presses.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { ExpandableSocialText } from './ExpandableSocialText';
import { PostMedia } from './PostMedia';
import { ProfileGradient } from './ProfileGradient';
import { type PostPresentation, postPictures, postStatus, splitTagLine } from './postRules';

/**
 * Shared by the clamped body text and the text tile of partner posts, so both cut off at the same
 * line.
 */
const CLAMPED_LINES = 4;

interface PostContentProps {
  readonly post: SocialPostRecord;
  /**
   * 'profile' keeps tags inside the text and adds the status, 'community' asks PostMedia for the
   * uniform grid, and 'partner' gets the text tile and a single picture 250 high instead of 220.
   */
  readonly presentation: PostPresentation;
  readonly detail: boolean;
  /**
   * Receives the zero-based index of the pressed picture.
   */
  readonly onOpenMedia: ((index: number) => void) | undefined;
}

/** What the author has written and shown: text, tags, pictures and place. */
export const PostContent = memo(function PostContent({
  post,
  presentation,
  detail,
  onOpenMedia,
}: PostContentProps) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const { ink, secondary, greenInk, fill } = useTheme().colors.semantic.mainTabs;
  // The raw content, not the split text, decides whether the text block appears, so a post made
  // only of tags still shows them. It is also the key of ExpandableSocialText, which therefore
  // mounts anew when the content changes.
  const content = post.content ?? '';
  const isPartner = presentation === 'partner';
  const { text, tags } =
    presentation === 'profile' ? { text: content, tags: null } : splitTagLine(content);
  // Limited to 'profile' because PostHeader draws a status for the other presentations but none
  // for this one.
  const status = presentation === 'profile' && postStatus(post, t);

  function openText(): void {
    // The tile stands in for missing pictures, so a handler given here must accept index 0 for a
    // post whose picture list is empty.
    if (onOpenMedia) onOpenMedia(0);
    else navigation.navigate('SocialPost', { postId: post.id });
  }

  return (
    <>
      {content !== '' && (
        <View style={styles.text}>
          <ExpandableSocialText
            key={content}
            content={text}
            lines={CLAMPED_LINES}
            expandLabel={t('展开全文', 'ເບິ່ງທັງໝົດ')}
            alwaysExpanded={detail}
            testID="social-post-body"
            textProps={{ style: { color: ink } }}
          />
          {tags ? (
            <Text medium style={{ color: greenInk }}>
              {tags}
            </Text>
          ) : null}
        </View>
      )}
      {isPartner && content !== '' && postPictures(post).length === 0 ? (
        <AppPressable
          role="button"
          aria-label={t('查看动态内容', 'ເບິ່ງເນື້ອຫາໂພສ')}
          testID={`partner-text-post-${post.id}`}
          onPress={openText}
          style={styles.textTile}
        >
          <ProfileGradient kind="text" />
          <Text aria-hidden bold center colorVariant="white" numberOfLines={CLAMPED_LINES}>
            {text}
          </Text>
        </AppPressable>
      ) : (
        <PostMedia
          post={post}
          uniformGrid={presentation === 'community'}
          singleImageHeight={isPartner ? 250 : 220}
          onOpenMedia={onOpenMedia}
        />
      )}
      {post.location_name ? (
        <View testID="social-post-location" style={styles.place}>
          <MainTabIcon name="pin" size={14} color={secondary} />
          <Text variant="caption" style={[styles.placeName, { color: secondary }]}>
            {post.location_name}
          </Text>
        </View>
      ) : null}
      {status ? (
        <View style={[styles.status, { backgroundColor: fill }]}>
          <Text variant="caption" colorVariant="secondary">
            {status.label}
          </Text>
        </View>
      ) : null}
    </>
  );
});

const styles = StyleSheet.create({
  text: { gap: 4 },
  textTile: {
    minHeight: 140,
    justifyContent: 'center',
    padding: 24,
    borderRadius: 14,
    overflow: 'hidden',
  },
  place: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  placeName: { flexShrink: 1 },
  status: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 8 },
});

/*
 * Lays out the foot of the media viewer for a post: the caller's text on one side, and a rail with
 * like, comments and share on the other. Like state and counts are read from the post record, not
 * kept here, so they change when a new record is passed in. A like goes out as an operation if the
 * owner facts allow interaction; otherwise the gate is asked and its prompt appears. Failures of
 * liking and sharing are shown under the text, inside the viewer.
 */
import Heart from 'lucide-react-native/icons/heart';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Send from 'lucide-react-native/icons/send';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useInteractionGate } from '../../discovery/actions/useInteractionGate';
import { mayInteract, useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { isApproved, postShareMessage } from '../../discovery/posts/postRules';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { shareText } from '../../platform/share';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';

interface WithPostRailProps {
  readonly post: SocialPostRecord;
  readonly profile: SocialProfileRecord;
  /**
   * Called before leaving for the comments, and also handed to the interaction gate.
   */
  readonly close: () => void;
  /** What the viewer says about the post; the rail's failures follow it. */
  readonly children: ReactNode;
}

/** The foot of the viewer for a post: its words, and beside them like, comments and share. */
export function WithPostRail({ post, profile, close, children }: WithPostRailProps) {
  const t = useSocialText();
  const { surface, liked: likedColor } = useTheme().colors.semantic.partnerProfile;
  const navigation = useSocialNavigation();
  const feedback = useFeedback();
  const { facts } = useOwnerFacts();
  const [shareFailed, setShareFailed] = useState(false);
  // A record without liked_by_me counts as not liked, so the first press asks for a like.
  const { id: postId, liked_by_me: liked = false } = post;
  const likes = post.like_count ?? 0;
  // Its prompt is rendered at the end of the rail and has to stay there: gate.ask() is all that a
  // press on the heart does when mayInteract(facts) is false.
  const gate = useInteractionGate({ source: 'like', profileId: profile.id, postId }, close);
  // The wanted state is sent rather than a request to flip it, so the same request sent twice
  // still asks for the same result. The post id in the name keeps the likes of different posts
  // apart.
  const like = useSocialOperation(`like:${postId}`, (wanted: boolean, key) =>
    socialApi.like(postId, wanted, key),
  );
  // True once the record shows what the last press asked for: after a press that sent true, it
  // holds when liked_by_me reads true. Before the first press variables is undefined, which equals
  // neither true nor false.
  useFoundApplied(like, liked === like.variables);

  const shareFailure = t('分享未完成，请重试', 'ແບ່ງປັນບໍ່ສຳເລັດ ລອງໃໝ່');
  function share(): void {
    // Cleared first, so that a retry does not run under the message of the attempt before it.
    setShareFailed(false);
    shareText(postShareMessage({ id: postId, author: profile })).catch(() => {
      feedback.error(shareFailure);
      setShareFailed(true);
    });
  }

  // Shared by the three icons. The heart spreads its liked colour after these, and that order lets
  // it override the colour given here.
  const glyph = { size: 28, strokeWidth: 1.8, color: surface };
  // Without this check the padded box would be drawn empty when nothing has failed.
  const hasNotice = Boolean(like.error) || shareFailed;
  return (
    <>
      <View style={styles.information}>
        {children}
        {hasNotice && (
          <View style={[styles.notices, { backgroundColor: surface }]}>
            <ErrorNotice operation error={like.error} />
            {/* Toasts wait while the viewer is open. */}
            {shareFailed && (
              <Text role="alert" variant="bodySmall" colorVariant="error">
                {shareFailure}
              </Text>
            )}
          </View>
        )}
      </View>
      <View style={styles.rail}>
        <RailButton
          glyph={<Heart {...glyph} {...(liked && { color: likedColor, fill: likedColor })} />}
          caption={String(likes)}
          aria-label={`${liked ? t('取消点赞', 'ຍົກເລີກມັກ') : t('点赞', 'ມັກ')} ${likes}`}
          aria-selected={liked}
          testID="partner-viewer-like"
          disabled={like.isPending || post.deleted === true || !isApproved(post)}
          onPress={() => (mayInteract(facts) ? like.mutate(!liked) : gate.ask())}
        />
        <RailButton
          glyph={<MessageCircle {...glyph} />}
          caption={String(post.comment_count ?? 0)}
          aria-label={t('查看评论', 'ເບິ່ງຄຳເຫັນ')}
          onPress={() => {
            // Closing comes before navigating, so the viewer is not left open when the post's own
            // screen appears.
            close();
            navigation.navigate('SocialPost', { postId });
          }}
        />
        <RailButton
          glyph={<Send {...glyph} />}
          caption={t('分享', 'ແບ່ງປັນ')}
          aria-label={t('分享动态', 'ແບ່ງປັນໂພສ')}
          onPress={share}
        />
      </View>
      {gate.prompt}
    </>
  );
}

/**
 * Takes every AppPressable prop, which is how the heart passes its selected state, test id and
 * disabled flag.
 */
interface RailButtonProps extends AppPressableProps {
  readonly glyph: ReactNode;
  readonly caption: string;
}

/**
 * The caller's props are spread first, so the role, state colour and style set here win; a style
 * passed in would be dropped. Disabled buttons are dimmed to half opacity.
 */
function RailButton({ glyph, caption, ...pressable }: RailButtonProps) {
  const { surface } = useTheme().colors.semantic.partnerProfile;
  return (
    <AppPressable
      {...pressable}
      role="button"
      stateColor={surface}
      style={[styles.button, pressable.disabled && styles.off]}
    >
      {glyph}
      <Text variant="caption" medium maxFontSizeMultiplier={1.3} style={{ color: surface }}>
        {caption}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  information: { flex: 1, gap: 4 },
  notices: { gap: 4, paddingHorizontal: 12, paddingVertical: 8, borderRadius: 12 },
  rail: { gap: 8 },
  button: { minWidth: 52, alignItems: 'center', gap: 2, padding: 4, borderRadius: 12 },
  off: { opacity: 0.5 },
});

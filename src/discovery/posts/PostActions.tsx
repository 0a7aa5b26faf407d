/*
 * Lays out a post's like, comment, share and translation actions, with the set and spacing
 * depending on the presentation. Likes and comments go back to the caller through callbacks, while
 * sharing is handled here, with its own error message. The buttons share one base that joins an
 * icon and a caption inside a pressable.
 */
import { type ColorValue, StyleSheet, View } from 'react-native';
import { useFeedbackAtPress } from '../../design/feedback/useFeedback';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { shareText } from '../../platform/share';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { isApproved, type PostPresentation, postShareMessage } from './postRules';

interface PostActionsProps {
  readonly post: SocialPostRecord;
  readonly presentation: PostPresentation;
  /**
   * Blocks and dims the heart while a like is being sent, so a second press cannot start another.
   */
  readonly liking: boolean;
  readonly onLike: () => void;
  /** Without it the action is left out. */
  readonly onComments: (() => void) | undefined;
}

export function PostActions({ post, presentation, liking, onLike, onComments }: PostActionsProps) {
  const t = useSocialText();
  const { body, coral, fill, secondary } = useTheme().colors.semantic.mainTabs;
  // Missing flags and counts read as not liked and zero, so a sparse record still draws.
  const liked = post.liked_by_me ?? false;
  // A post that is not approved still shows its like count, but cannot be liked.
  const isLikeOff = liking || !isApproved(post);
  const likes = post.like_count ?? 0;
  const comments = post.comment_count ?? 0;
  // Community posts get the share action and the translation chip, which is permanently disabled.
  const isCommunity = presentation === 'community';
  // Holds either `false` or a style, so it also serves as the test for the partner presentation
  // when deciding whether to show sharing. The style lets the actions grow to fill the row.
  const spread = presentation === 'partner' && styles.spread;
  return (
    <View style={styles.row}>
      <Action
        glyph="heart"
        filled={liked}
        text={String(likes)}
        color={liked ? coral : body}
        aria-label={`${liked ? t('取消点赞', 'ຍົກເລີກມັກ') : t('点赞', 'ມັກ')} ${likes}`}
        aria-selected={liked}
        disabled={isLikeOff}
        onPress={onLike}
        style={[styles.action, spread, isLikeOff && styles.disabled]}
      />
      {onComments && (
        <Action
          glyph="comment"
          text={String(comments)}
          color={body}
          aria-label={t(`查看评论 ${comments}`, `ເບິ່ງຄຳເຫັນ ${comments}`)}
          onPress={onComments}
          style={[styles.action, spread]}
        />
      )}
      {(isCommunity || spread) && (
        <PartnerPostShare post={post} color={body} style={[styles.action, spread]} />
      )}
      {isCommunity && (
        <Action
          disabled
          glyph="globe"
          glyphSize={14}
          text={t('翻译', 'ແປ')}
          color={secondary}
          aria-label={t('动态翻译，暂未开放', 'ແປໂພສ ຍັງບໍ່ເປີດ')}
          style={[styles.chip, styles.disabled, { backgroundColor: fill }]}
        />
      )}
    </View>
  );
}

/**
 * Colour and style come from the row, so sharing lines up with its neighbours; glyph, text and
 * press handler are fixed inside.
 */
interface PartnerPostShareProps extends Pick<ActionProps, 'color' | 'style'> {
  readonly post: SocialPostRecord;
}

/** Offers a post's link to the share sheet, and says so when that fails. */
function PartnerPostShare({ post, ...action }: PartnerPostShareProps) {
  const t = useSocialText();
  const feedbackNow = useFeedbackAtPress();

  function share(): void {
    // Taken before sharing starts, because the failure arrives later, when the press is already
    // over.
    const feedback = feedbackNow();
    // Nothing is shown on success; only a rejected promise leads to the message.
    shareText(postShareMessage(post)).catch(() =>
      feedback.error(t('分享未完成，请重试', 'ແບ່ງປັນບໍ່ສຳເລັດ ລອງໃໝ່')),
    );
  }

  return (
    <Action
      {...action}
      glyph="share"
      text={t('分享', 'ແບ່ງປັນ')}
      aria-label={t('分享动态', 'ແບ່ງປັນໂພສ')}
      onPress={share}
    />
  );
}

/**
 * Extends the pressable's props, so labels, disabled state, style and press handler need no
 * separate declaration here.
 */
interface ActionProps extends AppPressableProps {
  readonly glyph: MainTabGlyph;
  readonly glyphSize?: number;
  readonly filled?: boolean;
  readonly text: string;
  readonly color: ColorValue;
}

/**
 * The remaining props are spread after `role`, so a caller could replace the role. An action
 * without `onPress`, such as the translation chip, relies on `disabled` from its caller.
 */
function Action({ glyph, glyphSize = 20, filled, text, color, ...pressable }: ActionProps) {
  return (
    <AppPressable role="button" {...pressable}>
      <MainTabIcon name={glyph} size={glyphSize} filled={filled} color={color} />
      <Text variant="caption" medium style={{ color }}>
        {text}
      </Text>
    </AppPressable>
  );
}

/**
 * The row's margin of -8 cancels the first action's padding of 8, bringing its content towards the
 * card's edge. The chip's automatic left margin pushes it to the far end of its line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginLeft: -8, gap: 4 },
  action: {
    minWidth: 48,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 22,
  },
  spread: { flexGrow: 1 },
  chip: {
    marginLeft: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
  },
  disabled: { opacity: 0.55 },
});

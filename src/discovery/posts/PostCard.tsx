/*
 * Draws a post with its header, content, actions and dialogs, and runs the like, follow and delete
 * operations on it. Viewer facts come from a surrounding context or are loaded for the single
 * card, then the author's relationship is queried, and both go down to the memoized body. There,
 * likes and follows first pass a check on the viewer; if it fails, a completion dialog opens
 * instead of the request being sent.
 */
import { memo, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialRelationshipRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { ProfileInteractionGate } from '../../social/completion/ProfileInteractionGate';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';
import { Button } from '../../social/kit/Button';
import { ConfirmButton } from '../../social/kit/ConfirmButton';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { useSocialText } from '../../social/kit/useSocialText';
import { useRelation } from '../../social/queries/useRelation';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { DATA_AND_ERROR, useSocialQuery } from '../../social/queries/useSocialQuery';
import { mainTabSurface } from '../../ui/cards/mainTabSurface';
import { CommunityFollowButton } from './CommunityFollowButton';
import {
  mayInteract,
  type PostOwnerFacts,
  PostOwnerFactsContext,
  useOwnerFacts,
} from './ownerFacts';
import { PostActions } from './PostActions';
import { PostContent } from './PostContent';
import { PostHeader } from './PostHeader';
import type { PostPresentation } from './postRules';
import { ReportButton } from './ReportButton';

interface PostCardProps {
  readonly post: SocialPostRecord;
  readonly presentation?: PostPresentation | undefined;
  /** Without it the comments open as a route. */
  readonly onOpenComments?: ((postId: string) => void) | undefined;
  /** Without it pictures open in the card's own viewer. */
  readonly onOpenMedia?: ((index: number) => void) | undefined;
  /** Shows the whole text, and no way to the comments. */
  readonly detail?: boolean | undefined;
  /**
   * Called after the delete request has succeeded, so a list or screen can react to the removal.
   */
  readonly onDeleted?: (() => void) | undefined;
}

/** One post, wherever posts are listed. */
export const PostCard = memo(function PostCard(props: PostCardProps) {
  // The choice is made between components, not around a hook, because `useOwnerFacts` may not be
  // called conditionally. Under a provider the cards share its facts and none calls that hook.
  const facts = use(PostOwnerFactsContext);
  return facts ? <RelatedPostCard {...props} facts={facts} /> : <LonePostCard {...props} />;
});

function LonePostCard(props: PostCardProps) {
  return <RelatedPostCard {...props} facts={useOwnerFacts().facts} />;
}

interface RelatedPostCardProps extends PostCardProps {
  readonly facts: PostOwnerFacts;
}

/** A read is drawn again whenever its row's load scope changes; the card is spared that. */
function RelatedPostCard(props: RelatedPostCardProps) {
  // A post without an author gives '', which is falsy and so keeps the query below from running.
  const authorId = props.post.author?.id ?? '';
  const viewerId = props.facts.me?.profile?.id;
  // Runs only when viewer and author are both known and differ; nobody has a relationship with
  // themselves to read.
  const { data, error } = useSocialQuery(
    ['relationship', authorId],
    (signal) => socialApi.relationship(authorId, signal),
    Boolean(viewerId && authorId) && viewerId !== authorId,
    false,
    DATA_AND_ERROR,
  );
  return <PostCardBody {...props} relationship={data} relationshipError={error} />;
}

interface PostCardBodyProps extends RelatedPostCardProps {
  readonly relationship: SocialRelationshipRecord | undefined;
  readonly relationshipError: Error | null;
}

/**
 * Memo compares props by identity, so a caller that passes a new `onOpenMedia` or `onDeleted`
 * function on every render makes the card draw again each time.
 */
const PostCardBody = memo(function PostCardBody({
  post,
  presentation = 'community',
  onOpenComments,
  onOpenMedia,
  detail = false,
  onDeleted,
  facts,
  relationship,
  relationshipError,
}: PostCardBodyProps) {
  const t = useSocialText();
  const { mainTabs } = useTheme().colors.semantic;
  const navigation = useSocialNavigation();
  const completeProfile = useProfileCompletion();
  // Undefined until first opened: most cards of a list never need their two dialogs.
  const [menuOpen, setMenuOpen] = useState<boolean>();
  // A source name means the gate is open for that action; null means it was opened and closed
  // again, and keeps it mounted.
  const [waiting, setWaiting] = useState<'like' | 'follow' | null>();

  const { id: postId, author } = post;
  const authorId = author?.id ?? '';
  // An unknown viewer is undefined and a missing author is '', so the two never count as the same
  // person.
  const isOwn = facts.me?.profile?.id === authorId;
  const isCommunity = presentation === 'community';

  // Sends the wanted state, not a toggle, so repeating a request cannot reverse it.
  const like = useSocialOperation(`like:${postId}`, (liked: boolean, key) =>
    socialApi.like(postId, liked, key),
  );
  const removal = useSocialOperation(`delete-post:${postId}`, (_: undefined, key) =>
    socialApi.deletePost(postId, key),
  );
  const relation = useRelation(authorId);

  // What was read since may show a write whose answer was lost.
  const likeError = post.liked_by_me === like.variables ? null : like.error;
  // Compares the relationship as read with the last one asked for. After a failed 'follow', a read
  // of `following: true` gives true === true and hides the error; after a failed 'unfollow', the
  // same read gives true === false and keeps it.
  const isTied = relationship?.following === (relation.variables === 'follow');
  const relationError = isTied ? null : relation.error;

  // Returns a press handler. When the viewer may not interact, the action is dropped, not queued:
  // only its source is kept, to open the gate.
  const gated = (source: 'like' | 'follow', act: () => void) => () =>
    mayInteract(facts) ? act() : setWaiting(source);

  function followControl() {
    // No button appears until the relationship has been read. That also covers the viewer's own
    // posts, for which the query does not run.
    if (presentation === 'partner' || !relationship || relationship.blocked_by_me) {
      return null;
    }
    const { following } = relationship;
    // A missing capability counts as no permission. After a failed read, older data may still show
    // the button, but it stays disabled.
    const control = {
      disabled: facts.capability?.follow !== true || Boolean(relationshipError),
      loading: relation.isPending,
      onPress: gated('follow', () => relation.mutate(following ? 'unfollow' : 'follow')),
    };
    if (isCommunity) return <CommunityFollowButton {...control} following={following} />;
    const title = following ? t('已关注', 'ຕິດຕາມແລ້ວ') : t('+ 关注', 'ຕິດຕາມ');
    return <Button {...control} variant="ghost" size="small" fullWidth={false} title={title} />;
  }

  function openComments(): void {
    if (onOpenComments) onOpenComments(postId);
    else navigation.navigate('SocialPost', { postId });
  }

  async function remove(): Promise<void> {
    // A failed delete throws here, so the dialog stays open and `onDeleted` is not called; the
    // error shows on the card through `removal.error`.
    await removal.mutateAsync(undefined);
    setMenuOpen(false);
    onDeleted?.();
  }

  return (
    <View
      testID={`social-post-card-${postId}`}
      style={[
        styles.card,
        { backgroundColor: mainTabs.surface },
        presentation !== 'partner' && [styles.raised, mainTabSurface(mainTabs)],
        post.deleted && styles.headerOnly,
      ]}
    >
      <PostHeader
        post={post}
        presentation={presentation}
        follow={followControl()}
        onMore={() => setMenuOpen(true)}
      />
      {/* Beside its button: the card may be taller than the screen. */}
      <ErrorNotice operation error={relationError} />
      {!post.deleted && (
        <>
          <PostContent {...{ post, presentation, detail, onOpenMedia }} />
          <PostActions
            post={post}
            presentation={presentation}
            liking={like.isPending}
            onLike={gated('like', () => like.mutate(!post.liked_by_me))}
            onComments={detail ? undefined : openComments}
          />
        </>
      )}
      <ErrorNotice operation error={likeError ?? removal.error} />
      <ErrorNotice error={relationshipError} />
      {menuOpen !== undefined && (
        <Dialog open={menuOpen} title={t('动态操作', 'ຕົວເລືອກໂພສ')} close={() => setMenuOpen(false)}>
          {isOwn ? (
            <ConfirmButton
              title={t('删除动态', 'ລຶບໂພສ')}
              description={t('删除后将不可再展示，发布后的动态不能编辑。', 'ໂພສທີ່ລຶບຈະບໍ່ສະແດງ.')}
              loading={removal.isPending}
              onConfirm={remove}
            />
          ) : (
            <ReportButton type="social_post" id={postId} />
          )}
        </Dialog>
      )}
      {waiting !== undefined && (
        <ProfileInteractionGate
          open={waiting !== null}
          source={waiting ?? undefined}
          close={() => setWaiting(null)}
          onComplete={() => {
            // Closing first does not lose the source: `waiting` keeps this render's value, so the
            // next line still reads 'like' or 'follow'.
            setWaiting(null);
            completeProfile({ source: waiting ?? 'community', postId, profileId: authorId });
          }}
        />
      )}
    </View>
  );
});

/**
 * A deleted post draws neither content nor actions, so `headerOnly`, applied last, raises the
 * bottom padding from 6 to 12 to match the top.
 */
const styles = StyleSheet.create({
  card: { gap: 8, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 6 },
  raised: { borderRadius: 20 },
  headerOnly: { paddingBottom: 12 },
});

import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { relativeTime } from '../../core/i18n/relativeDate';
import { AuthorAvatar } from '../../discovery/posts/AuthorAvatar';
import { isApproved } from '../../discovery/posts/postRules';
import { ReportButton } from '../../discovery/posts/ReportButton';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialCommentRecord } from '../../social/api/postRecords';
import { socialApi } from '../../social/api/socialApi';
import { ConfirmButton } from '../../social/kit/ConfirmButton';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { stateLabel } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { PostIconButton } from '../widgets/PostIconButton';
import type { ReplyTarget } from './commentDraft';

export interface CommentProps {
  readonly postId: string;
  readonly comment: SocialCommentRecord;
  readonly ownProfileId: string | undefined;
  readonly postAuthorId: string | undefined;
  readonly onReply: (target: ReplyTarget) => void;
}

/** One comment or reply. */
export const CommentBody = memo(function CommentBody({
  postId,
  comment,
  ownProfileId,
  postAuthorId,
  onReply,
  repliesAction,
}: CommentProps & { readonly repliesAction?: ReactNode }) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const { id, author, deleted } = comment;
  // Undefined until first opened.
  const [menuOpen, setMenuOpen] = useState<boolean>();
  const removal = useSocialOperation(`delete-comment:${postId}:${id}`, (_: undefined, key) =>
    socialApi.deleteComment(id, key),
  );
  const name = author?.display_name ?? '';
  const mayDelete = ownProfileId !== undefined && [author?.id, postAuthorId].includes(ownProfileId);

  async function remove(): Promise<void> {
    await removal.mutateAsync(undefined);
    setMenuOpen(false);
  }

  return (
    <View testID="social-comment" style={styles.comment}>
      <AppPressable
        role="button"
        aria-label={t(`查看${name}的主页`, `ເບິ່ງໂປຣໄຟລ໌ ${name}`)}
        onPress={author && (() => navigation.navigate('SocialProfile', { profileId: author.id }))}
        style={styles.avatar}
      >
        <AuthorAvatar author={author} size={34} />
      </AppPressable>
      <View style={styles.texts}>
        <View style={styles.head}>
          <View style={styles.byline}>
            <Text variant="bodySmall" bold numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text variant="caption" colorVariant="secondary">
              {`· ${relativeTime(comment.created_at ?? '', t)}`}
            </Text>
          </View>
          {!deleted && (
            <PostIconButton
              plain
              compact
              icon={Ellipsis}
              label={t('评论更多操作', 'ຕົວເລືອກຄຳເຫັນ')}
              onPress={() => setMenuOpen(true)}
            />
          )}
        </View>
        <Text colorVariant={deleted ? 'secondary' : 'primary'}>
          {deleted ? t('这条评论已删除', 'ຄຳເຫັນນີ້ຖືກລຶບແລ້ວ') : comment.content}
        </Text>
        {!deleted && !isApproved(comment) && (
          <Text variant="caption" colorVariant="secondary">
            {`${stateLabel(comment.moderation_status, t)} · ${t('仅自己可见', 'ສະເພາະຕົນເອງ')}`}
          </Text>
        )}
        <View style={styles.actions}>
          {!deleted && (
            <CommentAction onPress={() => onReply({ id, name })}>{t('回复', 'ຕອບ')}</CommentAction>
          )}
          {repliesAction}
        </View>
        <ErrorNotice operation error={removal.error} />
      </View>
      {menuOpen !== undefined && (
        <Dialog open={menuOpen} title={t('评论操作', 'ຕົວເລືອກ')} close={() => setMenuOpen(false)}>
          {mayDelete && (
            <ConfirmButton
              title={t('删除评论', 'ລຶບຄຳເຫັນ')}
              description={t('删除后正文不可见；有回复时保留占位。', 'ຈະບໍ່ເຫັນເນື້ອຫາຫຼັງລຶບ.')}
              loading={removal.isPending}
              onConfirm={remove}
            />
          )}
          <ReportButton type="social_post_comment" id={id} />
        </Dialog>
      )}
    </View>
  );
});

export function CommentAction({ children, ...press }: AppPressableProps & { children: string }) {
  return (
    <AppPressable {...press} role="button" hitSlop={6} style={styles.action}>
      <Text variant="caption" medium colorVariant="secondary">
        {children}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  comment: { flexDirection: 'row', alignItems: 'flex-start', gap: 3, paddingHorizontal: 9 },
  avatar: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1 },
  head: { minHeight: 40, flexDirection: 'row', alignItems: 'center' },
  byline: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  name: { maxWidth: '100%' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, marginLeft: -8 },
  action: { minHeight: 36, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 18 },
});

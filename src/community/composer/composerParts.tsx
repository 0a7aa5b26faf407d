// The author and the failures, which the writing page and the review page of a post both show.
import User from 'lucide-react-native/icons/user';
import { StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { ImageUploadFeedback } from '../../profile/upload/ImageUploadFeedback';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import type { Composer } from './useComposer';

interface IdentityProps {
  readonly profile: SocialProfileRecord | null | undefined;
  readonly caption?: string | undefined;
}

export function Identity({ profile, caption }: IdentityProps) {
  const t = useSocialText();
  const { fill, muted } = usePostPalette();
  const photo = primaryPhoto(profile);
  return (
    <View style={styles.identity}>
      <View style={[styles.avatar, shared.centred, { backgroundColor: fill }]}>
        {photo ? (
          <ProtectedMedia
            small
            path={socialImageUrl(photo, 'avatar')}
            label={t('我的头像', 'ຮູບໂປຣໄຟລ໌')}
          />
        ) : (
          <User size={22} color={muted} />
        )}
      </View>
      <View style={shared.flex}>
        <Text bold numberOfLines={1}>
          {profile?.display_name}
        </Text>
        {caption ? (
          <Text variant="caption" colorVariant="secondary">
            {caption}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

export function ComposerFeedback({ composer }: { readonly composer: Composer }) {
  const t = useSocialText();
  const completeProfile = useProfileCompletion();
  return (
    <>
      <ErrorNotice error={composer.readError} />
      <ErrorNotice operation error={composer.creationError} />
      <ImageUploadFeedback error={composer.photoDraft.error} />
      {composer.needsProfile && (
        <Button
          variant="secondary"
          title={t('先完善社交资料与准入', 'ຕື່ມໂປຣໄຟລ໌ກ່ອນ')}
          onPress={() => completeProfile({ source: 'compose' })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  identity: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: 44, height: 44, borderRadius: 22, overflow: 'hidden' },
});

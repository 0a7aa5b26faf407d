import User from 'lucide-react-native/icons/user';
import { StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PictureView } from '../../platform/PictureView';
import { activeItems } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialImage } from '../../social/queries/useSocialImage';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';

interface DiscoveryPhotoProps {
  readonly profile: SocialProfileRecord;
  /** None for a person without a main photo: a glyph stands for them. */
  readonly photoId: string | undefined;
}

export function DiscoveryPhoto({ profile, photoId }: DiscoveryPhotoProps) {
  const t = useSocialText();
  const { primary, surfaceContainer, onSurfaceVariant } = useTheme().colors;
  // An id that is not among these items finds nothing while `photoId` stays set, which lets the
  // caption below tell this from a person without a main photo.
  const photo = activeItems(profile.photos).find(({ id }) => id === photoId);
  const name = profile.display_name ?? '';
  const path = socialImageUrl(photo, 'feed');
  const { data: uri, error } = useSocialImage(path, profile.version);
  // Two failures are kept apart: `error` is the query's, and `hasFailed` follows from the picture
  // view's `onError`. Either one rules out both the picture and the spinner.
  const { hasFailed, onError } = usePictureRecovery(uri);
  const box = [styles.box, { backgroundColor: surfaceContainer }];

  if (uri && !error && !hasFailed) {
    return (
      <PictureView
        source={{ uri }}
        onError={onError}
        contentFit="cover"
        cachePolicy="memory-disk"
        recyclingKey={`${profile.id}:${photoId}`}
        accessibilityLabel={t(`${name}的照片`, name)}
        style={box}
      />
    );
  }
  // Reached without a picture to draw. A path and no failure gives the spinner; otherwise the
  // glyph, with a caption if an id was given.
  return (
    <View style={[box, styles.centred]}>
      {path && !error && !hasFailed ? (
        <DelayedActivityIndicator networkRead color={primary} />
      ) : (
        <>
          <User size={32} strokeWidth={2} color={onSurfaceVariant} />
          {photoId !== undefined && (
            <Text variant="caption" colorVariant="secondary" center maxFontSizeMultiplier={1.3}>
              {t('图片暂不可见', 'ບໍ່ສາມາດເບິ່ງຮູບໄດ້')}
            </Text>
          )}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 92, height: 112, borderRadius: 16 },
  centred: { alignItems: 'center', justifyContent: 'center', gap: 4, padding: 4 },
});

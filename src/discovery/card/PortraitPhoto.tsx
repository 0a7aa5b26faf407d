import { StyleSheet, View } from 'react-native';
import { publicImageCache } from '../../core/images/publicImageCache';
import {
  publicSocialImageUrl,
  socialImageQueryKey,
  socialImageUrl,
} from '../../core/images/socialImages';
import { useCachedPublicImage } from '../../core/images/useCachedPublicImage';
import { useForegroundImageActivity } from '../../core/images/useForegroundImageActivity';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { isNetworkReadError } from '../../core/network/readErrors';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PictureView } from '../../platform/PictureView';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { DATA_ERROR_AND_STATUS, useSocialQuery } from '../../social/queries/useSocialQuery';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';

interface PortraitPhotoProps {
  readonly profile: SocialProfileRecord;
  /** Of the free space above the identity block. */
  readonly placeholderHeight: number;
}

export function PortraitPhoto({ profile, placeholderHeight }: PortraitPhotoProps) {
  const { photoSecondary } = useTheme().colors.semantic.stitchDiscovery;
  const photo = primaryPhoto(profile);
  const path = socialImageUrl(photo, 'feed');
  const { data, error, isPending } = useSocialQuery(
    socialImageQueryKey(path, profile.version),
    (signal) => socialApi.image(path, signal),
    path !== '',
    false,
    DATA_ERROR_AND_STATUS,
  );
  // Until the read has answered, only a picture that the cache holds is shown.
  const uri = useCachedPublicImage(data ?? (error ? null : publicSocialImageUrl(path)), !data);
  const activity = useForegroundImageActivity(uri);
  const { hasFailed, onError } = usePictureRecovery(uri);

  if (uri && !hasFailed && (!error || isNetworkReadError(error))) {
    return (
      <PictureView
        {...activity}
        testID="discovery-portrait-image"
        source={publicImageCache.source(uri) ?? null}
        contentFit="cover"
        contentPosition="center"
        cachePolicy="memory-disk"
        recyclingKey={`${profile.id}:${photo?.id}`}
        accessibilityLabel=""
        onError={onError}
        style={StyleSheet.absoluteFill}
      />
    );
  }
  return (
    <View style={[styles.placeholder, { height: placeholderHeight }]}>
      {isPending && path !== '' ? (
        <DelayedActivityIndicator networkRead color={photoSecondary} />
      ) : (
        <MaterialSymbol name="person" size={64} color={photoSecondary} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', justifyContent: 'center' },
});

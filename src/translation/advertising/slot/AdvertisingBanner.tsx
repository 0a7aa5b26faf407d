/*
 * Draws the slot from a snapshot: a placeholder until the served picture is ready, then that
 * picture with a press area on top. The served picture is mounted while it still loads, because
 * only a mounted image reports back; its load event goes up through the model, and a snapshot with
 * status "ready" comes back and uncovers it. The handlers carry the generation they were made for,
 * so that the owner can ignore events of an older one.
 */
import { useCallback } from 'react';
import { Image, Pressable, StyleSheet, View, type ViewProps } from 'react-native';
import type { AdvertisingSnapshot } from './AdvertisingConfiguration';

export interface AdvertisingBannerModel {
  readonly snapshot: AdvertisingSnapshot;
  /**
   * Disables the press area while a click is under way; the picture stays as it is.
   */
  readonly busy: boolean;
  readonly onPress: () => void;
  readonly onImageLoaded: (generation: number) => void;
  readonly onImageFailed: (generation: number) => void;
}

type AdvertisingBannerProps = AdvertisingBannerModel & Pick<ViewProps, 'onLayout' | 'style'>;

/** The served picture once it has loaded, and the app's own until then. */
export function AdvertisingBanner({
  snapshot: { ad, generation, status },
  busy,
  onPress,
  onImageLoaded,
  onImageFailed,
  onLayout,
  style,
}: AdvertisingBannerProps) {
  // The type allows "ready" without an advertisement, so the null check is what lets ad.alt be
  // read below.
  const ready = status === 'ready' && ad !== null;
  // In the browser a new handler makes the picture load again.
  const loaded = useCallback(() => onImageLoaded(generation), [onImageLoaded, generation]);
  // Kept stable for the same reason as the load handler.
  const failed = useCallback(() => onImageFailed(generation), [onImageFailed, generation]);
  return (
    <View onLayout={onLayout} style={[styles.banner, style]}>
      <View
        aria-hidden
        testID={ready ? undefined : 'translation-ad-placeholder'}
        style={StyleSheet.absoluteFill}
      >
        {!ready && (
          <Image
            source={require('../../../../assets/translation/translation-hub-promo-reference.jpg')}
            resizeMode="cover"
            style={styles.picture}
          />
        )}
        {ad && (
          <Image
            key={[ad.id, ad.revision_id, ad.locale, generation].join(':')}
            testID="translation-ad-image"
            source={{ uri: ad.image_url }}
            resizeMode="cover"
            onLoad={loaded}
            onError={failed}
            style={[styles.picture, !ready && styles.unseen]}
          />
        )}
      </View>
      {/* Beside the pictures, not around them: a new parent would load the served one twice. */}
      {ready && (
        <Pressable
          testID="translation-ad-banner"
          role="button"
          aria-label={ad.alt}
          aria-busy={busy}
          disabled={busy}
          onPress={onPress}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

/**
 * A width of 360 gives a height of 120. Hiding by opacity rather than unmounting lets the picture
 * finish loading unseen.
 */
const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 3, borderRadius: 16, overflow: 'hidden' },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  unseen: { opacity: 0 },
});

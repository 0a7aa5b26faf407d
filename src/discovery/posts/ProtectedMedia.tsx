/*
 * Loads one social picture and shows it, or a placeholder while it is pending or has failed. The
 * path is first resolved to a URL by a query, the URL then passes through the public image cache
 * to become a uri, and Picture draws that. Load errors travel back through usePictureRecovery,
 * whose hasFailed switches to the placeholder. Priority comes from the caller or the surrounding
 * load scope.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import { memo, type ReactNode, useEffect, useMemo, useState } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { publicImageCache } from '../../core/images/publicImageCache';
import { publicSocialImageUrl, socialImageQueryKey } from '../../core/images/socialImages';
import { useCachedPublicImage } from '../../core/images/useCachedPublicImage';
import { useForegroundImageActivity } from '../../core/images/useForegroundImageActivity';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PictureView } from '../../platform/PictureView';
import { socialApi } from '../../social/api/socialApi';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import {
  IMAGE_PRIORITY,
  type LoadPriority,
  useSocialLoadScope,
} from '../../social/queries/SocialLoadScope';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { DATA_ERROR_AND_STATUS, useSocialQuery } from '../../social/queries/useSocialQuery';
import { useStartupReadOnly } from '../../startup/presentation/readOnly';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { readSocialMedia } from './mediaRequestQueue';

interface ProtectedMediaProps {
  /**
   * Identifies the picture throughout: query key, API request and recycling key of the native
   * view.
   */
  readonly path: string;
  readonly label: string;
  /** Fits the whole picture into the box instead of filling it. */
  readonly contain?: boolean | undefined;
  /** The box has no room for words: a failure shows as the glyph alone. */
  readonly small?: boolean | undefined;
  /**
   * Background of the placeholders only; a drawn picture does not use it.
   */
  readonly surfaceColor?: ColorValue | undefined;
  readonly priority?: LoadPriority | undefined;
}

/** One social picture, filling its parent. */
export const ProtectedMedia = memo(function ProtectedMedia({
  path,
  label,
  contain = false,
  small = false,
  surfaceColor,
  priority: asked,
}: ProtectedMediaProps) {
  const t = useSocialText();
  const { surfaceContainer, onSurfaceVariant } = useTheme().colors;
  const scope = useSocialLoadScope();
  const readOnly = useStartupReadOnly();
  const account = useSocialAccount();

  // An explicit priority wins. Otherwise a contained picture, as in the full-screen viewer, is
  // 'critical', and the rest follow their scope.
  const priority = asked ?? (contain ? 'critical' : scope.priority);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the queue sorts by this priority.
  useEffect(() => {
    if (scope.enabled) readSocialMedia.reschedule();
  }, [priority, scope.enabled]);

  const read = useSocialQuery(
    socialImageQueryKey(path),
    (signal) => socialApi.image(path, signal),
    true,
    false,
    DATA_ERROR_AND_STATUS,
  );
  // The query's answer comes first. During a read-only startup with an account, the URL is derived
  // from the path instead, unless the query has reported an error.
  const url =
    read.data ?? (readOnly && account && !read.error ? publicSocialImageUrl(path) : undefined);
  const uri = useCachedPublicImage(url, readOnly);
  const { hasFailed, onError } = usePictureRecovery(uri);

  const placeholder = (content: ReactNode) => (
    <View style={[styles.placeholder, { backgroundColor: surfaceColor ?? surfaceContainer }]}>
      {content}
    </View>
  );
  const glyph = <ImageOff size={22} strokeWidth={1.6} color={onSurfaceVariant} />;

  // Must precede the next check: url may be set while uri is not, and Picture would then be
  // mounted without an address.
  if (readOnly && !uri) return placeholder(glyph);
  // Tests url rather than uri, so Picture may receive an undefined uri and has to cope with it.
  if (url && !hasFailed) {
    return <Picture {...{ uri, path, label, contain, priority, onError }} />;
  }
  // Also reached when a picture from the derived URL has failed while the query is still running:
  // the indicator shows until the query settles.
  if (read.isPending) return placeholder(<DelayedActivityIndicator networkRead />);
  const failure = t('图片暂不可见', 'ບໍ່ສາມາດເບິ່ງຮູບໄດ້');
  // The words move into the accessibility label, so a screen reader still learns of the failure.
  if (small) {
    return placeholder(
      <View accessible role="img" aria-label={failure}>
        {glyph}
      </View>,
    );
  }
  return placeholder(
    <>
      {glyph}
      <Text variant="caption" colorVariant="secondary" center>
        {failure}
      </Text>
    </>,
  );
});

interface PictureProps {
  readonly uri: string | undefined;
  readonly path: string;
  readonly label: string;
  readonly contain: boolean;
  readonly priority: LoadPriority;
  readonly onError: () => void;
}

/** A picture that has arrived is not drawn again when its row comes into sight or leaves it. */
function Picture({ uri, path, label, contain, onError, ...props }: PictureProps) {
  // The handlers are read from here at the moment of an event. That lets them change on each
  // render without being dependencies of the memo below.
  const latest = useLatest({ ...useForegroundImageActivity(uri), onError });
  const [arrived, setArrived] = useState<{ uri: typeof uri; priority: LoadPriority }>();
  // Once loaded, a picture keeps the priority it arrived with. If it loaded as 'critical' and its
  // scope later lowers the priority, the memo sees no change. A different uri no longer matches,
  // so the current priority applies again.
  const priority = arrived && arrived.uri === uri ? arrived.priority : props.priority;
  // A decoded picture stays the same object; an address comes in a new one each time.
  const found = publicImageCache.source(uri) ?? null;
  // Reduced to the string, which the memo can compare by value; the wrapping object would count as
  // changed each time.
  const address = found && 'uri' in found ? found.uri : undefined;
  const decoded = address === undefined ? found : null;
  // Everything the element reads, apart from the handlers, must be in the dependency list, or the
  // view would keep an outdated value.
  return useMemo(
    () => (
      <PictureView
        accessibilityLabel={label}
        source={address === undefined ? decoded : { uri: address }}
        contentFit={contain ? 'contain' : 'cover'}
        cachePolicy="memory-disk"
        recyclingKey={path}
        priority={IMAGE_PRIORITY[priority]}
        onLoadStart={() => latest.current.onLoadStart()}
        onLoadEnd={() => latest.current.onLoadEnd()}
        onLoad={() => {
          latest.current.onLoad();
          // Stores the same priority the element was built with, so the render this causes still
          // returns the memoised element.
          setArrived({ uri, priority });
        }}
        onError={() => latest.current.onError()}
        style={styles.picture}
      />
    ),
    [uri, address, decoded, path, label, contain, priority],
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
  placeholder: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    overflow: 'hidden',
  },
});

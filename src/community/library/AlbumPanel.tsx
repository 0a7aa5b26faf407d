/*
 * Slides the list of albums down over the photo grid and back up. The hook owns the open state and
 * one animated value running from 0 to 1; the panel derives its position and opacity from that
 * value. The panel reads its rows from the library state it is given and reports a tap through
 * `choose`, without closing itself. `null` stands for the whole library throughout.
 */
import Check from 'lucide-react-native/icons/check';
import { useEffect, useState } from 'react';
import { Animated, Easing, FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { PictureView } from '../../platform/PictureView';
import type { PhotoAlbum } from '../../platform/photoLibraryTypes';
import { Text } from '../../social/kit/Text';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import type { LibraryState } from './LibraryBrowser';

export const ALL_PHOTOS: TextPair = ['图库', 'ຄັງຮູບ'];

const OPEN_MS = 180;
const CLOSE_MS = 140;

/** `drawn` outlasts `open` while the panel slides shut. */
export function useAlbumPanel() {
  const reduced = useReducedMotion();
  const [open, setOpen] = useState(false);
  const [drawn, setDrawn] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));
  // Set during render, not in an effect, so React renders again at once and no frame is committed
  // with `open` true and `drawn` still false.
  if (open && !drawn) setDrawn(true);

  useEffect(() => {
    // No motion starts while `reduced` is null; the effect runs again once it has a value.
    if (reduced === null || !drawn) return undefined;
    // Reduced motion uses a duration of 0 instead of skipping the animation, so the callback below
    // still runs and clears `drawn`.
    const motion = Animated.timing(progress, {
      ...BACKGROUND_ANIMATION,
      toValue: open ? 1 : 0,
      duration: reduced ? 0 : open ? OPEN_MS : CLOSE_MS,
      easing: Easing.out(Easing.cubic),
    });
    motion.start(({ finished }) => {
      // Reopening during the slide stops the closing motion, which then reports `finished` as
      // false. Without that check the panel would be taken down while it opens.
      if (finished && !open) setDrawn(false);
    });
    // Stopping leaves `progress` where it is, so the next motion starts from there and a reversal
    // does not jump.
    return () => motion.stop();
  }, [open, drawn, reduced, progress]);

  const rotation = progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return { open, drawn, progress, rotation, setOpen };
}

interface AlbumPanelProps {
  readonly library: LibraryState;
  readonly progress: Animated.Value;
  readonly choose: (album: PhotoAlbum | null) => void;
}

export function AlbumPanel({ library, progress, choose }: AlbumPanelProps) {
  const { pick } = useText();
  const palette = usePostPalette();
  const window = useWindowDimensions();
  // The window's height stands in until layout gives the real one, so that a panel no taller than
  // the window starts fully out of sight.
  const [height, setHeight] = useState(window.height);
  // At height 600, a progress of 0 gives -600, 0.25 gives -450 and 1 gives 0.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [-height, 0] });

  function row(album: PhotoAlbum | null) {
    // For the whole library both sides are undefined, which makes its row the chosen one when no
    // album is set.
    const isChosen = album?.id === library.album?.id;
    const cover = album ? library.covers[album.id] : library.photos[0]?.thumbnail;
    return (
      <AppPressable
        role="button"
        aria-selected={isChosen}
        onPress={() => choose(album)}
        style={[styles.row, isChosen && { backgroundColor: palette.primarySoft }]}
      >
        <View style={[styles.cover, { backgroundColor: palette.fill }]}>
          {cover ? <PictureView source={{ uri: cover }} style={shared.cover} /> : null}
        </View>
        <View style={shared.flex}>
          <Text medium numberOfLines={2}>
            {album?.title ?? pick(ALL_PHOTOS)}
          </Text>
          <Text variant="caption" colorVariant="secondary">
            {String(album?.assetCount ?? library.total)}
          </Text>
        </View>
        {isChosen && <Check size={20} color={palette.primary} />}
      </AppPressable>
    );
  }

  // The list puts the whole library before the albums. The `album:` prefix keeps an album whose id
  // happens to be `all` from sharing the first row's key.
  return (
    <Animated.View
      testID="post-photo-albums-panel"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[
        shared.cover,
        { backgroundColor: palette.surface, opacity: progress, transform: [{ translateY }] },
      ]}
    >
      <FlatList
        testID="post-photo-albums"
        data={[{ album: null }, ...library.albums.map((album) => ({ album }))]}
        keyExtractor={({ album }) => (album ? `album:${album.id}` : 'all')}
        renderItem={({ item }) => row(item.album)}
        initialNumToRender={8}
        maxToRenderPerBatch={8}
        windowSize={5}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  cover: { width: 64, height: 64, borderRadius: 12, overflow: 'hidden' },
});

/*
 * Draws one saved item as a row: its texts, a play button where the kind can have sound, and a
 * button that takes it out of the collection. The texts come from rowTexts and the audio from
 * collectionAudio, so the row itself decides only how they look and which presses count. Opening,
 * playing and removing are handed up through the callbacks with the item. On removal the row also
 * hands over its own exit, which lets the parent decide when the row goes.
 */
import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { PlaybackGlyph } from '../../design/playback';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import { AppPressable } from '../../ui';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { useFavoriteExit } from '../../ui/favorite/useFavoriteExit';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { InkText } from '../common/InkText';
import { useCollectionsLook } from './CollectionParts';
import { type CollectionItem, collectionAudio } from './collectionApi';
import { rowTexts } from './collectionRows';

/**
 * Copy keys for the label of the play button. A state without an entry, such as idle, falls back
 * to 'play' where the label is built, so a new state reads as play until it is added here.
 */
const PLAY_ACTIONS: Partial<
  Record<PlaybackDisplayState, 'noAudio' | 'pause' | 'resume' | 'audioLoading' | 'audioError'>
> = {
  unavailable: 'noAudio',
  playing: 'pause',
  paused: 'resume',
  loading: 'audioLoading',
  error: 'audioError',
};

interface CollectionRowProps {
  readonly item: CollectionItem;
  readonly removing: boolean;
  /** Null while its audio is not loaded. */
  readonly playbackState: PlaybackDisplayState | null;
  /**
   * Gets the row's exit along with the item, to be called once the removal has succeeded. In
   * useCollections the promise rejects when the removal fails while the account is still the
   * current one, and the row passes that promise on to its button.
   */
  readonly onRemove: (item: CollectionItem, exit: () => Promise<void>) => Promise<void>;
  readonly onOpen: (item: CollectionItem) => void;
  readonly onPlay: (item: CollectionItem) => void;
}

/**
 * With memo the row is drawn again only when a prop changes by identity or its look changes. The
 * callbacks must therefore stay the same between renders, as the actions of useCollections do, or
 * typing in the search field would redraw the rows.
 */
export const CollectionRow = memo(function CollectionRow({ item, ...props }: CollectionRowProps) {
  const { lang, t, palette } = useCollectionsLook();
  // These three belong together: exit is given away in onRemove, opacity drives the outer view,
  // and removed turns the icon to unselected while the row is still there.
  const { opacity, removed, exit } = useFavoriteExit();
  const row = rowTexts(item, lang);
  // Missing audio wins over whatever the player reports. An archived learning item has no audio
  // and gives 'unavailable', which disables the button; an item with audio and a null
  // playbackState gives 'idle', which is labelled as play.
  const sound = collectionAudio(item) ? (props.playbackState ?? 'idle') : 'unavailable';
  // Small line of text that draws nothing when the text is undefined, so the optional fields of
  // rowTexts can be passed without a check. It is muted unless a colour is given.
  const caption = (text: string | undefined, color = palette.muted) =>
    text && (
      <InkText variant="caption" color={color}>
        {text}
      </InkText>
    );

  // The play button stands beside the pressable texts, not inside them, so that playing does not
  // also open the item. Explanations get no such button because collectionAudio returns null for
  // them. The texts become a button only if row.opens is true; otherwise they are disabled and
  // have no role.
  return (
    <Animated.View
      testID={`collection-row-${item.id}`}
      style={[styles.row, { opacity, borderColor: palette.divider }]}
    >
      <View style={styles.top}>
        <AppPressable
          role={row.opens ? 'button' : undefined}
          disabled={!row.opens}
          onPress={() => props.onOpen(item)}
          style={styles.texts}
        >
          {caption(row.above, palette.primary)}
          <View style={styles.label}>
            <InkText variant="h2" bold isLao={row.isLao} color={palette.text} style={styles.wraps}>
              {row.label}
            </InkText>
            {row.pronunciation ? (
              <InkText variant="bodySmall" color={palette.muted} style={styles.wraps}>
                {row.pronunciation}
              </InkText>
            ) : null}
          </View>
          {row.meaning ? <InkText color={palette.secondary}>{row.meaning}</InkText> : null}
          {caption(row.details)}
          {caption(row.availability, palette.secondary)}
        </AppPressable>
        {item.kind !== 'explanation' && (
          <PlaybackPressable
            role="button"
            aria-label={`${t[PLAY_ACTIONS[sound] ?? 'play']}：${row.label}`}
            disabled={sound === 'unavailable'}
            // While loading it only rests: a screen reader is not to hear that it has no audio.
            onPress={() => sound !== 'loading' && props.onPlay(item)}
            style={styles.play}
          >
            <PlaybackGlyph
              iconOnly
              state={sound}
              size={22}
              color={sound === 'unavailable' ? palette.muted : palette.primary}
            />
          </PlaybackPressable>
        )}
      </View>
      <View style={styles.removal}>
        <FavoriteButton
          icon={item.kind === 'learning' ? 'bookmark' : 'star'}
          selected={!removed}
          target={false}
          busy={props.removing}
          objectLabel={row.label}
          size={16}
          fontSize={12}
          color={palette.muted}
          activeColor={palette.primary}
          onPress={() => props.onRemove(item, exit)}
          style={styles.remove}
        />
      </View>
    </Animated.View>
  );
});

/**
 * The texts take the width that the 48 wide play button leaves. In label the pronunciation sits on
 * the baseline beside the word and moves to the next line when both do not fit, while wraps lets a
 * long text shrink and break instead of running out of the row.
 */
const styles = StyleSheet.create({
  row: { paddingTop: 14, borderBottomWidth: StyleSheet.hairlineWidth },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 4 },
  texts: { flex: 1, gap: 3, borderRadius: 8 },
  label: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
  wraps: { flexShrink: 1 },
  play: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  // As wide as the button or the note under it, which end together.
  removal: { alignSelf: 'flex-end' },
  remove: { alignSelf: 'flex-end' },
});

/*
 * Shows a chosen profile photo, or the pictures of a chosen post, full screen over the page. The
 * selection gives the starting place; after that `index` is the one piece of local state, moved by
 * the arrows, and the image path, caption and meta line are derived from it on each render. Where
 * no image path results, the post's text is shown large on a gradient instead. The words at the
 * foot are wrapped in the post rail for a post, and stand alone for a photo.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { ProfileGradient } from '../../discovery/posts/ProfileGradient';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { postPictures } from '../../discovery/posts/postRules';
import { ReportButton } from '../../discovery/posts/ReportButton';
import type { SocialPostRecord } from '../../social/api/postRecords';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { isOwnProfile, type MediaSelection, metaLine } from './partnerFacts';
import { WithPostRail } from './WithPostRail';

/**
 * Edge of a round button's touch area. The visible circle is 38 wide, so 5 on each side can be
 * touched beyond it.
 */
const TARGET = 48;

interface PartnerMediaViewerProps {
  readonly selection: MediaSelection;
  readonly profile: SocialProfileRecord;
  /** For a selection of the kind "post". */
  readonly post: SocialPostRecord | undefined;
  readonly close: () => void;
}

export function PartnerMediaViewer({ selection, profile, post, close }: PartnerMediaViewerProps) {
  const t = useSocialText();
  const { buttonInk, surface, toolbarScrim } = useTheme().colors.semantic.partnerProfile;
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Read on mount only, so a later change of `selection` wouldn't move it. The caller keys the
  // viewer by kind and id, which gives another selection a fresh index.
  const [index, setIndex] = useState(selection.kind === 'post' ? selection.index : 0);

  // Without a post the list is empty, which leaves `picture` undefined and hides the arrows; a
  // post without pictures does the same.
  const pictures = post ? postPictures(post) : [];
  const picture = pictures[index];
  // A post takes precedence: with one given, the profile's photos aren't searched. So at most one
  // of `photo` and `picture` is defined when the path is worked out.
  const photo = post ? undefined : profile.photos?.find(({ id }) => id === selection.id);
  const path = socialImageUrl(photo ?? picture, 'original');
  // A tall block of words reaches up to where the shade is thin.
  const light = { color: surface, textShadowColor: toolbarScrim, textShadowRadius: 6 };

  // Builds the props of one arrow. With three pictures and index 2, step(1) looks at pictures[3],
  // finds nothing and is disabled, while step(-1) finds pictures[1]. At index 0, pictures[-1] is
  // undefined as well, so the arrows can't lead out of the list.
  const step = (delta: number) => ({
    disabled: pictures[index + delta] === undefined,
    onPress: () => setIndex(index + delta),
  });

  // Keying the caption's scroller by index mounts it anew for each picture, so a long caption
  // starts at its top and not where the last one was scrolled to. It takes at most a quarter of
  // the window's height. The polite live region lets a screen reader announce the meta line when
  // it changes.
  const information = (
    <>
      <Text bold numberOfLines={2} style={light}>{`@${profile.display_name ?? ''}`}</Text>
      {picture?.caption ? (
        <AppScrollView key={index} style={{ maxHeight: height / 4 }}>
          <Text style={light}>{picture.caption}</Text>
        </AppScrollView>
      ) : null}
      {post?.content ? (
        <Text variant="bodySmall" numberOfLines={4} style={light}>
          {post.content}
        </Text>
      ) : null}
      <Text variant="caption" aria-live="polite" style={[light, styles.meta]}>
        {metaLine(post, index, t)}
      </Text>
    </>
  );

  // Later siblings lie over earlier ones, so the viewer gradient covers the media and the controls
  // come last. The close row ends at top + 56 (8 of distance plus a 48 button), which is why the
  // text layout starts at top + 64. The arrows are centred by hand: in a window 800 high their row
  // starts at 376.
  return (
    <FeedbackModal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      onRequestClose={close}
    >
      <View
        aria-modal
        testID="partner-media-viewer"
        onAccessibilityEscape={close}
        style={[styles.page, { backgroundColor: buttonInk }]}
      >
        {path ? (
          <ProtectedMedia
            contain
            path={path}
            label={picture?.alt_text || (profile.display_name ?? '')}
            surfaceColor={buttonInk}
          />
        ) : (
          <>
            <ProfileGradient kind="text" />
            <AppScrollView
              style={{ marginTop: top + 64, marginBottom: height * 0.35 }}
              contentContainerStyle={styles.words}
            >
              <Text bold center style={[light, styles.largeText]}>
                {post?.content}
              </Text>
            </AppScrollView>
          </>
        )}
        <ProfileGradient kind="viewer" />
        <View style={[styles.across, { top: top + 8 }]}>
          <RoundButton
            Glyph={X}
            aria-label={t('关闭图片', 'ປິດຮູບ')}
            testID="partner-viewer-close"
            onPress={close}
          />
          {photo && !isOwnProfile(profile) && (
            <View style={[styles.report, { backgroundColor: surface }]}>
              <ReportButton type="social_profile_photo" id={photo.id} />
            </View>
          )}
        </View>
        <View style={[styles.across, styles.foot, { bottom: bottom + 20 }]}>
          {post ? (
            <WithPostRail post={post} profile={profile} close={close}>
              {information}
            </WithPostRail>
          ) : (
            <View style={styles.page}>{information}</View>
          )}
        </View>
        {pictures.length > 1 && (
          <View style={[styles.across, { top: (height - TARGET) / 2 }]}>
            <RoundButton Glyph={ChevronLeft} aria-label={t('上一张', 'ຮູບກ່ອນ')} {...step(-1)} />
            <RoundButton Glyph={ChevronRight} aria-label={t('下一张', 'ຮູບຖັດໄປ')} {...step(1)} />
          </View>
        )}
      </View>
    </FeedbackModal>
  );
}

/**
 * The caller's props are spread first, so the role, state colour and style set here win.
 * `disabled` still reaches the pressable and also fades the button to 0.3.
 */
function RoundButton({ Glyph, ...pressable }: AppPressableProps & { readonly Glyph: typeof X }) {
  const { surface, toolbarScrim } = useTheme().colors.semantic.partnerProfile;
  return (
    <AppPressable
      {...pressable}
      role="button"
      stateColor={surface}
      style={[styles.target, pressable.disabled && styles.off]}
    >
      <View style={[styles.circle, { backgroundColor: toolbarScrim }]}>
        <Glyph size={22} color={surface} />
      </View>
    </AppPressable>
  );
}

/**
 * Without `as const` the values would widen to string and no longer fit the style types where they
 * are spread in below.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The rows laid across the page are box-none: touches between their buttons pass through to the
 * media beneath. `foot` is listed after `across` and so replaces its left edge and its vertical
 * alignment.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  words: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 32 },
  largeText: { fontSize: 22, lineHeight: 34 },
  across: {
    position: 'absolute',
    right: 8,
    left: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  foot: { left: 16, alignItems: 'flex-end', gap: 8 },
  meta: { opacity: 0.8 },
  report: { marginRight: 8, borderRadius: 999, overflow: 'hidden' },
  target: { ...centred, width: TARGET, height: TARGET, borderRadius: TARGET / 2 },
  circle: { ...centred, width: 38, height: 38, borderRadius: 19 },
  off: { opacity: 0.3 },
});

/*
 * Draws the grey placeholders for a profile page and for its posts while they load. The page
 * version uses the real toolbar, the real tabs and the shared geometry, and ends with the posts
 * version, which also stands alone when just the posts are pending. Both describe themselves to
 * screen readers as busy, but when nested only the outer one does.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Bone } from '../../social/kit/Bone';
import { useSocialText } from '../../social/kit/useSocialText';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { PartnerTabs } from './PartnerTabs';
import { PartnerToolbar } from './PartnerToolbar';
import { partnerProfileStyles as page, pageGeometry } from './partnerProfileStyles';

/**
 * Makes the view a single accessible element with one label, so a screen reader announces the
 * loading instead of walking through the bones.
 */
const busy = (label: string) =>
  ({
    accessible: true,
    role: 'progressbar',
    'aria-busy': true,
    'aria-live': 'polite',
    'aria-label': label,
  }) as const;

/**
 * Whether there is a cover is not known yet, so the toolbar is drawn as if there were one. It gets
 * no menu action, because there is no profile to act on, but back works from the start.
 */
export function PartnerProfileSkeleton({ back }: { readonly back: () => void }) {
  const t = useSocialText();
  const { surface, fill, line } = useTheme().colors.semantic.partnerProfile;
  const { width } = useWindowDimensions();
  // Uses the window width and the top inset, the two inputs of pageGeometry. The loaded page has
  // to pass matching values, or cover and avatar would jump when the data arrives.
  const { coverHeight, headPadding, avatar } = pageGeometry(width, useSafeAreaInsets().top);
  return (
    <ScreenContainer extendUnderStatusBar testID="partner-profile-skeleton" style={styles.clipped}>
      <View style={page.overlay}>
        <PartnerToolbar title={null} hasCover back={back} />
      </View>
      <View {...busy(t('正在加载语伴资料', 'ກຳລັງໂຫຼດໂປຣໄຟລ໌'))}>
        <View style={{ height: coverHeight, backgroundColor: line }} />
        <View style={[page.avatar, avatar, { borderColor: surface, backgroundColor: fill }]} />
        <View aria-hidden style={[page.sheet, { backgroundColor: surface }]}>
          <View style={[page.head, styles.centred, { paddingTop: headPadding }]}>
            <Bone width={140} height={30} />
            <Bone width="70%" height={18} />
            <View style={page.chips}>
              <Bone width={56} height={28} />
              <Bone width={56} height={28} />
              <Bone width={112} height={28} />
            </View>
            <View style={[page.actions, styles.wide]}>
              <Bone width="48%" height={46} />
              <Bone width="48%" height={46} />
            </View>
          </View>
          <View style={page.tabsPlace}>
            <PartnerTabs tab="all" />
          </View>
          <PartnerPostsSkeleton announce={false} />
        </View>
      </View>
    </ScreenContainer>
  );
}

/**
 * Pass announce={false} inside another busy region, as the page skeleton does; otherwise two
 * progress bars would be declared for one load. Spreading false adds no props, so the view then
 * stays silent.
 */
export function PartnerPostsSkeleton({ announce = true }: { readonly announce?: boolean }) {
  const t = useSocialText();
  const { fill } = useTheme().colors.semantic.partnerProfile;
  return (
    <View
      {...(announce && busy(t('正在加载动态', 'ກຳລັງໂຫຼດໂພສ')))}
      testID="partner-posts-skeleton"
      style={styles.post}
    >
      <View style={styles.row}>
        <Bone width={40} height={40} />
        <Bone width={110} height={14} />
      </View>
      <Bone width="92%" height={14} />
      <Bone width="60%" height={14} />
      <View style={[styles.photo, { backgroundColor: fill }]} />
      <View style={[styles.row, styles.wide]}>
        <Bone width={56} height={18} />
        <Bone width={56} height={18} />
        <Bone width={56} height={18} />
      </View>
    </View>
  );
}

/**
 * The clipped style cuts off whatever is taller than the window, as the skeleton does not scroll.
 * The wide style stretches a row across its parent: in the centred head it would otherwise shrink
 * to its content, and the 48% bones would have no full width to measure against.
 */
const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  centred: { alignItems: 'center' },
  wide: { alignSelf: 'stretch', justifyContent: 'space-between' },
  post: { gap: 10, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  photo: { width: '100%', aspectRatio: 1, borderRadius: 12 },
});

// The measures that the page and its skeleton share, so that nothing moves when the data arrives.
import { StyleSheet } from 'react-native';

/**
 * Used twice, as the sheet's negative margin and in the avatar's top; changing one without the
 * other would shift the avatar against the sheet.
 */
export const SHEET_OVERLAP = 24;
export const TABS_GAP = 12;

/**
 * Places the avatar with two thirds above the sheet's edge and one third on it. For width 390 and
 * inset 47 the avatar is round(380 × 0.32) = 122 and the cover 271 high. The sheet starts at 247,
 * the avatar at about 165.7, and it reaches some 40.7 into the sheet. The head padding of about
 * 54.7 therefore leaves 14 below it.
 */
export function pageGeometry(coverWidth: number, topInset: number) {
  const avatarSize = Math.round(Math.min(coverWidth, 380) * 0.32);
  const coverHeight = 224 + topInset;
  return {
    coverHeight,
    headPadding: avatarSize / 3 + 14,
    avatar: {
      top: coverHeight - SHEET_OVERLAP - (avatarSize * 2) / 3,
      width: avatarSize,
      height: avatarSize,
      borderRadius: avatarSize / 2,
    },
  };
}

export const partnerProfileStyles = StyleSheet.create({
  avatar: {
    position: 'absolute',
    zIndex: 1,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3.5,
    overflow: 'hidden',
  },
  sheet: { marginTop: -SHEET_OVERLAP, borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  head: { gap: 12, paddingHorizontal: 20 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  actions: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  wrapping: { flexWrap: 'wrap' },
  half: { flex: 1, minWidth: 0 },
  growing: { flexGrow: 1 },
  tabsPlace: { marginTop: TABS_GAP },
  overlay: { position: 'absolute', top: 0, right: 0, left: 0, zIndex: 2 },
});

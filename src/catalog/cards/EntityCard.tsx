/*
 * Draws the sample event card with its separate actions, and the notice that replaces it after
 * removal. Neither part holds state: the caller owns the favourite flag, opens the event, shows
 * the actions and decides which of the two is mounted. The caller also supplies the refs, one for
 * the button that shows the actions and one for the notice, so it can reach both views.
 */
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { CARD_TOKENS } from '../../design/tokens';
import { AppButton, AppCard, AppPressable, AppText } from '../../ui';
import { ChoiceButton } from '../common/ChoiceButton';
import { CardNote, CardTitle } from './CardText';
import { RiverPicture } from './RiverPicture';

interface EntityCardProps {
  /**
   * Drives both the button's wording and its `selected` state, so the two cannot disagree.
   */
  favorite: boolean;
  toggleFavorite: () => void;
  open: () => void;
  /** The button that shows the actions. */
  more: Ref<View>;
  showActions: () => void;
}

/** A card with several things to press is not itself pressable: its main area is. */
export function EntityCard({ favorite, toggleFavorite, open, more, showActions }: EntityCardProps) {
  // The picture is hidden from accessibility because the pressable around it already has a label
  // for the whole area. The action buttons are siblings of that area, not children, so pressing
  // one does not also call `open`.
  const { text } = useText();
  return (
    <AppCard testID="card-entity">
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={text('打开交流活动', 'ເປີດກິດຈະກຳ')}
        testID="card-entity-primary"
        onPress={open}
        style={styles.primary}
      >
        <View aria-hidden testID="card-entity-media" style={styles.media}>
          <RiverPicture />
        </View>
        <CardTitle>{text('周末语言交流', 'ແລກປ່ຽນພາສາ')}</CardTitle>
        <CardNote>{text('周六 · 万象 · 示例活动', 'ວັນເສົາ · ວຽງຈັນ · ຕົວຢ່າງ')}</CardNote>
      </AppPressable>
      <View style={styles.actions}>
        <ChoiceButton
          variant="text"
          title={favorite ? text('已收藏', 'ບັນທຶກແລ້ວ') : text('收藏', 'ບັນທຶກ')}
          selected={favorite}
          testID="card-favorite"
          onPress={toggleFavorite}
        />
        <AppButton
          ref={more}
          variant="text"
          title={text('更多', 'ເພີ່ມເຕີມ')}
          testID="card-more"
          onPress={showActions}
        />
      </View>
    </AppCard>
  );
}

/** Stands where the card was, and takes the screen reader's focus from it. */
export function RemovedEntity({ ref }: { ref: Ref<View> }) {
  const { text } = useText();
  // `accessible` makes the View a single element for screen readers, which the ref can then point
  // to; its label names the removed event more fully than the visible text.
  return (
    <View
      ref={ref}
      accessible
      accessibilityLabel={text('周末语言交流示例已移除', 'ລຶບຕົວຢ່າງແລກປ່ຽນພາສາແລ້ວ')}
      testID="card-removed"
    >
      <AppText>{text('示例活动已移除', 'ລຶບຕົວຢ່າງແລ້ວ')}</AppText>
    </View>
  );
}

/**
 * Shared by the pressable area and the picture inside it, so their top corners follow the same
 * curve.
 */
const radius = CARD_TOKENS.density.compact.radius;

/**
 * Both rounded boxes need `overflow: 'hidden'`, or their content would show square corners. The
 * ratio of 2.6 matches the picture's own 260 by 100 drawing area: a width of 312 gives a height of
 * 120, with nothing cropped.
 */
const styles = StyleSheet.create({
  primary: {
    minHeight: CARD_TOKENS.touch,
    gap: CARD_TOKENS.gap.sm,
    borderRadius: radius,
    overflow: 'hidden',
  },
  media: { width: '100%', aspectRatio: 2.6, borderRadius: radius, overflow: 'hidden' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: CARD_TOKENS.gap.sm },
});

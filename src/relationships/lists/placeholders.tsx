/*
 * Draws what a relationship list shows when it has no rows: a card that explains the emptiness, or
 * a skeleton while the first page is slow to come. The list decides which of the two appears, and
 * both copy the rounded card of the real rows. Texts and colours of the empty card come from the
 * table of kinds.
 */
import HeartHandshake from 'lucide-react-native/icons/heart-handshake';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import UserCheck from 'lucide-react-native/icons/user-check';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { Bone } from '../../social/kit/Bone';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { KINDS } from './listKinds';

/**
 * Looked up by kind without a fallback. A kind missing here would leave Glyph undefined, which
 * React cannot render.
 */
const GLYPHS = {
  following: UserCheck,
  followers: Users,
  matches: HeartHandshake,
  blocks: ShieldAlert,
};

interface RelationshipEmptyStateProps {
  readonly kind: RelationshipKind;
  /**
   * Not called for 'blocks', whose empty card has no button: finding new people is no remedy for
   * having blocked nobody.
   */
  readonly onDiscover: () => void;
}

export function RelationshipEmptyState({ kind, onDiscover }: RelationshipEmptyStateProps) {
  const { text: t, pick } = useText();
  const palette = useTheme().colors.semantic.mainTabs;
  // accent colours both the glyph and the button, and soft fills the circle behind the glyph. For
  // 'blocks' these are the neutral 'body' and 'fill'.
  const { accent, soft, empty } = KINDS[kind];
  // The capital letter is needed, as JSX would take a lower-case name for a built-in element.
  const Glyph = GLYPHS[kind];
  return (
    <View
      testID={`social-relationships-empty-${kind}`}
      style={[styles.card, styles.empty, { backgroundColor: palette.surface }]}
    >
      <View aria-hidden style={[styles.glyph, { backgroundColor: palette[soft] }]}>
        <Glyph size={34} strokeWidth={1.7} color={palette[accent]} />
      </View>
      <Text role="heading" bold center>
        {t('这里还没有内容。', 'ຍັງບໍ່ມີເນື້ອຫາ.')}
      </Text>
      <Text variant="bodySmall" colorVariant="secondary" center>
        {pick(empty)}
      </Text>
      {kind !== 'blocks' && (
        <AppPressable
          role="button"
          stateColor={palette.onAccent}
          onPress={onDiscover}
          style={[styles.discover, { backgroundColor: palette[accent] }]}
        >
          <Text bold center style={{ color: palette.onAccent }}>
            {t('去发现', 'ໄປຄົ້ນພົບ')}
          </Text>
        </AppPressable>
      )}
    </View>
  );
}

/**
 * The card is a single accessible element, so a screen reader announces one busy progress bar with
 * a label and does not step through the grey shapes.
 */
export function RelationshipSkeletonList() {
  const { text: t } = useText();
  const { surface } = useTheme().colors.semantic.mainTabs;
  // The shapes follow the measures of a real row, so little moves when the rows arrive: an avatar
  // of 48, a pill 64 wide, and 12 for padding and gaps. Change them together with the row and its
  // pill.
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-label={t('正在加载关系列表', 'ກຳລັງໂຫຼດລາຍການຄວາມສຳພັນ')}
      testID="social-relationships-skeleton"
      style={[styles.card, { backgroundColor: surface }]}
    >
      {[0, 1, 2, 3].map((row) => (
        <View key={row} style={styles.row}>
          <Bone width={48} height={48} />
          <View style={styles.lines}>
            <Bone width="55%" height={14} />
            <Bone width="85%" height={12} />
          </View>
          <Bone width={64} height={32} />
        </View>
      ))}
    </View>
  );
}

/**
 * The radii are half the heights: 36 of 72 makes the glyph's background a circle, and 22 of 44
 * gives the button round ends.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 20 },
  empty: { alignItems: 'center', gap: 8, paddingHorizontal: 24, paddingVertical: 40 },
  glyph: {
    width: 72,
    height: 72,
    marginBottom: 8,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
  },
  discover: {
    minHeight: 44,
    justifyContent: 'center',
    marginTop: 12,
    paddingHorizontal: 28,
    paddingVertical: 8,
    borderRadius: 22,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  lines: { flex: 1, gap: 8 },
});

import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { mainTabShadow, mainTabSurface } from '../../ui/cards/mainTabSurface';
import { AppGradient } from '../../ui/gradient/AppGradient';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';

const FORMS = {
  partners: {
    id: 'partner-empty',
    title: ['暂时没有更多语伴了', 'ຍັງບໍ່ມີເພື່ອນພາສາເພີ່ມເຕີມ'],
    description: [
      '试试放宽距离、年龄或其他筛选条件，发现更多合适的人',
      'ລອງຂະຫຍາຍໄລຍະທາງ, ອາຍຸ ຫຼື ເງື່ອນໄຂຕົວກອງອື່ນໆ ເພື່ອພົບຄົນທີ່ເໝາະສົມເພີ່ມເຕີມ',
    ],
  },
  meetings: {
    id: 'meeting-empty',
    title: ['暂时没有更多邀约了', 'ຍັງບໍ່ມີການນັດພົບເພີ່ມເຕີມ'],
    description: ['试试调整筛选条件，发现更多合适的邀约', 'ລອງປັບຕົວກອງ ເພື່ອພົບການນັດພົບທີ່ເໝາະສົມເພີ່ມເຕີມ'],
  },
} as const;

interface PartnerEmptyStateProps {
  readonly kind?: keyof typeof FORMS;
  readonly onFilters: () => void;
  readonly onLater: () => void;
}

export function PartnerEmptyState({
  kind = 'partners',
  onFilters,
  onLater,
}: PartnerEmptyStateProps) {
  const { text, pick, isLao } = useText();
  const { mainTabs } = useTheme().colors.semantic;
  const { id, title, description } = FORMS[kind];
  const letters = isLao ? lao : chinese;
  const quiet = { color: mainTabs.secondary };
  return (
    <AppScrollView testID={`${id}-state`} contentContainerStyle={styles.page}>
      <View style={[styles.card, mainTabSurface(mainTabs), { backgroundColor: mainTabs.surface }]}>
        <Illustration />
        <Text role="heading" bold center style={[letters.title, { color: mainTabs.ink }]}>
          {pick(title)}
        </Text>
        <Text center style={[styles.description, letters.description, quiet]}>
          {pick(description)}
        </Text>
        <View style={styles.actions}>
          <AppPressable
            testID={`${id}-filter`}
            role="button"
            stateColor={mainTabs.onAccent}
            onPress={() => onFilters()}
            style={[
              styles.filter,
              {
                backgroundColor: mainTabs.coral,
                boxShadow: mainTabShadow('md', mainTabs.publishShadow),
              },
            ]}
          >
            <View style={styles.gradient}>
              <AppGradient start={mainTabs.coral} end={mainTabs.coralEnd} />
            </View>
            <MaterialSymbol name="tune" size={19} color={mainTabs.onAccent} />
            <Text bold center style={[styles.label, letters.filter, { color: mainTabs.onAccent }]}>
              {text('调整筛选', 'ປັບຕົວກອງ')}
            </Text>
          </AppPressable>
          <AppPressable
            testID={`${id}-later`}
            role="button"
            hitSlop={{ top: 8, bottom: 8 }}
            onPress={() => onLater()}
            style={styles.later}
          >
            <Text medium center style={[letters.later, quiet]}>
              {text('稍后再看看', 'ກັບມາເບິ່ງພາຍຫຼັງ')}
            </Text>
          </AppPressable>
        </View>
      </View>
    </AppScrollView>
  );
}

function Illustration() {
  const { mainTabs, stitchPartnerState: art } = useTheme().colors.semantic;
  const beside = (
    <MaterialSymbol name="person" size={30} color={art.figure} style={styles.beside} />
  );
  return (
    <View aria-hidden style={styles.illustration}>
      <View style={[styles.halo, { backgroundColor: art.halo }]} />
      <View
        style={[styles.circle, { backgroundColor: art.circle, borderColor: art.circleOutline }]}
      >
        {beside}
        <MaterialSymbol name="person" size={38} color={mainTabs.coral} style={styles.middle} />
        {beside}
      </View>
      <View
        style={[
          styles.badge,
          {
            backgroundColor: art.badge,
            borderColor: art.badgeRing,
            boxShadow: mainTabShadow('sm', mainTabs.shadow),
          },
        ]}
      >
        <MaterialSymbol name="search" size={18} color={art.onBadge} />
      </View>
    </View>
  );
}

const chinese = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 28, letterSpacing: -0.4 },
  description: { fontSize: 14, lineHeight: 22 },
  filter: { fontSize: 15, lineHeight: 22.5 },
  later: { fontSize: 14, lineHeight: 20 },
});

const lao = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 36, letterSpacing: -0.4 },
  description: { fontSize: 16, lineHeight: 26 },
  filter: { fontSize: 15, lineHeight: 26 },
  later: { fontSize: 14, lineHeight: 24 },
});

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  page: { ...centred, flexGrow: 1, padding: 16 },
  card: {
    width: '100%',
    maxWidth: 356,
    alignItems: 'center',
    borderRadius: 28,
    paddingHorizontal: 24,
    paddingTop: 36,
    paddingBottom: 24,
  },
  illustration: { ...centred, width: 112, height: 112, marginBottom: 20 },
  halo: { position: 'absolute', width: 108, height: 108, borderRadius: 54, opacity: 0.45 },
  circle: {
    ...centred,
    flexDirection: 'row',
    width: 88,
    height: 88,
    borderRadius: 44,
    borderWidth: 1,
  },
  beside: { opacity: 0.85 },
  middle: { marginHorizontal: -6, zIndex: 1 },
  badge: {
    ...centred,
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: 2,
  },
  description: { maxWidth: 260, marginTop: 8 },
  actions: { width: '100%', maxWidth: 236, gap: 10, marginTop: 24 },
  filter: {
    ...centred,
    flexDirection: 'row',
    gap: 8,
    minHeight: 48,
    borderRadius: 999,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  gradient: { ...StyleSheet.absoluteFill, borderRadius: 999, overflow: 'hidden' },
  label: { flexShrink: 1 },
  later: { ...centred, minHeight: 36, borderRadius: 18 },
});

import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { mainTabShadow, mainTabSurface } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';

type Actions = Readonly<
  Record<'wallet' | 'history' | 'partners' | 'all' | 'publish' | 'meet', () => void>
>;

/** The card of four shortcuts, and the two large buttons under it. */
export function ProfileShortcuts(actions: Actions) {
  const t = useSocialText();
  const palette = useTheme().colors.semantic.mainTabs;
  // At large text half a line may break the words apart.
  const isLarge = useFontScale() > 1.5;
  const shortcuts = [
    ['wallet', 'wallet', t('我的钱包', 'ກະເປົາເງິນ'), palette.amber, palette.amberSoft],
    ['history', 'history', t('观看历史', 'ປະຫວັດເບິ່ງ'), palette.sky, palette.skySoft],
    ['partners', 'users', t('我的语伴', 'ຄູ່ພາສາ'), palette.green, palette.greenSoft],
    ['all', 'grid', t('全部功能', 'ທຸກຟັງຊັນ'), palette.purple, palette.purpleSoft],
  ] as const;
  const filled = {
    backgroundColor: palette.coral,
    boxShadow: mainTabShadow('md', palette.publishShadow),
  };
  const outlined = {
    backgroundColor: palette.surface,
    ...mainTabSurface(palette, palette.actionOutline),
  };
  const buttons = [
    ['publish', 'plus', t('发布帖子', 'ສ້າງໂພສ'), palette.onAccent, filled],
    ['meet', 'users', t('发起邀约', 'ເລີ່ມນັດ'), palette.ink, outlined],
  ] as const;

  return (
    <View style={styles.block}>
      <View
        testID="profile-shortcuts"
        style={[styles.card, { backgroundColor: palette.surface }, mainTabSurface(palette)]}
      >
        {shortcuts.map(([key, glyph, label, color, backgroundColor]) => (
          <AppPressable
            key={key}
            role="button"
            aria-label={label}
            testID={`profile-quick-${key}`}
            onPress={actions[key]}
            style={styles.cell}
          >
            <View style={[styles.tile, { backgroundColor }]}>
              <MainTabIcon name={glyph} size={20} color={color} />
            </View>
            <Text center style={[styles.label, { color: palette.body }]}>
              {label}
            </Text>
          </AppPressable>
        ))}
      </View>
      <View style={[styles.buttons, isLarge && styles.wrapping]}>
        {buttons.map(([key, glyph, label, color, look]) => (
          <AppPressable
            key={key}
            role="button"
            aria-label={label}
            onPress={actions[key]}
            style={[styles.button, isLarge ? styles.growing : styles.half, look]}
          >
            <MainTabIcon name={glyph} size={18} strokeWidth={2} color={color} />
            <Text bold center style={[styles.buttonText, { color }]}>
              {label}
            </Text>
          </AppPressable>
        ))}
      </View>
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  block: { paddingHorizontal: 16, paddingVertical: 12, gap: 12 },
  card: { flexDirection: 'row', borderRadius: 20, padding: 4 },
  cell: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 6,
    paddingVertical: 10,
    borderRadius: 16,
  },
  tile: { ...centred, width: 40, height: 40, borderRadius: 14 },
  label: { fontSize: 12, lineHeight: 18 },
  buttons: { flexDirection: 'row', gap: 12 },
  wrapping: { flexWrap: 'wrap' },
  half: { flex: 1 },
  growing: { flexGrow: 1 },
  button: {
    ...centred,
    minHeight: 48,
    flexDirection: 'row',
    gap: 6,
    padding: 8,
    borderRadius: 16,
  },
  buttonText: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});

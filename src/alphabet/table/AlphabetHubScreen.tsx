import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import SpellCheck from 'lucide-react-native/icons/spell-check';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import {
  type RootNavigation,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import { AppPressable, AppScrollView, AppText, AppTopAppBar, ScreenContainer } from '../../ui';
import { AppGradient } from '../../ui/gradient/AppGradient';

const TILES = [
  {
    key: 'table',
    title: ['字母表', 'ແຜງອັກສອນ'],
    description: ['查看字母，点击听发音', 'ເບິ່ງອັກສອນ ແລະ ຟັງສຽງ'],
    Icon: BookOpen,
    tint: { start: 'tableBackground', end: 'tableBackground', shadow: 'tableShadow' },
    open: (navigation: RootNavigation) => navigation.navigate('AlphabetTable'),
  },
  {
    key: 'course',
    title: ['字母课程', 'ບົດຮຽນອັກສອນ'],
    description: ['系统学习字母与拼读', 'ຮຽນອັກສອນ ແລະ ການປະສົມສຽງ'],
    Icon: GraduationCap,
    tint: { start: 'blueStart', end: 'blueEnd', shadow: 'blueShadow' },
    open: (navigation: RootNavigation) =>
      navigation.navigate('CourseCatalog', { alphabetOnly: true }),
  },
  {
    key: 'practice',
    title: ['字母练习', 'ຝຶກອັກສອນ'],
    description: ['听读音，选择对应字母', 'ຟັງສຽງ ແລ້ວເລືອກອັກສອນ'],
    Icon: SpellCheck,
    tint: { start: 'amberStart', end: 'amberEnd', shadow: 'amberShadow' },
    open: (navigation: RootNavigation) => navigation.navigate('AlphabetPractice'),
  },
] as const;

export function AlphabetHubScreen() {
  const { text, pick } = useText();
  const palette = useTheme().colors.semantic.alphabetHub;
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  return (
    <ScreenContainer testID="alphabet-hub-screen" style={{ backgroundColor: palette.surface }}>
      <AppTopAppBar title={text('字母学习', 'ຮຽນອັກສອນ')} onBack={goBack} />
      <AppScrollView contentContainerStyle={styles.column}>
        {TILES.map(({ key, title, description, Icon, tint, open }) => (
          <AppPressable
            key={key}
            role="button"
            accessibilityLabel={`${pick(title)}，${pick(description)}`}
            feedback="none"
            testID={`alphabet-hub-${key}`}
            onPress={() => open(navigation)}
            style={({ pressed }) => [
              styles.tile,
              { borderColor: palette.outline, opacity: pressed ? 0.85 : 1 },
            ]}
          >
            <View style={[styles.square, { boxShadow: `0 8px 15px -3px ${palette[tint.shadow]}` }]}>
              <View style={styles.fill}>
                <AppGradient start={palette[tint.start]} end={palette[tint.end]} />
              </View>
              <View>
                <Icon size={28} strokeWidth={2.2} color={palette.surface} />
              </View>
            </View>
            <View style={styles.words}>
              <AppText style={[styles.title, { color: palette.ink }]}>{pick(title)}</AppText>
              <AppText style={[styles.description, { color: palette.secondary }]}>
                {pick(description)}
              </AppText>
            </View>
            <ChevronRight size={20} color={palette.arrow} />
          </AppPressable>
        ))}
      </AppScrollView>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, padding: 16, paddingBottom: 40 },
  tile: {
    minHeight: 90,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 16,
    borderWidth: 1,
    borderRadius: 24,
  },
  square: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  fill: { position: 'absolute', width: 56, height: 56, borderRadius: 16, overflow: 'hidden' },
  words: { flex: 1, gap: 2 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '700', letterSpacing: -0.3 },
  description: { fontSize: 14, lineHeight: 20 },
});

import { StyleSheet, View } from 'react-native';
import type { TextChooser } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { optionLabel, type SocialOption } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { joined } from '../fields/profileFields';
import type { ContentTab, PostFilter, Totals } from './ownPosts';

export const postFilters = (t: TextChooser): SocialOption<PostFilter>[] => [
  { value: 'all', label: t('全部', 'ທັງໝົດ') },
  { value: 'public', label: t('公开', 'ສາທາລະນະ') },
  { value: 'followers', label: t('关注我的人', 'ຜູ້ຕິດຕາມຂ້ອຍ') },
];

interface ContentTabsProps {
  readonly tab: ContentTab;
  readonly filter: PostFilter;
  readonly totals: Totals | null;
  readonly onPress: (tab: ContentTab) => void;
  readonly onHeight: (height: number) => void;
}

export function ContentTabs({ tab, filter, totals, onPress, onHeight }: ContentTabsProps) {
  const t = useSocialText();
  const { surface, line, ink, secondary, coral } = useTheme().colors.semantic.mainTabs;
  const posts = filter === 'all' ? t('帖子', 'ໂພສ') : optionLabel(postFilters(t), filter);
  const tabs = [
    ['all', joined([posts, totals?.posts], ' ')],
    ['photos', joined([t('照片', 'ຮູບ'), totals?.photos], ' ')],
    ['videos', t('视频', 'ວິດີໂອ')],
  ] as const;
  return (
    <View
      role="tablist"
      testID="profile-content-tabs"
      onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && onHeight(layout.height)}
      style={[styles.strip, { backgroundColor: surface, borderColor: line }]}
    >
      <AppScrollView horizontal contentContainerStyle={styles.row}>
        {tabs.map(([value, label]) => (
          <AppPressable
            key={value}
            role="tab"
            aria-selected={value === tab}
            testID={`profile-tab-${value}`}
            onPress={() => onPress(value)}
            style={styles.tab}
          >
            <Text bold style={[styles.label, { color: value === tab ? ink : secondary }]}>
              {label}
            </Text>
            {value === tab && <View style={[styles.bar, { backgroundColor: coral }]} />}
          </AppPressable>
        ))}
      </AppScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { borderBottomWidth: 1 },
  row: { flexGrow: 1, paddingHorizontal: 4 },
  tab: {
    flexGrow: 1,
    minHeight: 53,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  label: { fontSize: 15, lineHeight: 22 },
  bar: { position: 'absolute', bottom: 4, width: 24, height: 3, borderRadius: 2 },
});

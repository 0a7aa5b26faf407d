// The head of the feed: everything in it leads to the composer.
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { MySocialAvatar } from '../../profile/visuals/MySocialAvatar';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { HeaderButton } from '../../ui/appBar/HeaderButton';
import { mainTabShadow, mainTabSurface } from '../../ui/cards/mainTabSurface';
import { AppGradient } from '../../ui/gradient/AppGradient';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';

/**
 * Width of a topic card at normal text size, before `TopicCards` scales it with the font.
 */
const TOPIC_WIDTH = 168;

interface ComposeRowProps {
  readonly profile: SocialProfileRecord | null | undefined;
  /**
   * Reaches both the prompt and the camera button; the avatar has no press action to switch off.
   */
  readonly disabled: boolean;
}

/**
 * Without a profile, whether null or still undefined, a plain circle of the avatar's size takes
 * its place, so the prompt does not move sideways once the profile is there.
 */
export const ComposeRow = memo(function ComposeRow({ profile, disabled }: ComposeRowProps) {
  const { text: t, isLao } = useText();
  const palette = useTheme().colors.semantic.mainTabs;
  const navigation = useSocialNavigation();
  // Spread into both the prompt and the camera button, so the two share one destination and one
  // disabled state. They differ only in look and label.
  const compose = { disabled, onPress: () => navigation.navigate('SocialCompose') };
  return (
    <View style={[styles.row, mainTabSurface(palette), { backgroundColor: palette.surface }]}>
      {profile ? (
        <MySocialAvatar profile={profile} size={36} variant="avatar" />
      ) : (
        <View style={[styles.nobody, { backgroundColor: palette.fill }]} />
      )}
      <AppPressable
        {...compose}
        role="button"
        aria-label={t('发布动态', 'ສ້າງໂພສ')}
        hitSlop={6}
        style={[styles.prompt, { backgroundColor: palette.fill }]}
      >
        <Text
          numberOfLines={1}
          style={[isLao ? styles.laoPrompt : styles.chinesePrompt, { color: palette.secondary }]}
        >
          {t('今天学到了什么？分享一下…', 'ມື້ນີ້ຮຽນຮູ້ຫຍັງ? ແບ່ງປັນ…')}
        </Text>
      </AppPressable>
      <HeaderButton
        {...compose}
        glyph="camera"
        size={18}
        aria-label={t('发布图片动态', 'ສ້າງໂພສຮູບ')}
      />
    </View>
  );
});

export const TopicCards = memo(function TopicCards({
  city,
}: {
  /**
   * Null, undefined and an empty string all give the general title. A city shows only in the
   * Chinese title; the Lao one is the same with or without it.
   */
  readonly city: string | null | undefined;
}) {
  const { text: t } = useText();
  const palette = useTheme().colors.semantic.mainTabs;
  const navigation = useSocialNavigation();
  // The cards widen with the person's font scale, but only between 1 and 1.6 times. A scale of
  // 0.85 keeps 168, 1.3 gives 218.4, and 2 stops at 268.8, so small text never narrows a card.
  const width = TOPIC_WIDTH * Math.min(1.6, Math.max(1, useFontScale()));
  const topics = [
    {
      title: t('#每日一句挑战', '#ປະໂຫຍກປະຈຳວັນ'),
      hint: t('分享今天学会的一句话', 'ແບ່ງປັນປະໂຫຍກທີ່ຮຽນ'),
      gradient: { start: palette.green, end: palette.greenEnd },
    },
    {
      title: t(city ? `#${city}探店` : '#生活随手记', '#ບັນທຶກຊີວິດ'),
      hint: t('记录身边的小美好', 'ບັນທຶກສິ່ງດີໆ'),
      gradient: { start: palette.coral, end: palette.coralEnd },
    },
    {
      title: t('#发音求纠正', '#ຂໍແກ້ສຽງ'),
      hint: t('和语伴一起进步', 'ຮຽນຮູ້ກັບໝູ່'),
      gradient: { start: palette.sky, end: palette.purple },
    },
  ];
  // The hint is the key because the second title changes with the city: keyed by hint, that card
  // stays mounted when the city arrives. The hints must therefore differ from one another in both
  // languages.
  return (
    <AppScrollView horizontal contentContainerStyle={styles.topics}>
      {topics.map(({ title, hint, gradient }) => (
        <AppPressable
          key={hint}
          role="button"
          aria-label={title}
          onPress={() => navigation.navigate('SocialCompose')}
          style={[styles.topic, { width, boxShadow: mainTabShadow('sm', palette.shadow) }]}
        >
          <AppGradient {...gradient} />
          <Text bold numberOfLines={2} style={{ color: palette.onAccent }}>
            {title}
          </Text>
          <Text variant="caption" style={{ color: palette.onAccent }}>
            {hint}
          </Text>
        </AppPressable>
      ))}
    </AppScrollView>
  );
});

/**
 * `nobody` has to match the avatar's size of 36, with half of that as its radius to make a circle.
 * Lao gets larger type and a taller line, since its vowel and tone marks stack above and below the
 * letters. `overflow` on a topic clips the gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 12,
    padding: 12,
    borderRadius: 20,
  },
  nobody: { width: 36, height: 36, borderRadius: 18 },
  prompt: {
    flex: 1,
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 999,
  },
  chinesePrompt: { fontSize: 13, lineHeight: 19.5 },
  laoPrompt: { fontSize: 17, lineHeight: 28 },
  topics: { gap: 10, paddingHorizontal: 12, paddingVertical: 6 },
  topic: { justifyContent: 'center', gap: 2, padding: 14, borderRadius: 16, overflow: 'hidden' },
});

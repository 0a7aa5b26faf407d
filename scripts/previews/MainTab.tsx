/*
 * Draws a sample main screen whose look depends on the tab chosen in the bottom bar. That choice
 * is reduced to one of two tones, learning or social, and the tone then picks the background, the
 * canvas colour, the theme of the title tabs and the gradient of the hero. The title tabs keep a
 * separate state that marks only which of them is selected. Menu, bookmark and card do nothing
 * when pressed; they are there for their looks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../src/design/icons/MainTabIcon';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import {
  AppCard,
  AppPageContent,
  AppPressable,
  AppScrollView,
  AppStack,
  AppText,
  AppTopAppBar,
  NavigationBar,
  ScreenContainer,
} from '../../src/ui';
import { AppGradient } from '../../src/ui/gradient/AppGradient';
import { MainTabBackground } from '../../src/ui/gradient/MainTabBackground';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

/** The look of the five main tabs: glows behind, a bar with title tabs, the bottom bar. */
export function MainTab() {
  const { text, isLao } = useMemberLanguage();
  const { mainTabs } = useTheme().colors.semantic;
  // Must be the key of an item in the navigation bar below, which gets it as selectedKey and hands
  // back the key of the pressed item.
  const [tab, setTab] = useState('learn');
  // The index of the selected title tab, 0 or 1. It does not depend on the bottom tab and stays as
  // it is when that changes.
  const [level, setLevel] = useState(0);
  // Only 'learn' gives the learning tone; community, chats, discover and profile all share the
  // social one.
  const tone = tab === 'learn' ? 'learning' : 'social';

  // Switching from learn to chats replaces the green set by the coral one. The hero's gradient
  // then has two colours instead of three, as its middle is undefined. It comes first in the hero,
  // before the texts that belong on top of it. The badges, 128 and 3, are sample numbers and do
  // not change when a tab is opened.
  return (
    <ScreenContainer
      background={<MainTabBackground tone={tone} />}
      style={{ backgroundColor: tone === 'learning' ? mainTabs.canvas : mainTabs.socialCanvas }}
    >
      <AppTopAppBar
        variant="tab"
        appearance="mainTabs"
        onMenu={() => {}}
        menuButtonBackgroundColor={mainTabs.surface}
        menuButtonBackgroundSize={36}
        titleTabs={[text('老挝语', 'ພາສາຈີນ'), text('拼读', 'ອ່ານອອກສຽງ')].map((title, index) => ({
          title,
          selected: index === level,
          // Pressing the second title stores 1, and the next render marks that title as selected
          // and the first as not.
          onPress: () => setLevel(index),
        }))}
        titleTabsTheme={tone === 'learning' ? 'learningHome' : 'dating'}
        isLao={isLao}
        action={
          <AppPressable
            role="button"
            accessibilityLabel={text('收藏', 'ບັນທຶກໄວ້')}
            onPress={() => {}}
            hitSlop={6}
            style={styles.action}
          >
            <MainTabIcon name="bookmark" size={22} color={mainTabs.menuInk} />
          </AppPressable>
        }
        style={styles.clear}
      />
      <AppScrollView style={styles.fill} contentContainerStyle={styles.content}>
        <AppPageContent>
          <AppStack>
            <View style={styles.hero}>
              <AppGradient
                start={tone === 'learning' ? mainTabs.heroStart : mainTabs.coral}
                middle={tone === 'learning' ? mainTabs.green : undefined}
                end={tone === 'learning' ? mainTabs.greenEnd : mainTabs.coralEnd}
              />
              <AppText bold m3Role="titleLarge" isLao={isLao} style={{ color: mainTabs.onAccent }}>
                {text('今天学会问路', 'ມື້ນີ້ຮຽນຖາມທາງ')}
              </AppText>
              <AppText isLao={isLao} style={{ color: mainTabs.onAccent }}>
                {text('夜市在哪里？', 'ຕະຫຼາດກາງຄືນຢູ່ໃສ?')}
              </AppText>
            </View>
            <AppCard appearance="mainTabs" onPress={() => {}}>
              <AppText m3Role="titleMedium" isLao={isLao}>
                {text('和诺伊练习三分钟', 'ຝຶກກັບນ້ອຍ 3 ນາທີ')}
              </AppText>
              <AppText colorVariant="secondary" isLao={isLao}>
                {text('她也在学中文。', 'ລາວກໍຮຽນພາສາລາວຢູ່.')}
              </AppText>
            </AppCard>
          </AppStack>
        </AppPageContent>
      </AppScrollView>
      <NavigationBar
        appearance="mainTabs"
        isLao={isLao}
        selectedKey={tab}
        onSelect={setTab}
        items={[
          { key: 'community', icon: 'groups', label: text('社区', 'ຊຸມຊົນ') },
          { key: 'chats', icon: 'chat', accent: 'coral', badge: 128, label: text('消息', 'ຂໍ້ຄວາມ') },
          { key: 'learn', icon: 'school', label: text('学习', 'ຮຽນ') },
          { key: 'discover', icon: 'explore', accent: 'coral', label: text('发现', 'ຄົ້ນພົບ') },
          { key: 'profile', icon: 'person', badge: 3, label: text('我的', 'ຂອງຂ້ອຍ') },
        ]}
      />
    </ScreenContainer>
  );
}

/**
 * The bar is transparent so that the glows behind it show through. The action measures at least
 * 36, the same as the menu button's background, and its hitSlop of 6 on each side widens the touch
 * area to 48. The hero hides its overflow because its gradient would otherwise show square corners
 * beyond the radius of 20.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingVertical: 12 },
  clear: { backgroundColor: 'transparent' },
  action: { minWidth: 36, minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  hero: { overflow: 'hidden', gap: 8, padding: 20, borderRadius: 20 },
});

/**
 * The default export is what the bundler's entry mounts when this file is previewed alone; the
 * index takes the named one.
 */
export default preview(MainTab);

/*
 * Shows three tab strips, each with a line of text that follows the selected tab. TabSample does
 * the shared work: it keeps the selected key, resolves the labels and asks content for the text to
 * show. TabSamples only supplies the three configurations and passes the caller's theme to the
 * first.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppLayoutSection, AppTabs, AppText } from '../../ui';
import type { AppTabsProps } from '../../ui/tabBar/AppTabs';

/**
 * Variant and theme are picked from AppTabsProps, so they keep the strip's own types and can be
 * handed on unchanged.
 */
interface TabSampleProps extends Pick<AppTabsProps, 'variant' | 'theme'> {
  title: TextPair;
  name: string;
  /**
   * The key identifies a tab in state and in content; only the label is translated. The first
   * entry is selected at the start.
   */
  tabs: readonly (readonly [key: string, label: TextPair])[];
  /** What stands under the strip for the selected tab. */
  content: (key: string) => string;
  contentTestID: string;
}

/**
 * Whatever isn't named in the parameter list, here variant and theme, is gathered in strip and
 * spread onto AppTabs. It comes before items and the selection props, so it can't override them.
 */
function TabSample({ title, name, tabs, content, contentTestID, ...strip }: TabSampleProps) {
  const { pick } = useText();
  // Read on the first render only, so a later change of tabs doesn't move the selection. The
  // fallback covers an empty list, where tabs[0] is undefined.
  const [selected, setSelected] = useState(tabs[0]?.[0] ?? '');
  return (
    <AppLayoutSection title={pick(title)}>
      <AppTabs
        {...strip}
        items={tabs.map(([key, label]) => ({ key, label: pick(label) }))}
        selectedKey={selected}
        onSelect={setSelected}
        testID={name}
      />
      <AppText testID={contentTestID} style={styles.content}>
        {content(selected)}
      </AppText>
    </AppLayoutSection>
  );
}

/**
 * Choosing "learning" under the bottom bar reaches only the primary strip; the other two are fixed
 * to "neutral". Their content prints the raw key, so the audio tab gives "当前分类: audio" in Chinese.
 */
export function TabSamples({ theme }: Pick<AppTabsProps, 'theme'>) {
  const { text } = useText();
  return (
    <>
      <TabSample
        title={['Primary Tabs · 同级内容', 'ແທັບຫຼັກ']}
        name="navigation-primary"
        theme={theme}
        tabs={[
          ['recent', ['最近', 'ຫຼ້າສຸດ']],
          ['saved', ['已收藏', 'ບັນທຶກແລ້ວ']],
        ]}
        content={(key) =>
          key === 'recent' ? text('最近浏览的内容', 'ເນື້ອຫາຫຼ້າສຸດ') : text('收藏的内容', 'ເນື້ອຫາທີ່ບັນທຶກ')
        }
        contentTestID="navigation-primary-content"
      />
      <TabSample
        title={['Secondary Tabs · 次级分类', 'ແທັບຍ່ອຍ']}
        name="navigation-secondary"
        variant="secondary"
        theme="neutral"
        tabs={[
          ['all', ['全部', 'ທັງໝົດ']],
          ['text', ['文字', 'ຂໍ້ຄວາມ']],
          ['audio', ['音频', 'ສຽງ']],
        ]}
        content={(key) => `${text('当前分类', 'ໝວດ')}: ${key}`}
        contentTestID="navigation-secondary-content"
      />
      <TabSample
        title={['可滚动 Tabs · 完整标签', 'ແທັບເລື່ອນໄດ້']}
        name="navigation-scrollable"
        theme="neutral"
        tabs={[
          ['one', ['我的学习记录', 'ປະຫວັດການຮຽນຂອງຂ້ອຍ']],
          ['two', ['中文与老挝语课程', 'ບົດຮຽນພາສາຈີນ ແລະ ລາວ']],
          ['three', ['已完成的练习', 'ບົດຝຶກທີ່ສຳເລັດ']],
        ]}
        content={(key) => `${text('当前内容', 'ເນື້ອຫາ')}: ${key}`}
        contentTestID="navigation-scroll-content"
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: LAYOUT_TOKENS.spacing.group },
});

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppLayoutSection, AppText, NavigationBar } from '../../ui';
import type { NavigationBarItem } from '../../ui/tabBar/NavigationBar';
import { ChoiceButton } from '../common/ChoiceButton';
import { type TextPair, useText } from '../common/useText';

const { spacing } = LAYOUT_TOKENS;

type Item = Omit<NavigationBarItem, 'label'> & { label: TextPair };

const FIRST = 'community';
const ITEMS: readonly Item[] = [
  { key: FIRST, label: ['友集', 'ຊຸມຊົນ'], icon: 'groups' },
  { key: 'chats', label: ['消息', 'ຂໍ້ຄວາມ'], icon: 'chat', badge: 12 },
  { key: 'discover', label: ['发现', 'ຄົ້ນພົບ'], icon: 'explore' },
  { key: 'learning', label: ['学习', 'ຮຽນ'], icon: 'school' },
  { key: 'profile', label: ['我的', 'ຂ້ອຍ'], icon: 'person' },
  { key: 'translate', label: ['翻译', 'ແປ'], icon: 'translate', badge: 120 },
];
const COUNTS = [3, 4, 5, 6];

export type BarTheme = 'neutral' | 'learning' | 'dating';

const THEMES: readonly [BarTheme, TextPair][] = [
  ['neutral', ['通用', 'ທົ່ວໄປ']],
  ['learning', ['学习', 'ຮຽນ']],
  ['dating', ['约会', 'ພົບກັນ']],
];

interface BottomBarSampleProps {
  theme: BarTheme;
  setTheme: (theme: BarTheme) => void;
}

export function BottomBarSample({ theme, setTheme }: BottomBarSampleProps) {
  const { text, pick, isLao } = useText();
  const [count, setCount] = useState(5);
  const [selected, setSelected] = useState(FIRST);
  const items = ITEMS.slice(0, count).map((item) => ({ ...item, label: pick(item.label) }));

  const showFirst = (next: number) => {
    setCount(next);
    if (!ITEMS.slice(0, next).some(({ key }) => key === selected)) setSelected(FIRST);
  };
  return (
    <AppLayoutSection title={text('底部主导航 · 3–6 项', 'ເມນູລຸ່ມ · 3–6')} isLao={isLao}>
      <View style={styles.choices}>
        {COUNTS.map((number) => (
          <ChoiceButton
            key={number}
            size="small"
            variant="secondary"
            fullWidth={false}
            title={text(`${number} 项`, `${number} ລາຍການ`)}
            isLao={isLao}
            selected={number === count}
            onPress={() => showFirst(number)}
            testID={`navigation-count-${number}`}
          />
        ))}
      </View>
      <NavigationBar
        items={items}
        selectedKey={selected}
        onSelect={setSelected}
        theme={theme}
        isLao={isLao}
        testID="navigation-example-bottom"
      />
      <AppText m3Role="bodySmall" colorVariant="secondary" isLao={isLao} style={styles.line}>
        {text(
          '通栏等宽；数字为角标示例，超过 99 显示 99+。',
          'ຕົວຢ່າງຈຳນວນແຈ້ງເຕືອນ; ຫຼາຍກວ່າ 99 ສະແດງ 99+.',
        )}
      </AppText>
      <View style={styles.choices}>
        {THEMES.map(([name, label]) => (
          <ChoiceButton
            key={name}
            variant="text"
            fullWidth={false}
            title={pick(label)}
            isLao={isLao}
            selected={name === theme}
            onPress={() => setTheme(name)}
            testID={`navigation-theme-${name}`}
          />
        ))}
      </View>
    </AppLayoutSection>
  );
}

const styles = StyleSheet.create({
  choices: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.tight,
    paddingVertical: spacing.group,
  },
  line: { paddingVertical: spacing.group },
});

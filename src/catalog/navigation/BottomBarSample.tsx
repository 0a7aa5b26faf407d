/*
 * Shows the bottom navigation bar with three to six tabs and a choice of theme. The chosen count
 * cuts ITEMS from the front, and the labels are resolved before they reach NavigationBar. Count
 * and selected tab are local state, while the theme belongs to the caller so that other samples
 * can follow it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppLayoutSection, NavigationBar } from '../../ui';
import type { NavigationBarItem } from '../../ui/tabBar/NavigationBar';
import { Choices } from '../common/Choices';
import { Note } from '../common/Note';

/**
 * Keeps the bar's own item fields but holds the label in both languages until render.
 */
type Item = Omit<NavigationBarItem, 'label'> & { label: TextPair };

const FIRST = 'community';
/**
 * FIRST has to stay at the front, since it is the fallback selection and must be in the bar at
 * each count. The last entry appears only with six tabs; its badge of 120 shows the 99+ form.
 */
const ITEMS: readonly Item[] = [
  { key: FIRST, label: ['友集', 'ຊຸມຊົນ'], icon: 'groups' },
  { key: 'chats', label: ['消息', 'ຂໍ້ຄວາມ'], icon: 'chat', badge: 12 },
  { key: 'discover', label: ['发现', 'ຄົ້ນພົບ'], icon: 'explore' },
  { key: 'learning', label: ['学习', 'ຮຽນ'], icon: 'school' },
  { key: 'profile', label: ['我的', 'ຂ້ອຍ'], icon: 'person' },
  { key: 'translate', label: ['翻译', 'ແປ'], icon: 'translate', badge: 120 },
];
/**
 * Pairs each count with its wording, so 3 becomes [3, ['3 项', '3 ລາຍການ']].
 */
const COUNTS = [3, 4, 5, 6].map((count) => [count, [`${count} 项`, `${count} ລາຍການ`]] as const);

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
  const { text, pick } = useText();
  const [count, setCount] = useState(5);
  const [selected, setSelected] = useState(FIRST);
  const items = ITEMS.slice(0, count).map((item) => ({ ...item, label: pick(item.label) }));

  // Changes the count and repairs the selection in one go. With "profile" selected, going from 5
  // to 3 leaves community, chats and discover, so the selection falls back to FIRST. Growing the
  // bar never drops a tab, so the selection stays.
  const showFirst = (next: number) => {
    setCount(next);
    // Checks against next, because count still has its old value during this call.
    if (!ITEMS.slice(0, next).some(({ key }) => key === selected)) setSelected(FIRST);
  };
  return (
    <AppLayoutSection title={text('底部主导航 · 3–6 项', 'ເມນູລຸ່ມ · 3–6')}>
      <Choices
        size="small"
        variant="secondary"
        options={COUNTS}
        chosen={count}
        onChoose={showFirst}
        testID="navigation-count"
        style={styles.line}
      />
      <NavigationBar
        items={items}
        selectedKey={selected}
        onSelect={setSelected}
        theme={theme}
        testID="navigation-example-bottom"
      />
      <Note m3Role="bodySmall" style={styles.line}>
        {text(
          '通栏等宽；数字为角标示例，超过 99 显示 99+。',
          'ຕົວຢ່າງຈຳນວນແຈ້ງເຕືອນ; ຫຼາຍກວ່າ 99 ສະແດງ 99+.',
        )}
      </Note>
      <Choices
        variant="text"
        options={THEMES}
        chosen={theme}
        onChoose={setTheme}
        testID="navigation-theme"
        style={styles.line}
      />
    </AppLayoutSection>
  );
}

const styles = StyleSheet.create({ line: { paddingVertical: LAYOUT_TOKENS.spacing.group } });

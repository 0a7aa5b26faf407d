/*
 * Shows a pressable card whose bar advances by one item after a timed loading phase. A press only
 * sets `loading`; `useRunsFor` is given that flag with the duration, and its callback adds the
 * item and ends the loading. The card is disabled once all items are done.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressableCard, AppText } from '../../ui';
import { useRunsFor } from '../common/useRunsFor';
import { CardTitle } from './CardText';

const ITEMS = 5;
const STEP_MS = 1000;

/** Each press works off one item. */
export function ProgressCard() {
  const { text } = useText();
  const { card } = useTheme().colors.semantic;
  // Both values share one state object, so the count rises and the loading ends in the same
  // update.
  const [{ completed, loading }, setWork] = useState({ completed: 2, loading: false });
  // The captured `completed` is current here, because no other code changes the count; the press
  // handler copies it unchanged.
  useRunsFor(STEP_MS, loading, () => setWork({ completed: completed + 1, loading: false }));

  // Starts at 2 of 5, which is 40; each finished step adds 20, up to 100.
  const percent = (completed / ITEMS) * 100;
  const count = text(`已完成 ${completed}/${ITEMS} 项`, `ສຳເລັດ ${completed}/${ITEMS} ລາຍການ`);
  const finished = completed === ITEMS;

  return (
    <AppPressableCard
      testID="card-loading"
      accessibilityLabel={text('处理一项本地示例', 'ດຳເນີນການຕົວຢ່າງໜຶ່ງລາຍການ')}
      loading={loading}
      disabled={finished}
      onPress={() => setWork((work) => ({ ...work, loading: true }))}
    >
      <CardTitle>{text('本地示例进度', 'ຄວາມຄືບໜ້າຕົວຢ່າງ')}</CardTitle>
      <View
        role="progressbar"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        testID="card-progress"
        style={[styles.track, { backgroundColor: card.border }]}
      >
        <View style={[styles.bar, { width: `${percent}%`, backgroundColor: card.text }]} />
      </View>
      <AppText>{finished ? count : count + text(' · 点击处理一项', ' · ແຕະເພື່ອດຳເນີນການ')}</AppText>
    </AppPressableCard>
  );
}

const styles = StyleSheet.create({
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 2 },
});

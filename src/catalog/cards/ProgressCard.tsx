import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressableCard, AppText } from '../../ui';
import { useLater } from '../common/useLater';
import { useText } from '../common/useText';
import { CardTitle } from './CardText';

const ITEMS = 5;
const STEP_MS = 1000;

/** Each press works off one item. */
export function ProgressCard() {
  const { isLao, text } = useText();
  const { card } = useTheme().colors.semantic;
  const later = useLater();
  const [completed, setCompleted] = useState(2);
  const [loading, setLoading] = useState(false);
  // Two presses of one moment both come before the card is drawn as loading.
  const running = useRef(false);

  const percent = (completed / ITEMS) * 100;
  const count = text(`已完成 ${completed}/${ITEMS} 项`, `ສຳເລັດ ${completed}/${ITEMS} ລາຍການ`);
  const finished = completed === ITEMS;
  const workOff = () => {
    if (running.current || finished) return;
    running.current = true;
    setLoading(true);
    later(STEP_MS, () => {
      running.current = false;
      setLoading(false);
      setCompleted((before) => before + 1);
    });
  };

  return (
    <AppPressableCard
      testID="card-loading"
      accessibilityLabel={text('处理一项本地示例', 'ດຳເນີນການຕົວຢ່າງໜຶ່ງລາຍການ')}
      loading={loading}
      disabled={finished}
      onPress={workOff}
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
      <AppText isLao={isLao}>
        {finished ? count : count + text(' · 点击处理一项', ' · ແຕະເພື່ອດຳເນີນການ')}
      </AppText>
    </AppPressableCard>
  );
}

const styles = StyleSheet.create({
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 2 },
});

/*
 * Lets the user try taps, long presses and a save that takes time, and shows the result of each as
 * a live count. The first section owns the tap counter and lends its `press` to the last one, so a
 * button further down raises the number at the top. The other counts and switches stay within
 * their own sections. No count is stored beyond the life of the component.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import {
  AppButton,
  AppLayoutSection,
  AppListItem,
  AppPressable,
  AppPressableCard,
  AppText,
} from '../../ui';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { LiveText } from '../common/LiveText';
import { Note } from '../common/Note';
import { usePause } from '../common/usePause';
import { FormList } from '../pickers/FormList';

/**
 * In milliseconds.
 */
const SAVE_MS = 800;

/** Answers to a tap, to a long press, and what a running save leaves free. */
export function PressSections() {
  const { text } = useText();
  const [presses, setPresses] = useState(0);
  // Builds on the previous value and not on the rendered one, so two taps handled before the next
  // render take the count from 0 to 2 and not to 1.
  const press = () => setPresses((before) => before + 1);
  return (
    <>
      <AppLayoutSection title={text('即时按压反馈', 'ການຕອບສະໜອງທັນທີ')}>
        <AppButton
          title={text('点击计数', 'ແຕະເພື່ອນັບ')}
          testID="interaction-button"
          onPress={press}
        />
        <FormList>
          <AppListItem
            kind="action"
            title={text('列表项反馈', 'ການຕອບສະໜອງລາຍການ')}
            testID="interaction-list"
            onPress={press}
          />
          <AppListItem
            title={text('普通信息没有点击反馈', 'ຂໍ້ມູນທຳມະດາບໍ່ມີການກົດ')}
            testID="interaction-information"
          />
        </FormList>
        <AppPressableCard
          density="standard"
          accessibilityLabel={text('卡片反馈', 'ການຕອບສະໜອງບັດ')}
          testID="interaction-card"
          onPress={press}
        >
          <AppText>{text('点击卡片 · 按住时状态稳定', 'ແຕະບັດ · ສະຖານະຄົງທີ່ເມື່ອກົດຄ້າງ')}</AppText>
        </AppPressableCard>
        <LiveText text={`${text('已响应', 'ຕອບສະໜອງ')}: ${presses}`} testID="interaction-count" />
      </AppLayoutSection>
      <LongPressSection />
      <RangeSection press={press} />
    </>
  );
}

/**
 * Counts taps and long presses apart on one area. A separate button runs the same `doLong`, so the
 * action can also be reached without holding, and both ways raise the same number.
 */
function LongPressSection() {
  const { text } = useText();
  const { colors } = useTheme();
  const [taps, setTaps] = useState(0);
  const [longPresses, setLongPresses] = useState(0);
  const doLong = () => setLongPresses((before) => before + 1);
  // Joined with the long presses into one line below, so a single live text reports both.
  const tapped = `${text('点击', 'ແຕະ')}: ${taps}`;
  const longPressed = `${text('长按操作', 'ກົດຄ້າງ')}: ${longPresses}`;
  return (
    <AppLayoutSection title={text('长按与替代入口', 'ກົດຄ້າງ ແລະ ທາງເລືອກ')}>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={text('点击或长按示例', 'ຕົວຢ່າງແຕະ ຫຼື ກົດຄ້າງ')}
        testID="interaction-long-press"
        onPress={() => setTaps((before) => before + 1)}
        onLongPress={doLong}
        style={[styles.area, { borderColor: colors.outline }]}
      >
        <AppText center>{text('点击或长按这里', 'ແຕະ ຫຼື ກົດຄ້າງທີ່ນີ້')}</AppText>
      </AppPressable>
      <AppButton
        fullWidth
        variant="text"
        title={text('执行长按的同一操作', 'ດຳເນີນການດຽວກັບການກົດຄ້າງ')}
        testID="interaction-long-alternative"
        onPress={doLong}
      />
      <LiveText text={`${tapped} · ${longPressed}`} testID="interaction-gesture-result" />
    </AppLayoutSection>
  );
}

/**
 * Shows how far a switch and a running save reach. The switch governs one button, the save locks
 * its own, and the favourite depends on neither. `press` comes from the parent, so the governed
 * button adds to the counter of the first section.
 */
function RangeSection({ press }: { press: () => void }) {
  const { text } = useText();
  const [favorite, setFavorite] = useState(false);
  // Does not touch the save button, which can be used with the switch off.
  const [enabled, setEnabled] = useState(true);
  const [saved, setSaved] = useState(0);
  const pause = usePause();
  // Has to reach the button as a function that returns its promise. No busy flag is kept here, so
  // the promise is what the button has to go by for its lock during the 800 ms. Wrapped in a
  // function that returns nothing, the save would leave the button free for a second press.
  const save = async () => {
    // A save counts only when `pause` yields true. As with the taps, the new number builds on the
    // previous one.
    if (await pause(SAVE_MS)) setSaved((before) => before + 1);
  };
  return (
    <AppLayoutSection title={text('连续选择与操作范围', 'ການເລືອກ ແລະ ຂອບເຂດ')}>
      <View style={styles.favorite}>
        <FavoriteButton
          selected={favorite}
          testID="interaction-favorite"
          onPress={() => setFavorite((before) => !before)}
        />
      </View>
      <FormList>
        <AppListItem
          kind="switch"
          title={text('启用示例操作', 'ເປີດການດຳເນີນການ')}
          selected={enabled}
          testID="interaction-switch"
          onPress={() => setEnabled((before) => !before)}
        />
      </FormList>
      <AppButton
        title={text('受开关控制的按钮', 'ປຸ່ມຄວບຄຸມດ້ວຍສະວິດ')}
        disabled={!enabled}
        testID="interaction-controlled"
        onPress={press}
      />
      <AppButton
        title={text('保存一次示例', 'ບັນທຶກຕົວຢ່າງ')}
        testID="interaction-save"
        onPress={save}
      />
      <LiveText text={`${text('已完成保存', 'ບັນທຶກສຳເລັດ')}: ${saved}`} testID="interaction-saved" />
      <Note m3Role="bodyLarge">
        {text(
          '保存期间只锁定保存操作，收藏和开关仍可使用。',
          'ເມື່ອບັນທຶກ ລັອກສະເພາະປຸ່ມບັນທຶກ; ສະວິດ ແລະ ບັນທຶກລາຍການຍັງໃຊ້ໄດ້.',
        )}
      </Note>
    </AppLayoutSection>
  );
}

/**
 * The favourite is aligned to the start because a column would otherwise stretch it to the full
 * width. The long-press area has a minimum height, not a fixed one, so it can grow with its text.
 * Its border colour is missing here because it depends on the theme and is added while rendering.
 */
const styles = StyleSheet.create({
  favorite: { alignItems: 'flex-start' },
  area: {
    minHeight: 56,
    justifyContent: 'center',
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: SHAPE.card,
  },
});

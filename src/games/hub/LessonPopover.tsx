/*
 * Shows the card for one lesson, with its place in the unit, its two learning steps and the
 * buttons that start it. It keeps no state: each press goes to the parent through a callback, and
 * whether a resume callback was given decides both the buttons shown and the wording of the main
 * one.
 */
import type { Ref } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { GameLessonSummary } from '../api/courseRecords';
import { ArgonReveal } from '../kit/ArgonReveal';
import { AText } from '../kit/AText';
import { AButton } from '../kit/buttons';
import { layout, useCoursePalette } from '../kit/look';
import { ACard, APill } from '../kit/surfaces';

interface Props extends Pick<ViewProps, 'onLayout'> {
  /**
   * Taken as an ordinary prop and handed with onLayout to the outer reveal view, so the parent can
   * reach and measure the whole popover.
   */
  readonly ref: Ref<View>;
  readonly lesson: GameLessonSummary;
  readonly number: number;
  readonly count: number;
  /** Unknown until the library has answered. */
  readonly words: number | undefined;
  /**
   * Undefined means there is nothing to resume, which hides the resume button.
   */
  readonly onResume: (() => void) | undefined;
  /**
   * Receives 'learn' or 'practice' from the two lower buttons. The learn button reads 从头学习
   * whenever resuming is possible, even for a completed lesson; otherwise completion chooses
   * between review and start.
   */
  readonly onLaunch: (mode: string) => void;
}

export function LessonPopover(props: Props) {
  const { lesson, number, count, words, onResume, onLaunch, ref, onLayout } = props;
  const palette = useCoursePalette();
  // Both steps share this cell. In the first one only an undefined word count is hidden, so a
  // count of 0 still shows as (0词).
  const step = (name: string, task: string) => (
    <View style={[layout.fill, styles.step, { backgroundColor: palette.canvas }]}>
      <AText size={10} color={palette.muted}>
        {name}
      </AText>
      <AText size={11}>{task}</AText>
    </View>
  );
  return (
    <ArgonReveal {...{ ref, onLayout }} testID="game-lesson-popover" style={styles.popover}>
      <ACard style={[styles.card, { borderColor: palette.primary }]}>
        <APill>{`课时 ${number} / ${count}`}</APill>
        <View>
          <AText size={16}>{lesson.title}</AText>
          <AText weight="500" color={palette.pathLabel}>
            先学习生词，再完成互动练习
          </AText>
        </View>
        <View style={styles.pair}>
          {step('第一环节', `🃏 生词学习${words === undefined ? '' : ` (${words}词)`}`)}
          {step('第二环节', '🎯 互动练习')}
        </View>
        {onResume && <AButton onPress={onResume}>继续上次学习</AButton>}
        <View style={styles.pair}>
          <AButton style={layout.fill} onPress={() => onLaunch('learn')}>
            {onResume ? '从头学习' : lesson.completed ? '复习本课' : '开始学习'}
          </AButton>
          <AButton secondary style={layout.fill} onPress={() => onLaunch('practice')}>
            直达练习
          </AButton>
        </View>
      </ACard>
    </ArgonReveal>
  );
}

const styles = StyleSheet.create({
  popover: { width: '100%', maxWidth: 306, marginBottom: 20 },
  card: { padding: 14, gap: 10, borderRadius: 20 },
  pair: { flexDirection: 'row', gap: 8 },
  step: { borderRadius: 12, padding: 8 },
});

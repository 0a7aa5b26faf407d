/*
 * Supplies the parts that surround an attempt whatever its phase: the coverage note, the heading
 * with its notice of a replaced attempt, the restart button and the way back to the learning path.
 * They read the journey and the attempt and keep no state of their own. Restarting from here only
 * opens a confirmation through `setRestartOpen`, and no request is sent by the button itself.
 */
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { AText } from '../../kit/AText';
import { GameCard } from '../../kit/surfaces';
import { Hint } from '../../questions/notes';
import { isAsking } from '../journeyRules';
import { phaseTitle, progressLine } from '../journeyTexts';
import type { AttemptProps, JourneyProps } from '../useJourney';
import { LessonButton, Paragraph } from './parts';

export function CoverageNote({ journey: { attempt, lesson, unavailable, text } }: JourneyProps) {
  // The attempt's own coverage comes before the lesson's. The note is left out when nothing was
  // excluded, so a count of 0 shows no text.
  const coverage = attempt?.coverage ?? lesson.data?.coverage;
  if (unavailable || !coverage?.excludedCount) return null;
  return (
    <Hint size={12}>
      {text(
        `本次游戏练习覆盖 ${coverage.availableCount} 个知识点。原课程中其余材料暂未编入游戏，可继续在课程正文中学习。`,
        `ເກມຄັ້ງນີ້ຄອບຄຸມ ${coverage.availableCount} ຈຸດຄວາມຮູ້ ເນື້ອຫາອື່ນຍັງບໍ່ມີໃນເກມ ສາມາດຮຽນຕໍ່ໃນບົດຮຽນເດີມ`,
      )}
    </Hint>
  );
}

export function BackToPathButton({ journey }: JourneyProps) {
  const title = journey.text('返回学习路径', 'ກັບໄປເສັ້ນທາງການຮຽນ');
  return <LessonButton variant="text" title={title} onPress={journey.returnToPath} />;
}

/** The task heading, and the notice of an attempt that a restart has replaced. */
export function AttemptHeading({
  journey,
  attempt,
  heading,
}: AttemptProps & { readonly heading: Ref<View> }) {
  // In the full experience the heading is not drawn, but its view stays mounted so that assistive
  // technology can still read the label and `heading` still has a target.
  const { text, full } = journey;
  const { phase, mode, replacementAttemptId: attemptId } = attempt;
  // Null while a question is asked, in which case the label falls back to the progress line.
  const title = phaseTitle(attempt, text);
  // The teaching phase is left out because `TeachingPhase` attaches the same ref to its own view.
  // The notice below opens the successor by its attempt id and keeps the mode of the old attempt.
  return (
    <>
      {phase !== 'teaching' && (
        <View
          ref={heading}
          accessible
          accessibilityRole="header"
          accessibilityLabel={full ? (title ?? progressLine(attempt, text)) : undefined}
          style={full && styles.unseen}
        >
          {!full && title !== null && <AText size={18}>{title}</AText>}
          {!full && phase !== 'completed' && <Hint>{progressLine(attempt, text)}</Hint>}
        </View>
      )}
      {attemptId ? (
        <GameCard>
          <Paragraph>
            {text(
              '这一轮的记录已保留。你已从头开始新一轮，可以继续新的学习进度。',
              'ບັນທຶກຂອງຮອບນີ້ຍັງຖືກເກັບໄວ້ ເຈົ້າໄດ້ເລີ່ມຮອບໃໝ່ແລ້ວ ສາມາດສືບຕໍ່ຄວາມຄືບໜ້າໃໝ່',
            )}
          </Paragraph>
          <LessonButton
            title={text('继续新一轮', 'ສືບຕໍ່ຮອບໃໝ່')}
            onPress={() => journey.replaceLesson({ mode, attemptId })}
          />
          <BackToPathButton journey={journey} />
        </GameCard>
      ) : null}
    </>
  );
}

export function RestartButton({ journey, attempt }: AttemptProps) {
  // A restart is offered only between questions, on the current attempt and outside the full
  // experience.
  if (!journey.current || journey.full || isAsking(attempt)) return null;
  return (
    <LessonButton
      variant="text"
      title={journey.text('从头重新学习', 'ເລີ່ມຮຽນໃໝ່ຕັ້ງແຕ່ຕົ້ນ')}
      disabled={journey.write.blocked}
      onPress={() => journey.setRestartOpen(true)}
    />
  );
}

/**
 * Takes no room in the layout, yet the view exists and can hold a label.
 */
const styles = StyleSheet.create({ unseen: { position: 'absolute', width: 0, height: 0 } });

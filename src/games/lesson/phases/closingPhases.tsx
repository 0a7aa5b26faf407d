/*
 * Draws the screens an attempt reaches when no question is open: a review of missed knowledge, the
 * completed lesson, and an attempt that ended without completion. Each takes the attempt as the
 * server left it and offers the next steps, which go through the journey as a command, a new start
 * or a change of route. The completed and ended screens both close with the lines from
 * `skippedSummary`, which are absent when nothing was skipped.
 */
import { GameAssessmentResult } from '../../cards/GameAssessmentResult';
import { GameCompletion, GameWordRecap } from '../../cards/GameCompletion';
import { GameCard } from '../../kit/surfaces';
import { Hint } from '../../questions/notes';
import { vocabularyOf } from '../journeyRules';
import { skippedSummary } from '../journeyTexts';
import type { AttemptProps, JourneyProps } from '../useJourney';
import { BackToPathButton } from './attemptFrame';
import { OriginalLessonButton } from './BeforeAttempt';
import { KnowledgeReview, LessonButton, Paragraph } from './parts';

export function ReviewPhase({ journey, attempt }: AttemptProps) {
  const { text, current } = journey;
  const { review } = attempt;
  // This reason means there is no further question to practise with, so the text says the lesson
  // stays incomplete and the course text is offered. The retry button does not depend on it: that
  // follows `canRetry` alone.
  const stuck = review?.reason === 'needs_variant';
  // Without review data the knowledge list is empty and the general wording is used. Retrying
  // needs a current journey, because the command would otherwise be aimed at an attempt that has
  // been replaced.
  return (
    <>
      <Paragraph>
        {stuck
          ? text(
              '这部分知识暂缺另一道有效的巩固题，当前课时还未完成。已确认的练习和进度会保留，可以先查看课程正文或学习其他内容。',
              'ຄວາມຮູ້ສ່ວນນີ້ຍັງຂາດແບບຝຶກທົບທວນອີກຂໍ້ ບົດນີ້ຈຶ່ງຍັງບໍ່ສຳເລັດ ຜົນຝຶກແລະຄວາມຄືບໜ້າຍັງຖືກເກັບໄວ້ ສາມາດເບິ່ງເນື້ອຫາເດີມ ຫຼື ຮຽນສ່ວນອື່ນກ່ອນ',
            )
          : text(
              '先回顾这部分知识，再决定是否继续练习。进度已保存，随时可以回来。',
              'ທົບທວນສ່ວນນີ້ກ່ອນ ແລ້ວເລືອກວ່າຈະຝຶກຕໍ່ບໍ່ ບັນທຶກຄວາມຄືບໜ້າແລ້ວ',
            )}
      </Paragraph>
      <KnowledgeReview {...{ journey, attempt }} ids={review?.knowledgeIds ?? []} />
      {current && review?.canRetry && (
        <LessonButton
          title={text('再练一次', 'ຝຶກອີກຄັ້ງ')}
          disabled={journey.locked}
          loading={journey.write.busy}
          onPress={() => journey.command({ kind: 'retry_knowledge' })}
        />
      )}
      {stuck && <OriginalLessonButton journey={journey} />}
      {current && <BackToPathButton journey={journey} />}
    </>
  );
}

function SkippedSummary({ journey, attempt }: AttemptProps) {
  // The text serves as the key, which works because the two summary lines always differ in
  // wording.
  return skippedSummary(attempt, journey.text).map((line) => <Hint key={line}>{line}</Hint>);
}

/**
 * `secondary` lowers the button to an outline when another action, such as the next lesson, should
 * stand out.
 */
export function BackToMapButton({
  journey,
  secondary,
}: JourneyProps & { readonly secondary?: boolean }) {
  return (
    <LessonButton
      variant={secondary ? 'outlined' : 'primary'}
      title={journey.text('返回课程地图', 'ກັບໄປແຜນທີ່ບົດຮຽນ')}
      onPress={journey.returnToPath}
    />
  );
}

export function CompletedPhase({ journey, attempt }: AttemptProps) {
  const { text, locale, replaceLesson, write, nextLesson } = journey;
  const { summary } = attempt;
  // Starts a new attempt of the same lesson in the given mode, and is held back while another
  // write blocks.
  const again = (mode: string, title: string) => (
    <LessonButton
      variant="text"
      title={title}
      disabled={write.blocked}
      onPress={() => journey.start(mode)}
    />
  );
  // An assessment shows its own result, with restart and history, in place of the completion card
  // and word recap. The follow-up buttons are left out in the full experience. Weak-point practice
  // is offered only if the summary lists at least one weak item, and the handwriting note only if
  // its practiced count is above 0.
  return (
    <>
      {journey.assessment ? (
        <GameAssessmentResult
          {...{ attempt, locale }}
          busy={write.blocked}
          onRestart={journey.restart}
          onHistory={(attemptId) => replaceLesson({ mode: 'learn', attemptId })}
        />
      ) : (
        <>
          {summary && <GameCompletion {...summary} locale={locale} />}
          <GameWordRecap items={vocabularyOf(attempt)} />
        </>
      )}
      {Boolean(summary?.practiced) && (
        <Hint>
          {text('手写已记录为练习，不代表已掌握书写。', 'ບັນທຶກການຂຽນເປັນການຝຶກ ບໍ່ໄດ້ຢືນຢັນວ່າຂຽນໄດ້ດີແລ້ວ')}
        </Hint>
      )}
      {journey.current && !journey.full && (
        <>
          {nextLesson && (
            <LessonButton
              title={text('继续下一课', 'ຮຽນບົດຕໍ່ໄປ')}
              onPress={() => replaceLesson({ lessonId: nextLesson.id, mode: 'learn' })}
            />
          )}
          <BackToMapButton journey={journey} secondary={Boolean(nextLesson)} />
          {again('practice', text('直接练习', 'ຝຶກເລີຍ'))}
          {Boolean(summary?.weakKnowledgeIds.length) &&
            again('weak', text('巩固薄弱知识', 'ຝຶກຈຸດທີ່ຍັງບໍ່ແນ່ນອນ'))}
        </>
      )}
      <SkippedSummary {...{ journey, attempt }} />
    </>
  );
}

/**
 * Ending is kept apart from completing: the text says the round does not count as a pass, and an
 * earlier completion is mentioned only when the attempt records one. No retry is offered here,
 * just the way back.
 */
export function EndedPhase({ journey, attempt }: AttemptProps) {
  const { text } = journey;
  return (
    <>
      <GameCard>
        <Paragraph>
          {text(
            '本轮没有完成评估，跳过的内容尚未验证，未计为本课通关。',
            'ຮອບນີ້ຍັງບໍ່ມີຜົນປະເມີນ ເນື້ອຫາທີ່ຂ້າມຍັງບໍ່ໄດ້ຢືນຢັນ ແລະ ບໍ່ນັບວ່າຜ່ານບົດ',
          )}
        </Paragraph>
        {attempt.completedBefore && (
          <Hint>{text('此前的完成记录仍然保留。', 'ຜົນສຳເລັດກ່ອນໜ້າຍັງຄົງຢູ່')}</Hint>
        )}
        <LessonButton title={text('返回课程', 'ກັບໄປບົດຮຽນ')} onPress={journey.returnToPath} />
      </GameCard>
      <SkippedSummary {...{ journey, attempt }} />
    </>
  );
}

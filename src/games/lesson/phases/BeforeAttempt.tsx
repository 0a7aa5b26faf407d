/*
 * Shows what stands on the lesson screen while there is no attempt to play: loading and read
 * errors, the reason a lesson cannot start, the first-use preference form, or a line saying the
 * lesson is being prepared. `BeforeAttempt` chooses among these from the journey's reads,
 * readiness and write state. `UnavailablePanel` covers content that cannot be opened, and
 * `OriginalLessonButton` is the way to the course text.
 */
import { GameReadState } from '../../kit/GameStates';
import { GameCard } from '../../kit/surfaces';
import { GamePreferenceForm } from '../../preferences/GamePreferenceForm';
import { notReadyText } from '../journeyTexts';
import type { JourneyProps } from '../useJourney';
import { LessonButton, Paragraph } from './parts';

/**
 * Content outside the practice scope gets its own wording, which tells the learner that confirmed
 * records are kept.
 */
export function UnavailablePanel({ journey: { text, outsideScope, returnToPath } }: JourneyProps) {
  return (
    <GameCard>
      <Paragraph accessibilityRole="alert">
        {outsideScope
          ? text(
              '这份内容目前不在学练范围内，已确认的历史学习记录仍保留。',
              'ເນື້ອຫານີ້ບໍ່ຢູ່ໃນຂອບເຂດການຝຶກ ບັນທຶກການຮຽນທີ່ຢືນຢັນແລ້ວຍັງຄົງຢູ່',
            )
          : text(
              '这份学练内容目前不可用，可以返回课程目录。',
              'ເນື້ອຫາການຝຶກນີ້ຍັງໃຊ້ບໍ່ໄດ້ ສາມາດກັບໄປລາຍການບົດຮຽນ',
            )}
      </Paragraph>
      <LessonButton title={text('返回游戏目录', 'ກັບໄປລາຍການເກມ')} onPress={returnToPath} />
    </GameCard>
  );
}

export function OriginalLessonButton({ journey }: JourneyProps) {
  const title = journey.text('查看课程正文', 'ເບິ່ງເນື້ອຫາບົດຮຽນ');
  return <LessonButton variant="outlined" title={title} onPress={journey.openOriginalLesson} />;
}

/**
 * `readiness.canStart` keeps the not-ready card and the preference form apart. The form also needs
 * loaded preferences that are not yet onboarded, while the preparing line needs them onboarded, so
 * those two do not appear together either. The button to adjust preferences is offered only when
 * readiness names abilities.
 */
export function BeforeAttempt({ journey }: JourneyProps) {
  const { lesson, preferences, stored, readiness, write, text } = journey;
  // With an attempt id the stored attempt is the one read that matters. Without it, the lesson and
  // the preferences are both awaited, and the first error found is the one shown.
  const reads = journey.attemptId ? [stored] : [lesson, preferences];
  return (
    <>
      <GameReadState
        pending={reads.some((read) => read.isPending)}
        fetching={reads.some((read) => read.isFetching)}
        error={reads.find((read) => read.error)?.error}
      />
      {lesson.data && !readiness.canStart && (
        <GameCard>
          <Paragraph>{notReadyText(readiness.mode, readiness.abilities, text)}</Paragraph>
          <OriginalLessonButton journey={journey} />
          {readiness.abilities.length > 0 && (
            <LessonButton
              variant="text"
              title={text('调整学习方式', 'ປັບວິທີຮຽນ')}
              onPress={journey.openPreferences}
            />
          )}
        </GameCard>
      )}
      {lesson.data && readiness.canStart && preferences.data && !preferences.data.onboarded && (
        <GamePreferenceForm
          firstUse
          initial={preferences.data}
          language={lesson.data.language}
          busy={write.blocked}
          saving={write.busy}
          onSave={journey.savePreferences}
        />
      )}
      {write.busy && preferences.data?.onboarded && (
        <Paragraph center aria-live="polite">
          {text('正在准备本次学习…', 'ກຳລັງກຽມການຮຽນ…')}
        </Paragraph>
      )}
    </>
  );
}

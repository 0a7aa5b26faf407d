/*
 * Shows the outcome of an assessment: a score card with a restart button, one card per item with
 * the given and the correct answer, and a list of the attempts in its history. It keeps no state
 * of its own. Restarting and opening an earlier attempt go to the parent through callbacks, and
 * the parent then decides which attempt is passed in.
 */
import { View } from 'react-native';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { textsFor } from '../../core/i18n/useText';
import { AppButton } from '../../ui/button/AppButton';
import type { GameAttempt } from '../api/attemptRecords';
import type { GameLanguage } from '../api/questionRecords';
import { AText } from '../kit/AText';
import { layout, useCoursePalette } from '../kit/look';
import { GameCard } from '../kit/surfaces';
import { answerText, askedText } from './assessmentTexts';

interface Props {
  readonly attempt: GameAttempt;
  readonly locale: GameLanguage;
  /**
   * While true, the restart button and the history buttons are all disabled.
   */
  readonly busy: boolean;
  readonly onRestart: () => unknown;
  readonly onHistory: (attemptId: string) => void;
}

export function GameAssessmentResult({ attempt, locale, busy, onRestart, onHistory }: Props) {
  const palette = useCoursePalette();
  // Wording and dates both follow the locale prop, so one result does not mix two languages in its
  // labels and times.
  const { text } = textsFor(locale);
  const result = attempt.assessmentResult;
  const history = attempt.assessmentHistory ?? [];
  // Stands after the palette hook, because hooks must run in the same order at each render, with
  // or without a result.
  if (!result) return null;
  const { correctQuestionCount: right, questionCount, accuracy = 0 } = result;
  // The accuracy is taken as a percentage already and just rounded: 7 right of 9 with 77.8 reads
  // "7 / 9 · 78%".
  const score = `${right ?? 0} / ${questionCount ?? 0} · ${Math.round(accuracy)}%`;
  // Restart is also blocked once the attempt has a replacement. The item cards are numbered from 1
  // in the order of the result and keyed by question id, so an id must not occur twice among them.
  return (
    <View style={layout.stack}>
      <GameCard>
        <AText center size={20} accessibilityRole="header">
          {text('综合测验已完成', 'ສຳເລັດການທົດສອບແລ້ວ')}
        </AText>
        <AText center size={24} color={palette.primary}>
          {`${text('答对', 'ຕອບຖືກ')} ${score}`}
        </AText>
        <AText center weight="500" color={palette.pathLabel}>
          {text(
            '每题等权，配对整组全对计为正确。各次结果分别保存。',
            'ແຕ່ລະຂໍ້ມີຄະແນນເທົ່າກັນ. ຂໍ້ຈັບຄູ່ຕ້ອງຖືກທຸກຄູ່. ຜົນແຕ່ລະຄັ້ງຈະຖືກບັນທຶກແຍກກັນ.',
          )}
        </AText>
        <AppButton
          title={text('重新挑战整套测验', 'ເຮັດບົດທົດສອບທັງໝົດອີກຄັ້ງ')}
          disabled={busy || Boolean(attempt.replacementAttemptId)}
          onPress={onRestart}
        />
      </GameCard>
      {result.items.map((item, index) => (
        <GameCard key={item.question.id} style={layout.tight}>
          <AText size={14} color={item.correct ? palette.primary : palette.errorAction}>
            {`${index + 1}. ${item.correct ? text('正确', 'ຖືກ') : text('错误', 'ຜິດ')}`}
          </AText>
          <AText size={16}>{askedText(item.question, locale)}</AText>
          <AText size={14} weight="500">
            {`${text('你的答案', 'ຄຳຕອບຂອງທ່ານ')}：${answerText(item, locale)}`}
          </AText>
          <AText size={14} weight="500" color={palette.link}>
            {`${text('正确答案', 'ຄຳຕອບທີ່ຖືກ')}：${item.correctAnswer ?? ''}`}
          </AText>
          <AText weight="500" color={palette.pathLabel}>
            {item.explanation}
          </AText>
        </GameCard>
      ))}
      {history.length > 0 && (
        <GameCard style={layout.tight}>
          <AText size={16} accessibilityRole="header">
            {text('历次测验', 'ປະຫວັດການທົດສອບ')}
          </AText>
          {history.map(({ attemptId, completedAt, correctQuestionCount, questionCount }) => {
            // The attempt already on screen stays in the list, but its button is disabled, as
            // opening it would change nothing.
            const shown = attemptId === attempt.id;
            // Empty parts are left out before joining, so an earlier attempt reads as its time and
            // "7/9", and the present one has a third part after another dot.
            const parts = [
              formatShortDateTime(new Date(completedAt), locale),
              `${correctQuestionCount ?? 0}/${questionCount ?? 0}`,
              ...(shown ? [text('当前结果', 'ຜົນຄັ້ງນີ້')] : []),
            ];
            return (
              <AppButton
                key={attemptId}
                variant="text"
                fullWidth
                title={parts.join(' · ')}
                disabled={busy || shown}
                onPress={() => onHistory(attemptId)}
              />
            );
          })}
        </GameCard>
      )}
    </View>
  );
}

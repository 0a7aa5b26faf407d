import { type RefObject, useState } from 'react';
import type { View } from 'react-native';
import { ConfirmDialog } from '../../../ui/overlays/ConfirmDialog';
import { argonKindOf } from '../../kit/argonKinds';
import { Hint } from '../../questions/notes';
import { vocabularyCount } from '../journeyRules';
import { stepName } from '../journeyTexts';
import type { JourneyProps } from '../useJourney';
import { GameStepPopover, GameStepRow } from './GameStepPopover';

interface StepChange {
  readonly title: string;
  readonly params: { mode: string; questionKind?: string };
}

interface PickerProps extends JourneyProps {
  readonly anchor: RefObject<View | null>;
  readonly onFirstPage: () => void;
}

/** The menu of steps, and the question that comes before another step begins a new round. */
export function StepPicker({ journey, anchor, onFirstPage }: PickerProps) {
  const { attempt, lesson, text } = journey;
  const [change, setChange] = useState<StepChange | null>(null);
  const close = () => journey.setPickerOpen(false);
  const disabled = journey.write.blocked || Boolean(attempt?.replacementAttemptId);
  const teaching = attempt?.phase === 'teaching';
  const words = vocabularyCount(attempt);
  const kinds = lesson.data?.kinds;

  function kindRow(questionKind: string) {
    const entry = argonKindOf(questionKind);
    const title = stepName(questionKind, text);
    const selected = questionKind === attempt?.question?.kind;
    return (
      <GameStepRow
        key={questionKind}
        {...{ selected, disabled }}
        testID={`game-step-${questionKind}`}
        badge={entry?.code}
        title={entry ? `[${entry.category}] ${title}` : title}
        detail={selected ? text('继续当前练习', 'ສືບຕໍ່ຝຶກ') : text('点击进入', 'ເຂົ້າຝຶກ')}
        onPress={() => {
          close();
          if (!selected) setChange({ title, params: { mode: 'practice', questionKind } });
        }}
      />
    );
  }

  return (
    <>
      <GameStepPopover
        visible={journey.pickerOpen}
        anchor={anchor}
        locale={journey.locale}
        onClose={close}
      >
        <GameStepRow
          softSelected
          selected={teaching}
          disabled={disabled}
          title={text(
            `🃏 第一部分：生词学习卡片${words ? ` (${words}个生词)` : ''}`,
            'ພາກທີ 1 · ຮຽນຄຳສັບ',
          )}
          detail={text('点击进入', 'ເຂົ້າຮຽນ')}
          onPress={() => {
            close();
            if (teaching) onFirstPage();
            else setChange({ title: text('重新学习生词', 'ຮຽນຄຳສັບໃໝ່'), params: { mode: 'learn' } });
          }}
        />
        <Hint size={11} weight="800">
          {text(`🎯 第二部分：${kinds ? `${kinds.length}种` : ''}练习题型`, 'ພາກທີ 2 · ຝຶກປະຕິບັດ')}
        </Hint>
        {kinds?.map(kindRow) ?? (
          <Hint>
            {lesson.isError
              ? text('暂时无法获取本课题型', 'ຍັງໂຫຼດປະເພດຄຳຖາມບໍ່ໄດ້')
              : text('正在获取本课题型…', 'ກຳລັງໂຫຼດ…')}
          </Hint>
        )}
      </GameStepPopover>
      <ConfirmDialog
        open={change !== null}
        title={change?.title ?? ''}
        description={text(
          '将开始新一轮学习，已确认的结果保留；当前尚未提交的作答不会保存。',
          'ຈະເລີ່ມຮອບໃໝ່ ຜົນທີ່ຢືນຢັນແລ້ວຍັງຢູ່ ແຕ່ຄຳຕອບທີ່ຍັງບໍ່ສົ່ງຈະບໍ່ຖືກບັນທຶກ.',
        )}
        confirmLabel={text('开始新一轮', 'ເລີ່ມຮອບໃໝ່')}
        onCancel={() => setChange(null)}
        onConfirm={() => {
          if (disabled || !change) return;
          setChange(null);
          journey.replaceLesson(change.params);
        }}
      />
    </>
  );
}

export function RestartDialog({ journey }: JourneyProps) {
  const { text, write } = journey;
  const failure = write.canRetry
    ? text('本次重新开始尚未确认，已确认的记录仍保留。', 'ຍັງຢືນຢັນການເລີ່ມໃໝ່ຄັ້ງນີ້ບໍ່ໄດ້ ບັນທຶກທີ່ຢືນຢັນແລ້ວຍັງຄົງຢູ່')
    : text(
        '暂时无法重新开始，可以返回学习路径查看课程条件。当前记录仍保留。',
        'ຍັງເລີ່ມໃໝ່ບໍ່ໄດ້ ສາມາດກັບໄປເສັ້ນທາງການຮຽນເພື່ອເບິ່ງເງື່ອນໄຂ ບັນທຶກປັດຈຸບັນຍັງຄົງຢູ່',
      );
  return (
    <ConfirmDialog
      open={journey.restartOpen && !journey.unavailable}
      title={text('从头重新学习？', 'ເລີ່ມຮຽນໃໝ່ຕັ້ງແຕ່ຕົ້ນບໍ?')}
      description={text(
        '将从本课知识学习重新开始。当前轮次保留为记录，之后继续新一轮；已确认答案和历史完成结果不会清除。',
        'ຈະເລີ່ມຈາກການຮຽນຄວາມຮູ້ຂອງບົດນີ້ອີກ ຮອບປັດຈຸບັນຈະເກັບເປັນບັນທຶກ ແລ້ວສືບຕໍ່ໃນຮອບໃໝ່ ຄຳຕອບທີ່ຢືນຢັນແລະຜົນສຳເລັດເດີມຈະບໍ່ຖືກລຶບ',
      )}
      confirmLabel={
        write.canRetry ? text('重试本次操作', 'ລອງການດຳເນີນການນີ້ອີກ') : text('重新开始', 'ເລີ່ມໃໝ່')
      }
      busy={write.busy}
      error={write.error ? failure : undefined}
      onCancel={() => journey.setRestartOpen(false)}
      onConfirm={write.canRetry ? write.retry : journey.restart}
    />
  );
}

/*
 * Draws a single confirm dialog whose texts and kind come from a table keyed by the open name.
 * Confirming runs validate and then confirm, which does the work for that name and closes;
 * cancelling only closes, with the signature sheet to follow if the question was about its draft.
 * The nickname and its error are drafts that matter to the input form alone.
 */
import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { AppTextField } from '../../ui';
import { ConfirmDialog } from '../../ui/feedback';
import type { ConfirmDialogProps } from '../../ui/overlays/ConfirmDialog';
import { useDraft } from '../common/useDraft';
import type { DialogName, SheetName } from './overlayFlow';
import type { SampleValues } from './sampleValues';
import type { Save, SaveTexts } from './useSimulatedSave';

/**
 * Counts what is typed, blanks at the ends included, since trimming happens later.
 */
const LONGEST_NAME = 50;

/**
 * Texts left out here reach the dialog as undefined, so the information form, for one, brings no
 * button labels of its own.
 */
interface DialogLook {
  kind: 'information' | 'confirmation' | 'input';
  title: TextPair;
  description?: TextPair;
  confirm?: TextPair;
  cancel?: TextPair;
  danger?: boolean;
}

/**
 * Keyed by every dialog name, so a new dialog does not compile without its texts.
 */
const LOOKS: Readonly<Record<DialogName, DialogLook>> = {
  information: {
    kind: 'information',
    title: ['重要信息', 'ຂໍ້ມູນສຳຄັນ'],
    description: ['请先了解相关规则，再继续下一步。', 'ກະລຸນາອ່ານຂໍ້ກຳນົດກ່ອນສືບຕໍ່.'],
  },
  confirmation: {
    kind: 'confirmation',
    title: ['更新示例状态？', 'ອັບເດດສະຖານະຕົວຢ່າງ?'],
    description: ['确认后更新下方的示例状态。', 'ຢືນຢັນເພື່ອອັບເດດຕົວຢ່າງ.'],
    confirm: ['更新', 'ອັບເດດ'],
  },
  destructive: {
    kind: 'confirmation',
    title: ['删除示例内容？', 'ລຶບຕົວຢ່າງ?'],
    description: [
      '此弹窗演示不可撤销的删除。确认后移除下方示例内容；可通过“重置示例内容”生成新示例。',
      'ກ່ອງນີ້ສາທິດການລຶບທີ່ຍົກເລີກບໍ່ໄດ້. ຢືນຢັນເພື່ອລຶບຕົວຢ່າງລຸ່ມນີ້; ສາມາດສ້າງຕົວຢ່າງໃໝ່ໄດ້.',
    ],
    confirm: ['删除', 'ລຶບ'],
    danger: true,
  },
  discard: {
    kind: 'confirmation',
    title: ['放弃未保存的修改？', 'ປະຖິ້ມການແກ້ໄຂ?'],
    description: ['退出后将丢弃尚未保存的个人签名。', 'ການແກ້ໄຂທີ່ຍັງບໍ່ບັນທຶກຈະຖືກປະຖິ້ມ.'],
    confirm: ['放弃修改', 'ປະຖິ້ມ'],
    cancel: ['继续编辑', 'ແກ້ໄຂຕໍ່'],
    danger: true,
  },
  input: {
    kind: 'input',
    title: ['修改昵称', 'ແກ້ໄຂຊື່'],
    confirm: ['保存', 'ບັນທຶກ'],
  },
};

/**
 * Passed to save as its second argument, so that the outcome speaks of deleting. The nickname is
 * saved without such texts.
 */
const DELETED: SaveTexts = {
  success: ['示例内容已删除', 'ລຶບແລ້ວ'],
  failure: ['删除未完成，示例内容未改变，可以再次删除。', 'ລຶບບໍ່ສຳເລັດ. ລອງລຶບອີກໄດ້.'],
};
const UPDATED: SaveTexts = {
  success: ['示例状态已更新', 'ອັບເດດສະຖານະແລ້ວ'],
  failure: ['更新失败，示例状态未改变，可以再次更新。', 'ອັບເດດບໍ່ສຳເລັດ. ລອງອີກໄດ້.'],
};

interface SampleDialogProps extends Pick<ConfirmDialogProps, 'returnFocusRef' | 'onExited'> {
  open: DialogName | null;
  saved: SampleValues;
  save: Save;
  /** `next` opens when the dialog has gone. */
  close: (next?: SheetName) => void;
  /**
   * Called on confirming the discard question, before the dialog closes; the page resets its draft
   * there.
   */
  onDiscard: () => void;
}

/** One dialog in five forms. */
export function SampleDialog({
  open,
  saved,
  save,
  close,
  onDiscard,
  ...dialog
}: SampleDialogProps) {
  const { text, pick } = useText();
  const hasInput = open === 'input';
  // Tied to the input form being open, not to the dialog as a whole, and started from the saved
  // nickname.
  const [nickname, setNickname] = useDraft(hasInput, saved.nickname);
  const [error, setError] = useDraft<string | undefined>(hasInput, undefined);
  const input = useRef<TextInput>(null);
  // While nothing is open the dialog fades out with what it last showed.
  const look = LOOKS[open ?? 'information'];

  // The other forms pass at once. Two blanks trim to an empty string, so the error is set, the
  // field gets the focus, and false keeps the dialog from confirming.
  const validate = () => {
    if (!hasInput || nickname.trim()) return true;
    setError(text('请输入昵称。', 'ກະລຸນາປ້ອນຊື່.'));
    input.current?.focus();
    return false;
  };
  // One name is open at a time, so at most one of these branches runs. Each save is awaited before
  // close, so a rejected one leaves the dialog open with its input. A nickname that trims to the
  // saved one skips the save and just closes.
  const confirm = async () => {
    const trimmed = nickname.trim();
    if (hasInput && trimmed !== saved.nickname) await save({ nickname: trimmed });
    if (open === 'destructive') await save({ hasContent: false }, DELETED);
    // Changes no value; the empty save is there for its course and its texts, including a failure
    // if one is armed.
    if (open === 'confirmation') await save({}, UPDATED);
    if (open === 'discard') onDiscard();
    close();
  };
  return (
    <ConfirmDialog
      {...dialog}
      open={open !== null}
      kind={look.kind}
      title={pick(look.title)}
      description={look.description && pick(look.description)}
      confirmLabel={look.confirm && pick(look.confirm)}
      cancelLabel={look.cancel && pick(look.cancel)}
      danger={look.danger}
      onValidate={validate}
      onConfirm={confirm}
      onCancel={() => close(open === 'discard' ? 'signature' : undefined)}
      testID="overlay-dialog"
    >
      {(busy) =>
        hasInput && (
          <AppTextField
            ref={input}
            label={text('昵称', 'ຊື່')}
            value={nickname}
            onChangeText={(value) => {
              setNickname(value);
              // The error goes as soon as there is something other than blanks. Typing only more
              // blanks leaves it standing.
              if (value.trim()) setError(undefined);
            }}
            maxLength={LONGEST_NAME}
            error={error}
            disabled={busy}
            testID="overlay-name-input"
          />
        )
      }
    </ConfirmDialog>
  );
}

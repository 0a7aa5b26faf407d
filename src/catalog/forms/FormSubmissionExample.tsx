/*
 * Runs a form from validation through a timed save to its result. A press on save goes through
 * `handleSubmit`, which calls `save` only with values that pass the schema. `save` waits, then
 * either throws, which surfaces as `submitError`, or resets the form to what was saved. The dirty
 * and submitting states are passed to the parent as they change, so that it can decide whether the
 * page may be left.
 */
import { useLayoutEffect, useMemo, useState } from 'react';
import { useController } from 'react-hook-form';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { dismissKeyboard } from '../../platform/keyboard';
import { AppButton, AppListItem, AppStack, FormField } from '../../ui';
import { InlineFeedback } from '../../ui/feedback';
import { useAppForm } from '../../ui/fields/useAppForm';
import { Note } from '../common/Note';
import { usePause } from '../common/usePause';
import { FormList } from '../pickers/FormList';
import {
  EMPTY_SUBMISSION,
  NAME_LIMIT,
  NOTE_LIMIT,
  type Submission,
  submissionSchema,
} from './submissionSchema';

const { spacing } = LAYOUT_TOKENS;
/**
 * In milliseconds. The page test steps to 599 and then to 600, so it has to change along with
 * this.
 */
const SAVE_MS = 600;

interface FormSubmissionExampleProps {
  /**
   * Called at mount as well as on each change, and again when a different function is passed. A
   * stable one, such as a state setter, avoids needless calls.
   */
  onDirtyChange?: ((dirty: boolean) => void) | undefined;
  onPendingChange?: ((pending: boolean) => void) | undefined;
}

/** A form that checks what is entered and saves it, or fails to when it is asked to. */
export function FormSubmissionExample({
  onDirtyChange,
  onPendingChange,
}: FormSubmissionExampleProps) {
  const { text } = useText();
  // The messages are part of the schema, so it has to be built again when `text` changes.
  // Otherwise it keeps its identity between renders.
  const schema = useMemo(() => submissionSchema(text), [text]);
  const { form, control, handleSubmit, isSubmitting, submitError, submitWith } = useAppForm({
    schema,
    defaultValues: EMPTY_SUBMISSION,
  });
  // Reading this while rendering is what subscribes the component to it: react-hook-form tracks
  // just those parts of `formState` that are read.
  const { isDirty } = form.formState;
  // The checkbox is a list item and not a `FormField`, so its value and its error are fetched here
  // by hand.
  const accepted = useController({ control, name: 'accepted' });
  // Stays true after the first successful save, even when a later one fails.
  const [succeeded, setSucceeded] = useState(false);
  // Cleared when a new save starts, but merely hidden while the form is dirty. Undoing an edit by
  // hand therefore brings the success message back.
  const [showSuccess, setShowSuccess] = useState(false);
  const [failNext, setFailNext] = useState(false);
  const pause = usePause();

  // A layout effect runs before the screen is painted, so the parent hears of a change before the
  // user sees it and can act on it.
  useLayoutEffect(() => onDirtyChange?.(isDirty), [isDirty, onDirtyChange]);
  useLayoutEffect(() => onPendingChange?.(isSubmitting), [isSubmitting, onPendingChange]);

  // Receives the output of the schema, so the name arrives trimmed. It ends in one of three ways:
  // it returns quietly, throws a message to be shown, or resets the form and shows success.
  const save = async (values: Submission) => {
    // The same content is already saved, so the message is shown again without a wait. The failure
    // switch is left as it is, for the next save that really runs.
    if (succeeded && !isDirty) {
      setShowSuccess(true);
      return;
    }
    setShowSuccess(false);
    // One turn of the switch is good for one save. It goes off as the save starts, so a second
    // press after a failure can succeed.
    setFailNext(false);
    // When `pause` yields false, the save ends here with neither a success nor an error, and the
    // form is left untouched.
    if (!(await pause(SAVE_MS))) return;
    // As the switch stood at the press.
    if (failNext) {
      // Thrown before the reset, so the fields keep exactly what was typed, blanks included, and
      // the form still counts as dirty.
      throw new Error(text('保存未完成，请再次保存。', 'ບັນທຶກບໍ່ສຳເລັດ ກະລຸນາບັນທຶກອີກຄັ້ງ'));
    }
    // Makes the saved values the new defaults, which turns `isDirty` off and puts the trimmed name
    // into its field. Without it the success message would stay hidden and leaving the page would
    // still ask about unsaved changes.
    form.reset(values);
    setSucceeded(true);
    setShowSuccess(true);
    dismissKeyboard();
  };

  return (
    <AppStack gap={spacing.section} testID="form-submit-example">
      <Note>
        {text(
          '填写并保存，体验字段校验与结果反馈。此处内容仅保存在当前示例中。',
          'ປ້ອນ ແລະ ບັນທຶກເພື່ອລອງກວດຂໍ້ມູນ. ຂໍ້ມູນຢູ່ໃນຕົວຢ່າງນີ້ເທົ່ານັ້ນ.',
        )}
      </Note>
      <AppStack gap={spacing.content}>
        <FormField
          control={control}
          name="name"
          label={text('名称', 'ຊື່')}
          disabled={isSubmitting}
          characterLimit={NAME_LIMIT}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => form.setFocus('email')}
          testID="form-example-name"
        />
        <FormField
          control={control}
          name="email"
          label={text('邮箱', 'ອີເມວ')}
          helper={text('用于接收此示例的通知', 'ສຳລັບຮັບການແຈ້ງເຕືອນໃນຕົວຢ່າງ')}
          disabled={isSubmitting}
          keyboardType="email-address"
          autoComplete="email"
          autoCapitalize="none"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => form.setFocus('note')}
          testID="form-example-email"
        />
        <FormField
          control={control}
          name="note"
          label={text('备注（选填）', 'ບັນທຶກ (ເລືອກໄດ້)')}
          disabled={isSubmitting}
          characterLimit={NOTE_LIMIT}
          multiline
          submitBehavior="newline"
          testID="form-example-note"
        />
        <FormList>
          <AppListItem
            kind="checkbox"
            title={text('我已确认填写的内容', 'ຂ້ອຍຢືນຢັນຂໍ້ມູນ')}
            selected={accepted.field.value}
            disabled={isSubmitting}
            error={accepted.fieldState.error?.message}
            onPress={() =>
              form.setValue('accepted', !form.getValues('accepted'), {
                shouldDirty: true,
                shouldTouch: true,
                shouldValidate: true,
              })
            }
            testID="form-example-accepted"
          />
        </FormList>
      </AppStack>
      <FormList>
        <AppListItem
          kind="switch"
          title={text('让下一次保存失败', 'ໃຫ້ການບັນທຶກຄັ້ງໜ້າລົ້ມເຫຼວ')}
          description={text('体验失败后保留输入，再次保存即可完成', 'ລອງຮັກສາຂໍ້ມູນ ແລະ ບັນທຶກອີກຄັ້ງ')}
          selected={failNext}
          disabled={isSubmitting}
          onPress={() => setFailNext((before) => !before)}
          testID="form-example-failure-switch"
        />
      </FormList>
      <AppStack gap={spacing.group}>
        <InlineFeedback message={submitError} testID="form-example-submit-error" />
        {showSuccess && !isDirty && (
          <InlineFeedback
            tone="success"
            message={text('已保存此示例的内容', 'ບັນທຶກຕົວຢ່າງແລ້ວ')}
            testID="form-example-success"
          />
        )}
        <AppButton
          fullWidth
          title={isSubmitting ? text('保存中…', 'ກຳລັງບັນທຶກ…') : text('保存', 'ບັນທຶກ')}
          loading={isSubmitting}
          onPress={() => void handleSubmit(submitWith(save))()}
          testID="form-example-save"
        />
      </AppStack>
    </AppStack>
  );
}

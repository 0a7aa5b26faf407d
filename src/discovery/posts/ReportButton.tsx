/*
 * Offers a way to report a piece of content: a trigger opens a dialog with a reason and an
 * optional description, and submitting sends both through one operation. That operation's state
 * decides what the dialog shows: the form, a busy button, an error above it, or the confirmation
 * in place of the form. Closing the dialog only hides it and does not cancel a report on its way.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { ReportSubjectType } from '../../social/api/postRecords';
import { socialApi } from '../../social/api/socialApi';
import { Button } from '../../social/kit/Button';
import { Choice } from '../../social/kit/choices';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Field } from '../../social/kit/Field';
import { reportReasons } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { characterCount } from '../../ui/fields/textField';

/**
 * Given to the field and checked again at the submit button: 500 characters can be sent, 501
 * disable it.
 */
const DESCRIPTION_LIMIT = 500;

interface Report {
  readonly reason: string;
  readonly description: string;
}

interface ReportButtonProps {
  /**
   * Together with id this names the subject, both in the operation's name and in the API call.
   */
  readonly type: ReportSubjectType;
  readonly id: string;
  /** Draws what starts the report, in place of the ghost button. */
  readonly renderTrigger?: ((start: () => void) => ReactNode) | undefined;
}

export function ReportButton({ type, id, renderTrigger }: ReportButtonProps) {
  const t = useSocialText();
  const [open, setOpen] = useState(false);
  // One reason is chosen from the start, so a report can be sent without touching the choice.
  const [reason, setReason] = useState('spam');
  const [description, setDescription] = useState('');
  // The key is supplied by the operation and handed on to the API unchanged.
  const report = useSocialOperation(`report:${type}:${id}`, (input: Report, key) =>
    socialApi.report(type, id, input.reason, input.description, key),
  );

  // Resetting clears an earlier success or error, so the form appears again instead of the old
  // confirmation. Reason and description are not part of the operation and keep their last values
  // while this component stays mounted.
  function start(): void {
    // A report that is still on its way keeps the form busy, and its outcome is still to be shown.
    if (!report.isPending) report.reset();
    setOpen(true);
  }

  return (
    <>
      {renderTrigger ? (
        renderTrigger(start)
      ) : (
        <Button
          variant="ghost"
          title={t('举报', 'ລາຍງານ')}
          onPress={start}
          style={styles.trigger}
        />
      )}
      <Dialog open={open} title={t('举报内容', 'ລາຍງານເນື້ອຫາ')} close={() => setOpen(false)}>
        <Text variant="bodySmall" colorVariant="secondary">
          {t(
            '举报不会自动拉黑。举报人身份不会向对方展示。',
            'ການລາຍງານບໍ່ໄດ້ບລັອກອັດຕະໂນມັດ. ຈະບໍ່ເປີດເຜີຍຕົວຕົນຜູ້ລາຍງານ.',
          )}
        </Text>
        {report.isSuccess ? (
          <Text role="alert">
            {t('举报已受理，可在“我的举报”查看进度。', 'ຮັບລາຍງານແລ້ວ. ເບິ່ງສະຖານະໃນ “ລາຍງານຂອງຂ້ອຍ”.')}
          </Text>
        ) : (
          <>
            <Choice
              label={t('原因', 'ເຫດຜົນ')}
              value={reason}
              options={reportReasons(t)}
              onChange={setReason}
            />
            <Field
              label={t('补充说明（可选）', 'ລາຍລະອຽດ (ບໍ່ບັງຄັບ)')}
              multiline
              limit={DESCRIPTION_LIMIT}
              value={description}
              onChangeText={setDescription}
            />
            <ErrorNotice operation error={report.error} />
            <Button
              title={t('提交举报', 'ສົ່ງລາຍງານ')}
              disabled={characterCount(description) > DESCRIPTION_LIMIT}
              loading={report.isPending}
              onPress={() => report.mutate({ reason, description })}
            />
          </>
        )}
      </Dialog>
    </>
  );
}

const styles = StyleSheet.create({ trigger: { alignSelf: 'center' } });

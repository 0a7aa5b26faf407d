/*
 * Shows the member-facing feedback pieces on one page: a text, an error that can be cleared, an
 * empty and a failed state, and a dialog. The retry button of the failed state clears the separate
 * error above it, while its own error stays as written. Two state values drive the page, one for
 * the error and one for the open dialog.
 */
import { useState } from 'react';
import { ForbiddenError, ServerError } from '../../src/core/errors/appError';
import { AppButton, AppPage, AppStack } from '../../src/ui';
import { MemberDialog } from '../../src/ui/member/MemberDialog';
import { MemberError, MemberState, MemberText } from '../../src/ui/member/MemberFeedback';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

/** Texts, states and a dialog that know the interface language by themselves. */
export function Member() {
  const { text, isLao } = useMemberLanguage();
  const [asking, setAsking] = useState(false);
  // Starts with an error so that the message is there on first render. Retry sets it to undefined,
  // and nothing on the page sets it again.
  const [error, setError] = useState<unknown>(new ServerError());
  // Shared by the dialog's own dismissal and both of its buttons, so confirming clears nothing
  // here.
  const close = () => setAsking(false);

  return (
    <AppPage title={text('翻译页面组件', 'ສ່ວນຂອງໜ້າແປພາສາ')} isLao={isLao}>
      <AppStack>
        <MemberText>{text('这一行跟随界面语言。', 'ແຖວນີ້ຕາມພາສາຂອງແອັບ.')}</MemberText>
        <MemberError error={error} />
        <MemberState compact kind="empty" />
        <MemberState
          compact
          kind="error"
          error={new ForbiddenError()}
          retryIntent="user-action"
          onRetry={() => setError(undefined)}
        />
        <AppButton
          title={text('清空翻译记录', 'ລຶບປະຫວັດການແປ')}
          isLao={isLao}
          onPress={() => setAsking(true)}
        />
      </AppStack>
      <MemberDialog
        visible={asking}
        title={text('清空翻译记录？', 'ລຶບປະຫວັດການແປ?')}
        onClose={close}
      >
        <MemberText>{text('已收藏的句子会保留。', 'ປະໂຫຍກທີ່ບັນທຶກໄວ້ຍັງຢູ່.')}</MemberText>
        <AppButton variant="danger" title={text('清空', 'ລຶບ')} isLao={isLao} onPress={close} />
        <AppButton
          variant="secondary"
          title={text('取消', 'ຍົກເລີກ')}
          isLao={isLao}
          onPress={close}
        />
      </MemberDialog>
    </AppPage>
  );
}

export default preview(Member);

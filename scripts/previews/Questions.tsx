/*
 * Tries out the questions that are asked through calls instead of through elements of the page:
 * confirmations and the choice of a payment method. Their answers come back through button
 * callbacks or a promise. The hosts that the preview frame renders beside the screen belong to
 * these calls, so the page needs that frame around it. The payment dialog at the end is different:
 * it is an ordinary element with its own local state.
 */
import { useState } from 'react';
import { ServerError } from '../../src/core/errors/appError';
import { AppButton, AppLayoutSection, AppPage, AppStack, AppText } from '../../src/ui';
import { useFeedbackAlert } from '../../src/ui/confirm/useFeedbackAlert';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { paymentChoice } from '../../src/ui/payment/paymentChoice';
import { WireDialog } from '../../src/ui/payment/WireDialog';
import { WireButton, WireControl, WireError } from '../../src/ui/payment/wire';
import { preview } from './preview';

/**
 * Stands for a request that takes one second. It resolves without a value, and the failing example
 * chains a rejection onto it.
 */
const soon = () => new Promise((done) => setTimeout(done, 1000));

/** What the app asks from outside the navigation: confirmations and the way to pay. */
export function Questions() {
  const { text, isLao } = useMemberLanguage();
  const { alert, success } = useFeedbackAlert();
  // Three cases are kept apart. Undefined means nothing has been answered yet and hides the line,
  // null means the sheet was left without a choice and shows the fallback text, and a string is
  // shown as it is.
  const [paid, setPaid] = useState<string | null>();
  // The const assertion keeps 'cancel' a literal type; as a plain string it would be too wide for
  // a fixed set of styles.
  const cancel = { text: text('取消', 'ຍົກເລີກ'), style: 'cancel' } as const;
  const button = { isLao, variant: 'secondary' } as const;

  return (
    <AppPage title={text('提问', 'ການຖາມ')} isLao={isLao}>
      <AppStack gap={24}>
        <AppLayoutSection title={text('确认', 'ການຢືນຢັນ')} isLao={isLao}>
          <AppButton
            {...button}
            title={text('清空聊天记录', 'ລຶບປະຫວັດການສົນທະນາ')}
            onPress={() =>
              alert(
                text('清空聊天记录？', 'ລຶບປະຫວັດການສົນທະນາ?'),
                text('清空后无法恢复。', 'ລຶບແລ້ວກູ້ຄືນບໍ່ໄດ້.'),
                [
                  cancel,
                  {
                    text: text('清空', 'ລຶບ'),
                    style: 'destructive',
                    // Returns a promise, so the caller can tell when the work has ended. The
                    // success message comes after the wait, and a rejection in between would skip
                    // it.
                    onPress: async () => {
                      await soon();
                      success(text('已清空', 'ລຶບແລ້ວ'));
                    },
                  },
                ],
              )
            }
          />
          <AppButton
            {...button}
            title={text('会失败的操作', 'ການດຳເນີນການທີ່ບໍ່ສຳເລັດ')}
            onPress={() =>
              alert(text('取消这次见面？', 'ຍົກເລີກການນັດພົບ?'), undefined, [
                cancel,
                { onPress: () => soon().then(() => Promise.reject(new ServerError())) },
              ])
            }
          />
          <AppButton
            {...button}
            title={text('只是告知', 'ແຈ້ງໃຫ້ຮູ້ເທົ່ານັ້ນ')}
            onPress={() => alert(text('诺伊已经离开小组', 'ນ້ອຍອອກຈາກກຸ່ມແລ້ວ'))}
          />
        </AppLayoutSection>
        <AppLayoutSection title={text('支付方式', 'ວິທີຈ່າຍເງິນ')} isLao={isLao}>
          <AppButton
            {...button}
            title={text('支付 30 元', 'ຈ່າຍ 30 ຢວນ')}
            // Answered only once the sheet has left, so nothing here may wait for it.
            onPress={() => {
              // The promise is dropped on purpose with void, so the press handler returns nothing.
              // The later answer goes straight into setPaid, null included.
              void paymentChoice.choose(['google_pay', 'alipay', 'card']).then(setPaid);
            }}
          />
          {paid !== undefined && <AppText>{paid ?? text('没有选择', 'ບໍ່ໄດ້ເລືອກ')}</AppText>}
          <Wire />
        </AppLayoutSection>
      </AppStack>
    </AppPage>
  );
}

/** The pieces of the payment sheets. */
function Wire() {
  const { text } = useMemberLanguage();
  const [open, setOpen] = useState(false);
  // Lives here and not inside the dialog, so a chosen amount is kept when the dialog closes and
  // opens again. It starts at 30, which matches the first of the two options and leaves one radio
  // checked.
  const [amount, setAmount] = useState(30);
  // Only hides the dialog. The dismissal, the loading button and the secondary button share it,
  // and none of them resets the amount.
  const close = () => setOpen(false);
  return (
    <>
      <WireButton title={text('充值金币', 'ເຕີມຫຼຽນ')} onPress={() => setOpen(true)} />
      <WireDialog visible={open} title={text('充值金币', 'ເຕີມຫຼຽນ')} onClose={close}>
        {[30, 98].map((each) => (
          <WireControl
            key={each}
            role="radio"
            accessibilityState={{ checked: each === amount }}
            onPress={() => setAmount(each)}
          >
            <AppText>{`¥ ${each}`}</AppText>
          </WireControl>
        ))}
        <WireError error={new ServerError()} />
        <WireButton loading title={text('正在确认', 'ກຳລັງຢືນຢັນ')} onPress={close} />
        <WireButton variant="secondary" title={text('以后再说', 'ໄວ້ເທື່ອໜ້າ')} onPress={close} />
      </WireDialog>
    </>
  );
}

export default preview(Questions);

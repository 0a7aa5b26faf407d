/*
 * Asks the user to confirm pausing, closing or reopening and sends the action once confirmed.
 * `home.confirming` names the action and opens the dialog, `QUESTIONS` supplies its wording, and
 * the button passes the same action to `home.send`.
 */
import { type TextPair, useText } from '../../core/i18n/useText';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { MySocialButton } from './MySocialButton';
import type { ConfirmedAction, SocialHome } from './useSocialHome';

/**
 * Being a Record over `ConfirmedAction`, it fails to compile if an action is added without its
 * question.
 */
const QUESTIONS: Readonly<Record<ConfirmedAction, { title: TextPair; text: TextPair }>> = {
  pause: {
    title: ['暂停发现', 'ຢຸດຄົ້ນພົບຊົ່ວຄາວ'],
    text: [
      '暂停后不再被发现推荐，已有匹配和聊天仍按原关系继续。',
      'ຈະບໍ່ຖືກແນະນຳໃນຄົ້ນພົບ. ການຈັບຄູ່ ແລະ ແຊັດເກົ່າຍັງດຳເນີນຕໍ່.',
    ],
  },
  close: {
    title: ['关闭社交', 'ປິດສັງຄົມ'],
    text: [
      '关闭社交身份，停止新的社交互动；学习账号、资料和聊天历史仍保留。',
      'ປິດສັງຄົມ ແລະ ຢຸດການໂຕ້ຕອບໃໝ່. ບັນຊີຮຽນ, ຂໍ້ມູນ ແລະ ປະຫວັດແຊັດຍັງຢູ່.',
    ],
  },
  reopen: {
    title: ['恢复社交', 'ຟື້ນຟູສັງຄົມ'],
    text: [
      '恢复为草稿，之后需要主动发布；资料和历史保留，不重建已结束的匹配。',
      'ຟື້ນຟູເປັນຮ່າງ. ຕ້ອງເຜີຍແຜ່ດ້ວຍຕົນເອງ; ຂໍ້ມູນ ແລະ ປະຫວັດຍັງຢູ່, ບໍ່ສ້າງການຈັບຄູ່ທີ່ຈົບແລ້ວໃໝ່.',
    ],
  },
};

export function ProfileStateDialog({ home }: { readonly home: SocialHome }) {
  const { text: t, pick } = useText();
  const { confirming, write } = home;
  // While it is closed the dialog shows what it showed last.
  const action = confirming ?? 'pause';
  const { title, text } = QUESTIONS[action];
  // A body of 'access' keeps the dialog shut even with an action waiting, so nothing can be
  // confirmed once the sign-in is gone. Without a profile version the button is disabled; during a
  // write `loading` takes over from that check.
  return (
    <Dialog
      open={confirming !== null && home.body !== 'access'}
      title={pick(title)}
      close={home.dismiss}
    >
      <Text center colorVariant="secondary">
        {pick(text)}
      </Text>
      <ErrorNotice operation error={write.error} retry={home.refresh} />
      <MySocialButton
        variant={action === 'close' ? 'danger' : 'primary'}
        title={t('确认', 'ຢືນຢັນ')}
        loading={write.isPending}
        disabled={!write.isPending && home.profile?.version === undefined}
        onPress={() => home.send(action)}
      />
    </Dialog>
  );
}

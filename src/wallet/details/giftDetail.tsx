import type { WalletGift } from '../api/records';
import {
  Chip,
  Hint,
  RecordId,
  Section,
  Summary,
  SupportLink,
  WalletField,
  WalletNotice,
} from '../kit';
import { MINUS, scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';
import {
  personName,
  recordTime,
  recordTitle,
  savedGiftName,
  statusTone,
} from '../texts/recordText';

export function renderGiftDetail(model: WalletModel, gift: WalletGift) {
  const { copy, otherCopy, isLao } = model;
  const received = gift.receiver_user_id === model.subject;
  const peerId = received ? gift.sender_user_id : gift.receiver_user_id;
  const peer = model.reads.recipients.data?.items.find(({ user_id }) => user_id === peerId);
  const worth = model.coins(gift.total_coin_cost);
  const tone = statusTone(gift.status);
  const copyGiftId = () => model.copyId(gift.id);
  return (
    <>
      <Summary symbol="redeem" badge={tone} title={recordTitle(gift, 'sent', isLao, copy)}>
        <Chip dot tint={tone} text={model.walletStatusText(gift.status)} />
        <Hint center>{copy.settleNotice}</Hint>
      </Summary>
      <Section title={copy.giftVoucherTitle} subtitle={otherCopy.giftVoucherTitle}>
        <WalletField label={copy.giftPeer} value={personName(peer, copy)} />
        <WalletField label={copy.giftNameLabel} value={savedGiftName(gift, isLao)} />
        <WalletField label={copy.giftQuantityLabel} value={scalar(gift.quantity)} />
        {received ? (
          <WalletField label={copy.giftValue} value={worth} />
        ) : (
          <WalletField strong label={copy.giftCost} value={MINUS + worth} />
        )}
        <WalletField
          strong
          tint="success"
          label={copy.giftIncome}
          value={`+${model.cash(gift.receiver_income_minor, gift)}`}
        />
        <WalletField label={copy.created} value={recordTime(gift.created_at)} />
        <RecordId label={copy.business} id={gift.id} copy={copy} onCopy={copyGiftId} />
      </Section>
      <WalletNotice compact>{copy.giftAuditHint}</WalletNotice>
      <SupportLink copy={copy} />
    </>
  );
}

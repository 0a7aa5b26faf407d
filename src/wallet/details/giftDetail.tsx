import type { WalletGift } from '../api/records';
import { Chip, Hint, Section, Summary } from '../kit/parts';
import { WalletField, WalletNotice } from '../kit/pieces';
import { RecordId, SupportLink } from '../kit/recordLinks';
import { MINUS, scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';
import { recordTime, recordTitle, savedGiftName, statusTone } from '../texts/recordText';

export function renderGiftDetail(model: WalletModel, gift: WalletGift) {
  const { copy, otherCopy, isLao } = model;
  const received = gift.receiver_user_id === model.subject;
  const peerId = received ? gift.sender_user_id : gift.receiver_user_id;
  const peer = model.reads.recipients.data?.items.find(({ user_id }) => user_id === peerId);
  const worth = model.coins(gift.total_coin_cost);
  return (
    <>
      <Summary symbol="redeem" title={recordTitle(gift, 'sent', isLao, copy)}>
        <Chip tint={statusTone(gift.status)} text={model.walletStatusText(gift.status)} />
        <Hint center>{copy.settleNotice}</Hint>
      </Summary>
      <Section title={copy.giftVoucherTitle} aside={<Hint>{otherCopy.giftVoucherTitle}</Hint>}>
        <WalletField label={copy.giftPeer} value={peer?.display_name ?? copy.unknownCounterparty} />
        <WalletField label={copy.giftNameLabel} value={savedGiftName(gift, isLao)} />
        <WalletField label={copy.giftQuantityLabel} value={scalar(gift.quantity)} />
        {received ? (
          <WalletField label={copy.giftValue} value={worth} />
        ) : (
          <WalletField strong label={copy.giftCost} value={MINUS + worth} />
        )}
        <WalletField
          strong
          label={copy.giftIncome}
          value={`+${model.cash(gift.receiver_income_minor, gift)}`}
        />
        <WalletField label={copy.created} value={recordTime(gift.created_at)} />
        <RecordId label={copy.business} id={gift.id} copy={copy} />
      </Section>
      <WalletNotice compact>{copy.giftAuditHint}</WalletNotice>
      <SupportLink copy={copy} />
    </>
  );
}

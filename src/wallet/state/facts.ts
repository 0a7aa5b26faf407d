import { type CoinPack, type GiftItem, isPaymentUnderWay, type WalletOrder } from '../api/records';
import { bigOf, packCoins } from '../money/amounts';
import type { OperationState } from '../operation/operationRunner';
import { supportsStripe } from '../payment/channels';
import type { WalletCopy } from '../texts/walletCopy';
import { errorCode } from '../texts/walletErrorMessage';
import type { WalletReads } from './useWalletReads';
import { recordOfCommand, type WalletState } from './walletState';

export const canChoosePack = (pack: CoinPack): boolean =>
  packCoins(pack) !== null && bigOf(pack.amount_minor) !== null;

export const canChooseGift = (gift: GiftItem): boolean =>
  bigOf(gift.coin_cost) !== null && bigOf(gift.receiver_income_minor) !== null;

const chosen = <Item extends { id: string }>(
  items: readonly Item[] | undefined,
  id: string,
): Item | undefined => items?.find((item) => item.id === id) ?? items?.[0];

export const rulesOf = ({ wallet, catalog }: WalletReads) =>
  wallet.data?.rules ?? catalog.data?.rules ?? undefined;

/** What follows from the state, the reads and the runner: above all, what may be done now. */
export function walletFacts(
  state: WalletState,
  reads: WalletReads,
  operation: OperationState,
  copy: WalletCopy,
  canSend: boolean,
) {
  const account = reads.wallet.data;
  const catalog = reads.catalog.data;
  const detail = reads.detail.data;
  const rules = rulesOf(reads);
  const simulated = account?.simulated ?? catalog?.simulated ?? false;
  const cardChannel = reads.capabilities.data?.enabled === true && supportsStripe();
  const restricted = (account?.restrictions?.length ?? 0) > 0;
  const ready = operation.ready && canSend;
  const busy = operation.pending || operation.unknown;
  const hasChannel = simulated || (cardChannel && state.view !== 'withdraw');
  const gift = chosen(catalog?.gifts.filter(canChooseGift), state.giftId);
  const cost = (bigOf(gift?.coin_cost) ?? 0n) * (bigOf(state.quantity) ?? 0n);
  const balance = bigOf(account?.coin_balance);

  return {
    account,
    rules,
    simulated,
    cardChannel,
    restricted,
    ready,
    busy,
    tradingClosed: !ready || busy || !rules || !hasChannel || restricted,
    gift,
    pack: chosen(catalog?.coin_packs.filter(canChoosePack), state.packId),
    recipient: reads.recipients.data?.items.find((each) => each.user_id === state.recipientId),
    order: state.record && detail?.kind === 'order' ? detail.record : undefined,
    // While the outcome is unknown, a lower balance may be this very gift's doing.
    giftIsShort:
      state.confirmation?.title === copy.giftConfirm &&
      !operation.unknown &&
      (errorCode(operation.error) === 'WALLET_INSUFFICIENT_FUNDS' ||
        (balance !== null && cost > balance)),
    isSimulated: (order: WalletOrder) => order.simulated ?? simulated,
    isRefundRequested: (order: WalletOrder) => state.refundsRequested.includes(order.id),
    /** It may be paid already, and is asked after instead of being offered for payment. */
    isConfirming: (order: WalletOrder) =>
      isPaymentUnderWay(order) ||
      recordOfCommand(operation.unresolvedIntent?.action)?.id === order.id,
  };
}

export type WalletFacts = ReturnType<typeof walletFacts>;

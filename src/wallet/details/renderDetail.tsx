import type { WalletRow } from '../api/records';
import { renderExchangeDetail } from '../earnings/renderExchange';
import { Hint, readStateView, WalletButton } from '../kit';
import { WalletRecord } from '../records/WalletRecord';
import type { WalletModel } from '../state/useWallet';
import type { WalletRecordRef, WalletRowRef } from '../state/walletState';
import { referenceOf } from '../texts/recordText';
import { renderGiftDetail } from './giftDetail';
import { renderOrderDetail, renderRefundRequest } from './orderDetail';
import { renderWithdrawalDetail } from './withdrawalDetail';

export function renderDetail(model: WalletModel) {
  const { row, record, view } = model.state;
  if (row)
    return row.source === 'exchanges'
      ? renderExchangeDetail(model, row.row)
      : renderLedgerDetail(model, row);
  if (!record) return null;
  const { data, error, isPending } = model.reads.detail;
  if (!data) return readStateView(model, isPending, error);
  if (data.kind === 'withdrawal') return renderWithdrawalDetail(model, data.record);
  if (data.kind === 'gift') return renderGiftDetail(model, data.record);
  return (view === 'refundRequest' ? renderRefundRequest : renderOrderDetail)(model, data.record);
}

/** The order, gift or withdrawal that caused a ledger entry. */
function causeOf(row: WalletRow): WalletRecordRef | null {
  const type = String(row.business_type ?? row.kind ?? row.event_type);
  const id = referenceOf(row);
  if (typeof id !== 'string') return null;
  if (/^gift_(send|income|sent|received|reversal)$/.test(type)) return { kind: 'gift', id };
  if (type.startsWith('withdrawal_')) return { kind: 'withdrawal', id };
  return type === 'order_fulfillment' ? { kind: 'order', id } : null;
}

function renderLedgerDetail(model: WalletModel, { row, source }: WalletRowRef) {
  const { copy, store, operation, changeView } = model;
  const cause = causeOf(row);
  return (
    <>
      <WalletRecord
        detail
        row={row}
        view={source}
        copy={copy}
        isLao={model.isLao}
        status={model.walletStatusText}
        formatMoney={model.formatWalletAmount}
      />
      <Hint center>{copy.readonly}</Hint>
      {cause && (
        <WalletButton
          variant="secondary"
          title={copy.details}
          disabled={operation.pending}
          onPress={() => store.openRecord(cause)}
        />
      )}
      <WalletButton
        variant="secondary"
        title={copy.home}
        disabled={operation.pending}
        onPress={() => changeView('home')}
      />
    </>
  );
}

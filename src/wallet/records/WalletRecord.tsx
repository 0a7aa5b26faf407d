import type { WalletRow } from '../api/records';
import { Heading } from '../kit/parts';
import { WalletCard, WalletField, WalletNotice } from '../kit/pieces';
import { type RecordView, recordTitle, statusTone, type Wording } from '../texts/recordText';
import { recordFields } from './recordFields';

export function WalletRecord({
  row,
  view,
  wording,
  detail = false,
}: {
  row: WalletRow;
  view: RecordView;
  wording: Wording;
  detail?: boolean;
}) {
  const isTitled =
    view === 'sent' ||
    view === 'received' ||
    (!detail && (view === 'earnings' || view === 'coinLedger'));
  return (
    <WalletCard>
      {isTitled && <Heading>{recordTitle(row, view, wording.isLao, wording.copy)}</Heading>}
      {recordFields(row, view, detail, wording).map((field) => (
        <WalletField key={field.label} {...field} />
      ))}
      {!detail && row.status ? (
        <WalletNotice compact tone={statusTone(row.status)}>
          {wording.walletStatusText(row.status)}
        </WalletNotice>
      ) : null}
    </WalletCard>
  );
}

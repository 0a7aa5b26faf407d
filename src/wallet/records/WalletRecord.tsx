import { Heading, WalletCard, WalletField, WalletNotice } from '../kit';
import { recordTitle, statusTone } from '../texts/recordText';
import { type ListedRecord, recordFields } from './recordFields';

export function WalletRecord(record: ListedRecord) {
  const { row, view, copy, isLao, status, detail } = record;
  const isTitled =
    view === 'sent' ||
    view === 'received' ||
    (!detail && (view === 'earnings' || view === 'coinLedger'));
  return (
    <WalletCard>
      {isTitled && <Heading>{recordTitle(row, view, isLao, copy)}</Heading>}
      {recordFields(record).map((field) => (
        <WalletField key={field.label} {...field} />
      ))}
      {!detail && row.status ? (
        <WalletNotice compact tone={statusTone(row.status)}>
          {status(row.status)}
        </WalletNotice>
      ) : null}
    </WalletCard>
  );
}

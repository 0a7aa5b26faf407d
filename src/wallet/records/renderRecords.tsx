import { View } from 'react-native';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { WalletRow } from '../api/records';
import { ListRow, RowCard } from '../kit/ListRow';
import { Chip, Disc, Figure, Heading, Hint, layout, Segments, SymbolHint } from '../kit/parts';
import { WalletCard, WalletLink, WalletNotice } from '../kit/pieces';
import { Pager, readStateView } from '../kit/readStates';
import { withYuan } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import { type RecordView, recordTitle } from '../texts/recordText';
import { fill } from '../texts/walletCopy';
import { awaitsCoins, type ListedView, monthTotal, rowLook } from './recordRows';
import { WalletRecord } from './WalletRecord';

type Rows = readonly WalletRow[];

const ROW_NAMES: Record<ListedView, string> = {
  orders: 'order',
  sent: 'gift',
  received: 'gift',
  exchanges: 'exchange',
  withdrawals: 'withdrawal',
  coinLedger: 'coin-ledger',
  earnings: 'earnings-ledger',
};

export function renderRecords(model: WalletModel, view: RecordView) {
  const { copy, state, store, operation, recordsOverrun } = model;
  const { data, error, isPending } = model.reads.records;
  const rows = data?.items ?? [];
  const total = data?.total ?? 0;
  const isStale = data && error && !isNetworkReadError(error) && view !== 'orders';
  return (
    <>
      {view === 'orders' && orderHead(model, rows, total)}
      {(view === 'sent' || view === 'received') && renderBookNavigation(model, view)}
      {view === 'exchanges' && exchangeHead(model)}
      {view === 'withdrawals' && withdrawalHead(model, rows, total)}
      {readStateView(model, isPending || recordsOverrun, data ? null : error, rows.length === 0)}
      {isStale && <WalletNotice tone="warning">{copy.staleData}</WalletNotice>}
      {view === 'notifications' ? notificationCards(model, rows) : listRows(model, view, rows)}
      <Pager
        page={state.recordsPage}
        total={total}
        labels={copy}
        disabled={operation.pending}
        onPage={(recordsPage) => store.update({ recordsPage })}
      />
      {rows.length > 0 && closingLines(model, view, rows.length >= total)}
    </>
  );
}

function listRows(model: WalletModel, view: ListedView, rows: Rows) {
  const people = model.reads.recipients.data?.items ?? [];
  return (
    <RowCard>
      {rows.map((row, index) => {
        const { symbol, tint, letter, ...look } = rowLook(row, view, model, people);
        const id = row.id ?? index;
        return (
          <ListRow
            key={id}
            {...look}
            testID={`wallet-${ROW_NAMES[view]}-row-${id}`}
            label={model.copy.details}
            leading={<Disc symbol={symbol} tint={tint} letter={letter} />}
            onPress={() => model.selectRecord(row, view)}
          />
        );
      })}
    </RowCard>
  );
}

function notificationCards({ copy, isLao, wording, selectRecord }: WalletModel, rows: Rows) {
  return rows.map((row, index) => (
    <View key={row.id ?? index} style={{ gap: 6 }}>
      <WalletRecord row={row} view="notifications" wording={wording} />
      <WalletLink
        title={copy.details}
        subtitle={recordTitle(row, 'notifications', isLao, copy)}
        onPress={() => selectRecord(row, 'notifications')}
      />
    </View>
  ));
}

function orderHead({ copy, otherCopy, selectRecord }: WalletModel, rows: Rows, total: number) {
  const waiting = rows.filter(awaitsCoins);
  const [first] = waiting;
  const count = `${waiting.length} ${copy.rechargePendingCount}`;
  return (
    <>
      {first && (
        <RowCard>
          <ListRow
            chevron
            testID="wallet-pending-orders"
            label={count}
            title={count}
            lines={[copy.openPendingOrder]}
            leading={<Disc symbol="schedule" tint="warning" />}
            onPress={() => selectRecord(first, 'orders')}
          />
        </RowCard>
      )}
      <View style={layout.spread}>
        <View style={layout.shrink}>
          <Heading>{copy.orderHistory}</Heading>
          <Hint>{otherCopy.orderHistory}</Hint>
        </View>
        <Chip tint="action" text={fill(copy.recordCount, { count: total })} />
      </View>
    </>
  );
}

function renderBookNavigation({ copy, changeView }: WalletModel, view: 'sent' | 'received') {
  return (
    <>
      <Segments
        selected="sent"
        onSelect={changeView}
        tabs={[
          ['sent', copy.giftRecords],
          ['coinLedger', copy.coinLedger],
          ['earnings', copy.earnings],
        ]}
      />
      <Segments
        selected={view}
        onSelect={changeView}
        tabs={[
          ['sent', copy.sent],
          ['received', copy.received],
        ]}
      />
    </>
  );
}

function exchangeHead({ copy, rules }: WalletModel) {
  return (
    <WalletCard style={layout.row}>
      <Disc symbol="currency_exchange" />
      <View style={[layout.free, layout.spread]}>
        <View style={layout.shrink}>
          <Heading>{copy.exchangeBannerTitle}</Heading>
          <Hint>{copy.exchangeBannerHint}</Hint>
        </View>
        <Chip
          tint="action"
          text={fill(copy.exchangePair, { currency: rules?.currency ?? 'CNY' })}
        />
      </View>
    </WalletCard>
  );
}

function withdrawalHead(
  { copy, rules, formatWalletAmount }: WalletModel,
  rows: Rows,
  total: number,
) {
  const [first] = rows;
  if (!first) return null;
  const { month, sum } = monthTotal(rows);
  return (
    <WalletCard style={{ gap: 4 }}>
      <View style={layout.spread}>
        <Heading>{month ? fill(copy.monthLabel, month) : copy.empty}</Heading>
        <Hint>{total > rows.length ? copy.withdrawPageMonthTotal : copy.withdrawMonthTotal}</Hint>
      </View>
      <Figure
        text={withYuan(
          formatWalletAmount(
            sum,
            first.currency ?? rules?.currency ?? 'CNY',
            first.minor_unit_scale ?? rules?.minor_unit_scale ?? 2,
          ),
        )}
      />
    </WalletCard>
  );
}

function closingLines({ copy }: WalletModel, view: RecordView, isAll: boolean) {
  if (view === 'withdrawals') {
    return (
      <View>
        <SymbolHint symbol="check_circle">{copy.withdrawRecordsSecurity}</SymbolHint>
        <Hint center>{copy.withdrawRecordsPeriod}</Hint>
      </View>
    );
  }
  if (!isAll) return null;
  if (view === 'exchanges') return <Hint center>{`· ${copy.exchangeLoaded} ·`}</Hint>;
  return view === 'coinLedger' || view === 'earnings' ? (
    <Hint center>{copy.loadedLedger}</Hint>
  ) : null;
}

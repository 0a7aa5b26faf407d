import type { ReactNode } from 'react';
import { View } from 'react-native';
import { fmt } from '../../core/i18n/languageProfile';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { WalletRow } from '../api/records';
import {
  Chip,
  Disc,
  Figure,
  Heading,
  Hint,
  ListRow,
  layout,
  Pager,
  RowCard,
  readStateView,
  Segments,
  SymbolHint,
  WalletCard,
  WalletLink,
  WalletNotice,
} from '../kit';
import { withYuan } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import { type RecordView, recordTitle } from '../texts/recordText';
import { PendingOrders } from './PendingOrders';
import {
  awaitsCoins,
  exchangeRow,
  giftRow,
  ledgerRow,
  monthTotal,
  orderRow,
  type RowLook,
  withdrawalRow,
} from './recordRows';
import { WalletRecord } from './WalletRecord';

export function renderRecords(model: WalletModel, view: RecordView) {
  switch (view) {
    case 'orders':
      return renderOrderHistory(model);
    case 'sent':
    case 'received':
      return (
        <>
          {renderBookNavigation(model)}
          {renderGiftHistory(model, view)}
        </>
      );
    case 'exchanges':
      return renderExchangeHistory(model);
    case 'withdrawals':
      return renderWithdrawalHistory(model);
    case 'coinLedger':
      return renderCoinLedger(model);
    case 'earnings':
      return renderEarningsLedger(model);
    default:
      return renderNotifications(model);
  }
}

/** The page of records that is shown. */
function shownPage({ reads }: WalletModel) {
  const { items = [], total = 0 } = reads.records.data ?? {};
  return {
    rows: items as readonly WalletRow[],
    total,
    isAll: items.length > 0 && items.length >= total,
  };
}

/** Rows between the state of their read and their pager. */
function renderPage(model: WalletModel, rows: ReactNode, tellsStale = true) {
  const { copy, state, store, operation, recordsOverrun } = model;
  const { data, error, isPending } = model.reads.records;
  const isStale = tellsStale && data && error && !isNetworkReadError(error);
  return (
    <>
      {readStateView(
        model,
        isPending || recordsOverrun,
        data ? null : error,
        data?.items.length === 0,
      )}
      {isStale && <WalletNotice tone="warning">{copy.staleData}</WalletNotice>}
      {rows}
      <Pager
        page={state.recordsPage}
        total={data?.total ?? 0}
        labels={copy}
        disabled={operation.pending}
        onPage={(recordsPage) => store.update({ recordsPage })}
      />
    </>
  );
}

function renderRows(
  model: WalletModel,
  name: string,
  view: RecordView,
  lookOf: (row: WalletRow) => RowLook,
) {
  return (
    <RowCard>
      {shownPage(model).rows.map((row, index) => {
        const { symbol, tint, letter, ...look } = lookOf(row);
        const id = row.id ?? index;
        return (
          <ListRow
            key={id}
            {...look}
            testID={`wallet-${name}-row-${id}`}
            label={model.copy.details}
            leading={<Disc symbol={symbol} tint={tint} letter={letter} />}
            onPress={() => model.selectRecord(row, view)}
          />
        );
      })}
    </RowCard>
  );
}

function renderOrderHistory(model: WalletModel) {
  const { copy, otherCopy } = model;
  const { rows, total } = shownPage(model);
  return (
    <>
      <PendingOrders model={model} orders={rows.filter(awaitsCoins)} />
      <View style={layout.spread}>
        <View style={layout.shrink}>
          <Heading>{copy.orderHistory}</Heading>
          <Hint>{otherCopy.orderHistory}</Hint>
        </View>
        <Chip tint="action" text={fmt(copy.recordCount, { count: total })} />
      </View>
      {renderPage(
        model,
        renderRows(model, 'order', 'orders', (order) => orderRow(order, model)),
        false,
      )}
    </>
  );
}

function renderBookNavigation({ copy, isLao, changeView }: WalletModel) {
  return (
    <Segments
      selected="sent"
      onSelect={changeView}
      tabWidth={isLao ? 110 : 102}
      tabs={[
        ['sent', copy.giftRecords],
        ['coinLedger', copy.coinLedger],
        ['earnings', copy.earnings],
      ]}
    />
  );
}

function renderGiftHistory(model: WalletModel, view: 'sent' | 'received') {
  const { copy, changeView, reads } = model;
  const people = reads.recipients.data?.items ?? [];
  return (
    <>
      <Segments
        selected={view}
        onSelect={changeView}
        tabs={[
          ['sent', copy.sent],
          ['received', copy.received],
        ]}
      />
      {renderPage(
        model,
        renderRows(model, 'gift', view, (gift) => giftRow(gift, view, model, people)),
      )}
    </>
  );
}

function renderExchangeHistory(model: WalletModel) {
  const { copy, rules } = model;
  return (
    <>
      <WalletCard style={layout.row}>
        <Disc symbol="currency_exchange" />
        <View style={[layout.free, layout.spread]}>
          <View style={layout.shrink}>
            <Heading>{copy.exchangeBannerTitle}</Heading>
            <Hint>{copy.exchangeBannerHint}</Hint>
          </View>
          <Chip
            tint="action"
            text={fmt(copy.exchangePair, { currency: rules?.currency ?? 'CNY' })}
          />
        </View>
      </WalletCard>
      {renderPage(
        model,
        renderRows(model, 'exchange', 'exchanges', (exchange) => exchangeRow(exchange, model)),
      )}
      {shownPage(model).isAll && <Hint center>{`· ${copy.exchangeLoaded} ·`}</Hint>}
    </>
  );
}

function renderWithdrawalHistory(model: WalletModel) {
  const { copy } = model;
  return (
    <>
      {renderMonth(model)}
      {renderPage(
        model,
        renderRows(model, 'withdrawal', 'withdrawals', (row) => withdrawalRow(row, model)),
      )}
      {shownPage(model).rows.length > 0 && (
        <View>
          <SymbolHint symbol="check_circle">{copy.withdrawRecordsSecurity}</SymbolHint>
          <Hint center>{copy.withdrawRecordsPeriod}</Hint>
        </View>
      )}
    </>
  );
}

function renderMonth(model: WalletModel) {
  const { copy, rules, formatWalletAmount } = model;
  const { rows, total } = shownPage(model);
  const [first] = rows;
  if (!first) return null;
  const { month, sum } = monthTotal(rows);
  return (
    <WalletCard style={{ gap: 4 }}>
      <View style={layout.spread}>
        <Heading>{month ? fmt(copy.monthLabel, month) : copy.empty}</Heading>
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

function renderCoinLedger(model: WalletModel) {
  return renderLedger(model, 'coin-ledger', 'coinLedger');
}

function renderEarningsLedger(model: WalletModel) {
  return renderLedger(model, 'earnings-ledger', 'earnings');
}

function renderLedger(model: WalletModel, name: string, view: 'coinLedger' | 'earnings') {
  return (
    <>
      {renderPage(
        model,
        renderRows(model, name, view, (entry) => ledgerRow(entry, view, model)),
      )}
      {shownPage(model).isAll && <Hint center>{model.copy.loadedLedger}</Hint>}
    </>
  );
}

function renderNotifications(model: WalletModel) {
  const { copy, isLao, selectRecord } = model;
  const cards = shownPage(model).rows.map((row, index) => (
    <View key={row.id ?? index} style={{ gap: 6 }}>
      <WalletRecord
        row={row}
        view="notifications"
        copy={copy}
        isLao={isLao}
        status={model.walletStatusText}
        formatMoney={model.formatWalletAmount}
      />
      <WalletLink
        title={copy.details}
        subtitle={recordTitle(row, 'notifications', isLao, copy)}
        onPress={() => selectRecord(row, 'notifications')}
      />
    </View>
  ));
  return renderPage(model, cards);
}

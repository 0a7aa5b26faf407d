import { memo, useMemo } from 'react';
import { useToday } from '../../core/i18n/useToday';
import { useGrowingCount } from '../../ui/lists/useGrowingCount';
import { Hint, ListRow, RowCard, readStateView, Segments, Summary, Tile } from '../kit';
import type { WalletModel } from '../state/useWallet';
import type { TimelineSources } from '../state/useWalletReads';
import type { WalletStore } from '../state/walletState';
import { buildWalletTimeline, type WalletTimelineEntry } from './buildWalletTimeline';

/**
 * Both gift kinds share a symbol; Entry tells them apart by tint.
 */
const SYMBOLS = {
  order: 'credit_card',
  gift: 'redeem',
  'gift-income': 'redeem',
  exchange: 'sync_alt',
  withdrawal: 'account_balance_wallet',
  ledger: 'toll',
  refund: 'assignment_return',
} as const;

/** Up to 140 rows in one go would hold a slow phone for a second; a screenful at a time does not. */
const ROWS_A_STEP = 7;

export function renderTimeline(model: WalletModel) {
  const { data, error, isPending } = model.reads.timeline;
  // An error wins even when data is present, so rows from an earlier read are not shown beside a
  // failure.
  return !data || error ? (
    readStateView(model, isPending, error)
  ) : (
    <WalletTimeline sources={data} model={model} />
  );
}

function WalletTimeline({ sources, model }: { sources: TimelineSources; model: WalletModel }) {
  const { copy, wording, store } = model;
  const filter = model.state.timelineFilter;
  const today = useToday();
  // The filter is left out of the dependencies: switching tabs only refilters, and entry objects
  // keep their identity between renders, which the memo on Entry relies on.
  const entries = useMemo(
    () => buildWalletTimeline(sources, wording, today),
    [sources, wording, today],
  );
  // Entries marked 'both' pass every filter: 'coins' keeps 'coins' and 'both' but drops
  // 'earnings'.
  const shown = entries.filter(
    ({ category }) => filter === 'all' || category === filter || category === 'both',
  );
  // Keying Rows by filter remounts it on a tab change, so the drawn count starts afresh instead of
  // carrying over from the previous tab.
  return (
    <>
      <Segments
        selected={filter}
        onSelect={(timelineFilter) => store.update({ timelineFilter })}
        tabs={[
          ['all', copy.timelineAll],
          ['coins', copy.timelineCoins],
          ['earnings', copy.timelineEarnings],
        ]}
      />
      <Rows key={filter} entries={shown} store={store} />
      {shown.length === 0 && (
        <Summary symbol="receipt_long" tint="muted" title={copy.timelineEmptyTitle}>
          <Hint center>{copy.timelineEmptyHint}</Hint>
        </Summary>
      )}
    </>
  );
}

function Rows({ entries, store }: { entries: WalletTimelineEntry[]; store: WalletStore }) {
  const drawn = useGrowingCount(entries.length, ROWS_A_STEP, false);
  return (
    <RowCard>
      {entries.slice(0, drawn).map((entry) => (
        <Entry key={entry.key} entry={entry} store={store} />
      ))}
    </RowCard>
  );
}

/**
 * Memoised so that rows already drawn can skip rendering when Rows raises its count.
 */
const Entry = memo(function Entry({
  entry,
  store,
}: {
  entry: WalletTimelineEntry;
  store: WalletStore;
}) {
  // Empty parts drop out of the label, so a row without an amount reads "title, status".
  const { title, amount, status, target, icon } = entry;
  return (
    <ListRow
      testID={`wallet-timeline-${entry.key}`}
      label={[title, amount, status].filter(Boolean).join(', ')}
      leading={<Tile symbol={SYMBOLS[icon]} tint={icon === 'gift-income' ? 'warning' : 'action'} />}
      title={title}
      lines={[entry.date]}
      amount={amount}
      amountTint={entry.positive ? 'action' : undefined}
      note={entry.secondaryAmount}
      chip={status ? { text: status, tint: entry.tone ?? 'success' } : undefined}
      onPress={() => (target ? store.openRecord(target) : store.openRow(entry.row, entry.source))}
    />
  );
});

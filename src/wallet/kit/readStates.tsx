/*
 * Covers what a list of records shows around its content: a state in place of a read that has
 * nothing to draw, and a pager below one that comes in pages. Both are driven by props alone, so
 * the caller owns the read, the page number and the texts.
 */
import { View } from 'react-native';
import { toReadMessage } from '../../core/errors/messages';
import { isNetworkReadError } from '../../core/network/readErrors';
import { AppText } from '../../design/typography/AppText';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { StateView } from '../../ui/states/StateView';
import { PAGE_SIZE } from '../api/records';
import type { Wording } from '../texts/recordText';
import { layout } from './parts';
import { WalletButton } from './pieces';

/** What stands in the place of a read's content. There is no button: pulling the page reads again. */
export function readStateView(
  { copy, isLao }: Wording,
  loading: boolean,
  error: unknown,
  empty = false,
) {
  // Checked before loading, so a network failure stays in view while the read is tried again.
  if (isNetworkReadError(error)) return <ReadFeedback error={error} />;
  // Comes before the general error, so a new attempt shows progress and not the failure of the
  // last one.
  if (loading) return <StateView kind="loading" symbol="progress_activity" title={copy.loading} />;
  if (error)
    return (
      <StateView
        kind="error"
        symbol="error_outline"
        title={copy.failed}
        description={toReadMessage(error, isLao ? 'lo' : 'zh')}
      />
    );
  // Null tells the caller to draw the content itself. The caller has to say that a read came back
  // empty, as the default takes it for filled.
  return empty ? <StateView kind="empty" symbol="inbox" title={copy.empty} /> : null;
}

interface PagerProps {
  page: number;
  /**
   * Counts records, not pages.
   */
  total: number;
  onPage: (page: number) => void;
  labels: { previous: string; next: string };
  disabled?: boolean;
  /** Shown for a single page too, and without the number of pages. */
  always?: boolean;
}

/**
 * Pages count from 1, and onPage only reports the page asked for; nothing moves until the caller
 * passes a new one. Were PAGE_SIZE 20 and total 41, page 2 would read "2 / 3" with next open, as
 * 40 is below 41, and page 3 would close it, as 60 is not.
 */
export function Pager({
  page,
  total,
  onPage,
  labels,
  disabled = false,
  always = false,
}: PagerProps) {
  if (total <= PAGE_SIZE && !always) return null;
  return (
    <View style={layout.row}>
      <View style={layout.free}>
        <WalletButton
          variant="ghost"
          title={labels.previous}
          disabled={disabled || page <= 1}
          onPress={() => onPage(page - 1)}
        />
      </View>
      <AppText isNum>{always ? String(page) : `${page} / ${Math.ceil(total / PAGE_SIZE)}`}</AppText>
      <View style={layout.free}>
        <WalletButton
          variant="ghost"
          title={labels.next}
          disabled={disabled || page * PAGE_SIZE >= total}
          onPress={() => onPage(page + 1)}
        />
      </View>
    </View>
  );
}

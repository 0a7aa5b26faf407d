import { toReadMessage } from '../../core/errors/messages';
import { isNetworkReadError } from '../../core/network/readErrors';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { StateView } from '../../ui/states/StateView';
import type { Wording } from '../texts/recordText';
import { Hint } from './typography';

/** Says inside a card that its content is being read, or waits for the network. */
export const LoadingHint = ({ children }: { children: string }) => (
  <ReadFeedback pending mode="skeleton" skeleton={<Hint center>{children}</Hint>} />
);

/** What stands in the place of a read's content. There is no button: pulling the page reads again. */
export function readStateView(
  { copy, isLao }: Wording,
  loading: boolean,
  error: unknown,
  empty = false,
) {
  if (isNetworkReadError(error)) return <ReadFeedback error={error} />;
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
  return empty ? <StateView kind="empty" symbol="inbox" title={copy.empty} /> : null;
}

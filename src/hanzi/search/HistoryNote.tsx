import { useText } from '../../core/i18n/useText';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount } from '../../startup/auth/useAccountScope';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import type { DictionaryHistory } from '../data/useDictionaryHistory';
import { HanziText } from '../views/HanziText';
import { searchCopy } from './searchCopy';

interface HistoryNoteProps {
  readonly history: DictionaryHistory;
  readonly size?: number;
  readonly color?: string;
}

/** Says why there are no searches to show. */
export function HistoryNote({ history, ...look }: HistoryNoteProps) {
  const { pick } = useText();
  const isGuest = useAccount() === null;
  const { authenticated, loading, error, load } = history;
  if (authenticated && error === 'load') {
    const retry = { label: pick(searchCopy.retryHistory), onPress: () => load() };
    return <InlineFeedback message={pick(searchCopy.historyFailed)} action={retry} />;
  }
  const none = loading || !authenticated ? searchCopy.readingHistory : searchCopy.noHistory;
  return (
    <>
      <HanziText {...look}>{pick(isGuest ? searchCopy.guest : none)}</HanziText>
      <RestoreNotice />
    </>
  );
}

import { useText } from '../../core/i18n/useText';
import { AppButton } from '../../ui';
import type { DictionaryHistory } from '../data/useDictionaryHistory';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { FailureLine, HanziText } from '../views/HanziText';
import { Tile, TileRow } from '../views/Tile';
import { HistoryNote } from './HistoryNote';
import { SEARCH_HELP, searchCopy } from './searchCopy';

export type SearchPanelKind = 'history' | 'help' | 'clear';

/** After a lost answer the list is read; until that succeeds, nobody knows what became of it. */
const CLEAR_FAILURES = { clear: searchCopy.clearFailed, load: searchCopy.historyFailed };

interface SearchPanelProps {
  readonly kind: SearchPanelKind;
  readonly history: DictionaryHistory;
  readonly onChoose: (query: string) => void;
  readonly onClose: () => void;
}

export function SearchPanel({ kind, history, onChoose, onClose }: SearchPanelProps) {
  const { pick, isLao } = useText();
  return (
    <DictionaryPanel
      visible
      title={pick(searchCopy[kind])}
      lao={isLao}
      onClose={() => {
        if (!history.clearing) onClose();
      }}
    >
      {kind === 'help' &&
        SEARCH_HELP.map(pick).map((paragraph) => (
          <HanziText key={paragraph}>{paragraph}</HanziText>
        ))}
      {kind === 'history' && <WholeHistory history={history} onChoose={onChoose} />}
      {kind === 'clear' && (
        <>
          <HanziText>{pick(searchCopy.clearQuestion)}</HanziText>
          <AppButton
            title={pick(searchCopy.clearConfirm)}
            variant="danger"
            loading={history.clearing}
            testID="hanzi-history-clear-confirm"
            onPress={() => void history.clear().then((emptied) => emptied && onClose())}
          />
          {history.error && <FailureLine>{pick(CLEAR_FAILURES[history.error])}</FailureLine>}
        </>
      )}
    </DictionaryPanel>
  );
}

function WholeHistory({ history, onChoose }: Pick<SearchPanelProps, 'history' | 'onChoose'>) {
  const { pick } = useText();
  if (history.items.length === 0) return <HistoryNote history={history} />;
  return (
    <>
      <TileRow>
        {history.items.map(({ queryText }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: entries have no id, and may repeat.
          <Tile key={index} title={queryText} lines={2} onPress={() => onChoose(queryText)} />
        ))}
      </TileRow>
      {history.error === 'load' && <FailureLine>{pick(searchCopy.historyFailed)}</FailureLine>}
      {history.nextCursor !== null && (
        <AppButton
          title={pick(searchCopy.moreHistory)}
          variant="secondary"
          loading={history.loading}
          testID="hanzi-history-more"
          onPress={() => void history.load(true)}
        />
      )}
    </>
  );
}

import { ListRow, RowCard } from '../kit/ListRow';
import { Disc, Hint, Summary } from '../kit/parts';
import { WalletButton } from '../kit/pieces';
import { Pager, readStateView } from '../kit/readStates';
import type { WalletModel } from '../state/useWallet';
import { isBeyondLastPage } from '../state/useWalletReads';
import { initialOf } from '../texts/recordText';

export function renderContacts(model: WalletModel) {
  const { copy, state, store, operation, changeView } = model;
  const { data, error } = model.reads.recipients;
  if (!data || error || isBeyondLastPage(state.recipientsPage, data))
    return readStateView(model, !error, error);
  if (data.items.length === 0) {
    return (
      <>
        <Summary symbol="group" title={copy.emptyContacts}>
          <Hint center>{copy.emptyContactsHint}</Hint>
        </Summary>
        <WalletButton
          variant="secondary"
          title={copy.backWallet}
          disabled={operation.pending}
          onPress={() => changeView('home')}
        />
      </>
    );
  }
  return (
    <>
      <Hint>{copy.contactHint}</Hint>
      <RowCard>
        {data.items.map(({ user_id, display_name }) => (
          <ListRow
            key={user_id}
            chevron
            label={display_name ?? ''}
            title={display_name}
            lines={[copy.matched]}
            leading={<Disc symbol="person" letter={initialOf(display_name)} size={48} />}
            disabled={model.busy}
            onPress={() => {
              store.update({ recipientId: user_id });
              changeView('send');
            }}
          />
        ))}
      </RowCard>
      <Hint center>{copy.contactFoot}</Hint>
      <Pager
        page={state.recipientsPage}
        total={data.total}
        labels={copy}
        disabled={operation.pending}
        onPage={(recipientsPage) => store.update({ recipientsPage, recipientId: '' })}
      />
    </>
  );
}

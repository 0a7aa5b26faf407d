/*
 * Lists the people who can receive a gift, one page at a time. Choosing a person stores the id and
 * moves on to the gift selection, which works from that stored choice. Failed or unfinished reads
 * are handed to the shared state view before any list is drawn.
 */
import {
  Disc,
  Hint,
  ListRow,
  Pager,
  RowCard,
  readStateView,
  Summary,
  WalletButton,
  WalletDivider,
} from '../kit';
import type { WalletModel } from '../state/useWallet';
import { isBeyondLastPage } from '../state/useWalletReads';
import { initialOf, personName } from '../texts/recordText';

export function renderContacts(model: WalletModel) {
  const { copy, state, store, operation, changeView } = model;
  const { data, error } = model.reads.recipients;
  // An error hides the list even if older data is still held. A page past the last one is passed
  // on as pending, so it does not look like an empty contact list.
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
  // Turning a page also clears recipientId, so a choice does not outlive the page it was made on.
  return (
    <>
      <Hint>{copy.contactHint}</Hint>
      <RowCard>
        {data.items.map((person) => {
          const name = personName(person, copy);
          return (
            <ListRow
              key={person.user_id}
              chevron
              largeTitle
              minHeight={76}
              label={name}
              title={name}
              lines={[copy.matched]}
              leading={<Disc symbol="person" letter={initialOf(name)} size={48} />}
              disabled={model.busy}
              onPress={() => {
                // The id goes in first, so the send page finds its recipient when it opens.
                store.update({ recipientId: person.user_id });
                changeView('send');
              }}
            />
          );
        })}
      </RowCard>
      <WalletDivider />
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

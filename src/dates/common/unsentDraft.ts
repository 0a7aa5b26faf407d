// The new date on the form outlasts the form, but only for as long as it cannot have arrived:
// found again, it would be published twice.
import type { DateDraft } from '../../social/dates/dateDraft';
import { accountMap } from '../../startup/auth/accountMap';

const drafts = accountMap<DateDraft>();
const sentIds = accountMap<true>();

export const keepDraft = (draft: DateDraft): void => void drafts.set('form', draft);

export function unsentDraft(): DateDraft | undefined {
  const draft = drafts.get('form');
  return draft && !sentIds.has(draft.id) ? draft : undefined;
}

/** Until `takeBack`, which is for a draft that the server has refused. */
export const noteSent = ({ id }: DateDraft): void => void sentIds.set(id, true);

export const takeBack = ({ id }: DateDraft): void => void sentIds.delete(id);

// The four reads of the life-cycle page. Only the cases must arrive: a defence has a deadline, and
// nothing else that fails may stand in its way.
import { UnknownError } from '../../core/errors/appError';
import type { lifecycleApi } from '../journals/lifecycleApi';
import type { DateCaseRecord, DateLifecycleView } from '../journals/lifecycleRecords';

export type LifecycleReader = Pick<typeof lifecycleApi, 'view' | 'cases' | 'history' | 'notices'>;

/** The answers are unchecked. One without its list is a failure, never "nothing there". */
function listed<Item>(list: readonly Item[]): readonly Item[] {
  if (!Array.isArray(list)) throw new UnknownError(undefined, { code: 'INVALID_RESPONSE_SHAPE' });
  return list;
}

const wholeView = (view: DateLifecycleView): DateLifecycleView => ({
  ...view,
  postponements: view.postponements ?? [],
});

const wholeCase = (record: DateCaseRecord): DateCaseRecord => ({
  ...record,
  materials: record.materials ?? [],
});

/** What could not be read is null, with the reason beside it. */
export async function readLifecycle(api: LifecycleReader, dateId: string | undefined) {
  const failures: { view: unknown; partial: unknown } = { view: null, partial: null };
  const noting = (part: keyof typeof failures) => (failure: unknown) => {
    failures[part] = failure;
    return null;
  };
  const [view, cases, history, notices] = await Promise.all([
    dateId ? api.view(dateId).then(wholeView).catch(noting('view')) : null,
    api.cases(dateId).then(({ items }) => listed(items).map(wholeCase)),
    api
      .history()
      .then((record) => ({ ...record, items: listed(record.items) }))
      .catch(noting('partial')),
    api
      .notices()
      .then(({ items }) => listed(items))
      .catch(noting('partial')),
  ]);
  return {
    view,
    cases: cases.filter(({ date_public_id }) => !dateId || date_public_id === dateId),
    history,
    notices: notices?.filter(({ date_id }) => !dateId || date_id === dateId) ?? null,
    failures,
  };
}

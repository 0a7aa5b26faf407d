// The four reads of the life-cycle page. Only the cases must arrive: a defence has a deadline, and
// nothing else that fails may stand in its way.
import type { lifecycleApi } from '../journals/lifecycleApi';

type LifecycleReader = Pick<typeof lifecycleApi, 'view' | 'cases' | 'history' | 'notices'>;

/** What could not be read is null, with the reason beside it. */
export async function readLifecycle(api: LifecycleReader, dateId: string | undefined) {
  const failures: { view: unknown; partial: unknown } = { view: null, partial: null };
  const noting = (part: keyof typeof failures) => (failure: unknown) => {
    failures[part] = failure;
    return null;
  };
  const [view, cases, history, notices] = await Promise.all([
    dateId ? api.view(dateId).catch(noting('view')) : null,
    api.cases(dateId),
    api.history().catch(noting('partial')),
    api.notices().catch(noting('partial')),
  ]);
  return {
    view,
    cases: cases.items.filter(({ date_public_id }) => !dateId || date_public_id === dateId),
    history,
    notices: notices?.items.filter(({ date_id }) => !dateId || date_id === dateId) ?? null,
    failures,
  };
}

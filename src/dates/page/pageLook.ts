// What the frame and the page pieces decide from the page alone.
import type { DateDraft } from '../../social/dates/dateDraft';
import type { DatesCoreModel, DatesPage } from '../common/flowContract';

/** The page, with `create` and `detail` told apart by what they show. */
export type PageLook =
  Exclude<DatesPage, 'create'> | 'createForm' | 'similarSummary' | 'cancelledDetail';

type Shown = Pick<DatesCoreModel, 'page' | 'selected' | 'viewerIsHost'>;

export function pageLook(model: Shown, draft: DateDraft, similarForm: boolean): PageLook {
  const { page, selected, viewerIsHost } = model;
  if (page === 'create') {
    return draft.sourceCancelledDateId && !similarForm ? 'similarSummary' : 'createForm';
  }
  const isOwn = viewerIsHost || Boolean(selected?.applicationStatus);
  const isCancelled = isOwn && selected?.status === 'cancelled';
  return page === 'detail' && isCancelled ? 'cancelledDetail' : page;
}

const FOOTER_MINIMUMS: Partial<Record<PageLook, number>> = {
  finalConfirm: 38,
  completed: 24,
  doubleDetail: 16,
  similarSummary: 24,
  cancelledDetail: 32,
  checkIn: 24,
  detail: 28,
};

export function footerSpacing(look: PageLook, isCancelled: boolean, bottomInset: number): number {
  const minimum = look === 'detail' && isCancelled ? undefined : FOOTER_MINIMUMS[look];
  // The window reaches under the system's bar, which must not cover a button.
  return minimum === undefined ? 10 + bottomInset : Math.max(minimum, bottomInset);
}

/** The pages that make room for the keyboard. */
export const hasFields = (page: DatesPage): boolean =>
  page === 'create' || page === 'checkIn' || page === 'doubleDetail';

const REVEAL_MARGIN = 12;

interface Span {
  readonly top: number;
  readonly height: number;
}

/** How far to scroll so that a field is in view; negative is upwards. */
export function revealDistance(field: Span, viewport: Span): number {
  const above = field.top - REVEAL_MARGIN - viewport.top;
  if (above < 0) return above;
  return Math.max(0, field.top + field.height + REVEAL_MARGIN - viewport.top - viewport.height);
}

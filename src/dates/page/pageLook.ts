// How a page is drawn by the frame and the pieces that all pages share.
import type { DateDraft } from '../../social/dates/dateDraft';
import type { DateListing } from '../../social/dates/dateRecords';
import type { DatesCoreModel, DatesPage } from '../common/flowContract';

/** The page, with `create` and `detail` told apart by what they show. */
export type ShownPage =
  Exclude<DatesPage, 'create'> | 'createForm' | 'similarSummary' | 'cancelledDetail';

type Shown = Pick<DatesCoreModel, 'page' | 'selected' | 'viewerIsHost'>;

export function shownPage(model: Shown, draft: DateDraft, similarForm: boolean): ShownPage {
  const { page, selected, viewerIsHost } = model;
  if (page === 'create') {
    return draft.sourceCancelledDateId && !similarForm ? 'similarSummary' : 'createForm';
  }
  const isOwn = viewerIsHost || Boolean(selected?.applicationStatus);
  const isCancelled = isOwn && selected?.status === 'cancelled';
  return page === 'detail' && isCancelled ? 'cancelledDetail' : page;
}

export interface PageLook {
  /** Whose colours it has, if not those of the own dates. */
  readonly palette?: 'form' | 'double';
  /** Its cards have an edge, and smaller corners. */
  readonly edged?: boolean;
  /** Its first button is neutral unless it asks to be emphasised. */
  readonly quiet?: boolean;
  /** The least room under its footer. The system's bar counts towards it. */
  readonly footerRoom?: number;
  readonly footerOnCanvas?: boolean;
}

/** What each page wants; the others are plain. */
const LOOKS: Partial<Record<ShownPage, PageLook>> = {
  createForm: { palette: 'form' },
  similarSummary: { edged: true, footerRoom: 24 },
  detail: { quiet: true, footerRoom: 28 },
  doubleDetail: { palette: 'double', quiet: true, footerRoom: 16 },
  cancelledDetail: { edged: true, quiet: true, footerRoom: 32 },
  applications: { edged: true, quiet: true },
  finalConfirm: { edged: true, footerRoom: 38 },
  checkIn: { edged: true, footerRoom: 24 },
  completed: { edged: true, quiet: true, footerRoom: 24, footerOnCanvas: true },
  conversation: { quiet: true },
};

export function lookOf(page: ShownPage, status?: DateListing['status']): PageLook {
  const isOfStranger = page === 'detail' && status === 'cancelled';
  return isOfStranger ? { quiet: true } : (LOOKS[page] ?? {});
}

// The window reaches under the system's bar, which must not cover a button.
export const footerSpacing = ({ footerRoom }: PageLook, bottomInset: number): number =>
  footerRoom === undefined ? 10 + bottomInset : Math.max(footerRoom, bottomInset);

/** The pages that make room for the keyboard. */
export const hasFields = (page: DatesPage): boolean =>
  page === 'create' || page === 'checkIn' || page === 'doubleDetail';

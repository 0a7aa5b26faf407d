// Pages use the frame's blocks and the frame draws the pages; this context is where they meet.
import { createContext, use } from 'react';
import { useText } from '../../core/i18n/useText';
import type { DateDraft } from '../../social/dates/dateDraft';
import type { DateListing } from '../../social/dates/dateRecords';
import type { DatesCoreScreenProps } from '../common/flowContract';
import { useDateClock } from '../common/useDateClock';
import { lookOf, shownPage } from './pageLook';
import { isCheckInEligible, pageInstants } from './pageRules';
import { usePageState } from './usePageState';

/** For the renderer, which provides the result to its pages. */
export function usePageContextValue(props: DatesCoreScreenProps) {
  const { model, onNavigate, onBack, onAction, onPublishDraft, onDiscover } = props;
  const state = usePageState(model);
  const shown = shownPage(model, state.draft, state.similarForm);
  return {
    ...state,
    ...useText(),
    model,
    shown,
    look: lookOf(shown, model.selected?.status),
    /** The phone's time, read again at every deadline of the selected date. */
    now: useDateClock(pageInstants(model)),
    checkInEligible: isCheckInEligible(model.selected, model.viewerIsHost),
    go: onNavigate,
    onBack,
    /** Absent while the flow writes. */
    onAction,
    publish(draft: DateDraft) {
      // The new date is listed among those ahead.
      state.setHistory(false);
      return onPublishDraft(draft);
    },
    onDiscover,
  };
}

export type DatesPageValue = ReturnType<typeof usePageContextValue>;

export const DatesPageContext = createContext<DatesPageValue | null>(null);

export function useDatesPage(): DatesPageValue {
  const value = use(DatesPageContext);
  if (!value) throw new Error('useDatesPage must be used inside <DatesCoreScreen>.');
  return value;
}

/** Of the pages that are drawn only with a selected date. */
export interface DatePageProps {
  readonly date: DateListing;
}

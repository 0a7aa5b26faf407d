import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { isNetworkReadError, isRecoverableReadError } from '../../core/network/readErrors';
import type { DatesCoreModel } from '../common/flowContract';
import { failureText } from './failureText';
import { FLOW_COPY } from './flowCopy';
import { type FlowState, hostsSelected, type ReadStatus, selectedOf } from './flowState';

/** `isAwaited`: the page is shown and has nothing yet. What it has stays in sight while read again. */
function shownRead({ fetching, error }: ReadStatus, isAwaited: boolean, language: LanguageCode) {
  const hasFailed = !fetching && error !== undefined && !isNetworkReadError(error);
  return {
    loading: isAwaited && !hasFailed,
    error: hasFailed ? failureText(error, language) : undefined,
  };
}

export function modelOf(state: FlowState, language: LanguageCode): DatesCoreModel {
  const { page, decision, viewer, applicationsRead, checkInRead } = state;
  const selected = selectedOf(state);
  const listed = (ids: readonly string[]) => ids.flatMap((id) => state.dates.get(id) ?? []);
  const applications = state.applications?.dateId === selected?.id ? state.applications : undefined;
  const checkIn = state.checkIn?.dateId === selected?.id ? state.checkIn : undefined;
  const listRead = shownRead(applicationsRead, page === 'applications' && !applications, language);
  const stateRead = shownRead(checkInRead, page === 'checkIn' && !checkIn, language);
  return {
    page,
    selected,
    loadingSelected: state.loadingSelected,
    myHosted: listed(state.hostedIds),
    myApplied: listed(state.appliedIds),
    viewerIsHost: hostsSelected(state),
    history: state.history,
    level: state.level,
    viewer,
    applicant: viewer,
    applications: applications?.items ?? [],
    applicationsFetching: applicationsRead.fetching,
    applicationsLoading: listRead.loading,
    applicationsError: listRead.error,
    checkIn,
    checkInFetching: checkInRead.fetching,
    checkInLoading: stateRead.loading,
    checkInError: stateRead.error,
    conversation: state.conversation,
    confirmationStorage: state.confirmationStorage,
    confirmationRecovery: decision && {
      ...decision,
      title:
        state.dates.get(decision.dateId)?.title ||
        decision.title ||
        textsFor(language).pick(FLOW_COPY.decision.unnamedDate),
    },
  };
}

/** Whether the page has nothing to show but that the first load is under way or waits. */
export function awaitsFirstLoad(state: FlowState): boolean {
  const { page, hostedIds, appliedIds } = state;
  // The pages of one date have a waiting state of their own; the list would claim to be empty.
  const showsOwnWait = state.loadingSelected && page !== 'myDates';
  const claimsNone = page === 'myDates' && hostedIds.length + appliedIds.length === 0;
  const isWaiting = claimsNone ? isRecoverableReadError : isNetworkReadError;
  return (
    !state.loadedOnce &&
    !selectedOf(state) &&
    !showsOwnWait &&
    page !== 'create' &&
    (state.loadPending || isWaiting(state.loadError))
  );
}

/*
 * Decides, without drawing, what a state or a read should show. Both deciders share
 * `waitsForNetwork`: offline always means waiting, and a network failure means it only while no
 * new attempt runs. `StateView` and `ReadFeedback` pass in the connectivity and draw the answer.
 */
import { toReadMessage, toUserMessage } from '../../core/errors/messages';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { MaterialSymbolName } from '../symbols/symbolData';

export type StateKind =
  | 'loading'
  | 'empty'
  | 'search-empty'
  | 'filter-empty'
  | 'restricted'
  | 'error'
  | 'pending'
  | 'success';

/**
 * `loading` is left out because it is drawn as progress or plain text, without a symbol.
 */
export const STATE_SYMBOLS: Readonly<Record<Exclude<StateKind, 'loading'>, MaterialSymbolName>> = {
  empty: 'inbox',
  'search-empty': 'search_off',
  'filter-empty': 'filter_alt',
  restricted: 'lock',
  error: 'error_outline',
  pending: 'hourglass_top',
  success: 'check_circle',
};

interface Read {
  readonly error?: unknown;
  /** Whether the read is running now. */
  readonly fetching?: boolean | undefined;
}

/** Nothing to do but wait: the read goes on by itself once the phone is connected again. */
const waitsForNetwork = ({ error, fetching }: Read, offline: boolean): boolean =>
  offline || (isNetworkReadError(error) && fetching !== true);

export interface StateCircumstances extends Read {
  readonly kind: StateKind;
  readonly loadingIntent: string;
  readonly retryIntent?: string | undefined;
}

type StatePresentation = 'offline-notice' | 'network-page' | 'loading' | 'state';

/**
 * Only loading looks at `offline`. A failed read turns into the network page only without a retry
 * intent, since that page has no button to offer.
 */
export function statePresentation(state: StateCircumstances, offline: boolean): StatePresentation {
  if (state.kind === 'loading') {
    const isRead = state.loadingIntent === 'read';
    return isRead && waitsForNetwork(state, offline) ? 'offline-notice' : 'loading';
  }
  if (state.kind === 'error' && !state.retryIntent && isNetworkReadError(state.error)) {
    return 'network-page';
  }
  return 'state';
}

export function errorDescription(
  { error, retryIntent }: Pick<StateCircumstances, 'error' | 'retryIntent'>,
  language: 'zh' | 'lo',
): string {
  // Nothing was thrown, so there is nothing to describe; `StateView` draws no line for ''.
  if (error === undefined || error === null) return '';
  return retryIntent === 'user-action'
    ? toUserMessage(error, language)
    : toReadMessage(error, language);
}

export type ReadMode = 'spinner' | 'page-error' | 'skeleton';

export interface ReadCircumstances extends Read {
  /** The read has no result yet. */
  readonly pending: boolean;
  /** An earlier result is on screen. */
  readonly hasContent: boolean;
  readonly mode: ReadMode;
  readonly hasSkeleton: boolean;
}

type ReadPresentation = 'network-page' | 'network-line' | 'spinner' | 'skeleton' | null;

/**
 * Answers null when there is nothing to say. The order matters: offline makes `waitsForNetwork`
 * true for any read, so finished reads must leave before it is asked.
 */
export function readPresentation(read: ReadCircumstances, offline: boolean): ReadPresentation {
  const { error, pending, fetching, hasContent, mode } = read;
  if (!pending && !fetching && !isNetworkReadError(error)) return null;
  if (waitsForNetwork(read, offline)) {
    // Earlier content stays on screen without a notice over it.
    if (hasContent) return null;
    return mode === 'page-error' ? 'network-page' : 'network-line';
  }
  // Pending but explicitly not running, such as a read not started yet; undefined passes on to the
  // spinner.
  if (fetching === false) return null;
  // A skeleton would stand beside content already there, so a re-read gets the spinner, as does a
  // skeleton mode without a skeleton.
  return !hasContent && mode === 'skeleton' && read.hasSkeleton ? 'skeleton' : 'spinner';
}

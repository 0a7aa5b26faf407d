import { audioOf, isSpeechPending, jobSpeech, recordOfJob, sideKey } from '../jobs/jobRules';
import type { WholeBookmark } from '../jobs/translationFavorite';
import type {
  TranslationHistoryItem,
  TranslationJob,
  TranslationSide,
} from '../jobs/translationTypes';
import { type SharedPlayerState, stateOfKey } from '../speech/sharedPlayer';
import { type FaceToFaceSession, findTurn } from './turns/faceToFaceModel';

export type FaceToFaceAudioState =
  | 'ready'
  | 'playing'
  | 'paused'
  | 'loading'
  | 'buffering'
  | 'loadError'
  | 'pending'
  | 'failed'
  | 'too_long'
  | 'skipped'
  | 'unavailable';

/** By the id of the translation: what this screen's own presses came to. */
export type FavoriteResults = Readonly<Record<string, WholeBookmark>>;

export const withFavorite = (
  record: TranslationHistoryItem,
  favorites: FavoriteResults,
): TranslationHistoryItem => ({ ...record, ...favorites[record.id] });

export const shownTurn = (session: FaceToFaceSession) =>
  findTurn(session, session.reviewingId) ?? session.current;

/** The record chosen in the history, else the translation of the turn on show. */
export function shownResult(
  session: FaceToFaceSession,
  { record, favorites }: { record: TranslationHistoryItem | null; favorites: FavoriteResults },
): TranslationHistoryItem | null {
  const result = record ?? recordOfJob(shownTurn(session)?.job);
  return result && withFavorite(result, favorites);
}

/** `job` is null for a record from the history. */
export function audioState(
  result: TranslationHistoryItem | null,
  job: TranslationJob | null,
  playback: SharedPlayerState,
  side: TranslationSide,
): FaceToFaceAudioState {
  if (!result) return 'unavailable';
  const state = stateOfKey(playback, sideKey(result.id, side));
  if (state === 'error') return 'loadError';
  if (state === 'buffering' || state === 'playing' || state === 'paused' || state === 'loading') {
    return state;
  }
  const { status, retryable } = jobSpeech(job, side);
  if (isSpeechPending(status)) return 'pending';
  if (status === 'failed') return retryable ? 'failed' : 'unavailable';
  if (status === 'too_long' || status === 'skipped') return status;
  return audioOf(result, side) ? 'ready' : 'unavailable';
}

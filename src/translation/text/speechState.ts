import { audioOf, isSpeechPending, jobSpeech, sideKey } from '../jobs/jobRules';
import type {
  TranslationHistoryItem,
  TranslationJob,
  TranslationSide,
} from '../jobs/translationTypes';
import { type SharedPlayerState, stateOfKey } from '../speech/sharedPlayer';

export type TranslationSpeechState =
  | 'generating'
  | 'generationError'
  | 'disabled'
  | 'ready'
  | 'loading'
  | 'loadError'
  | 'playing'
  | 'paused'
  | 'buffering';

/** Of speech that exists: what the player does with it. */
export function stateFor(
  playback: SharedPlayerState,
  id: string,
  side: TranslationSide,
): TranslationSpeechState {
  const state = stateOfKey(playback, sideKey(id, side));
  switch (state) {
    case 'loading':
    case 'buffering':
    case 'playing':
    case 'paused':
      return state;
    default:
      return state === 'error' ? 'loadError' : 'ready';
  }
}

interface ResultSpeech {
  readonly record: TranslationHistoryItem;
  readonly job: TranslationJob | null;
  readonly retrying: boolean;
  readonly playback: SharedPlayerState;
}

/** Of the result on show, whose speech may still be in the making. */
export function resultSpeechState(
  { record, job, retrying, playback }: ResultSpeech,
  side: TranslationSide,
): TranslationSpeechState {
  const { status, retryable } = jobSpeech(job, side);
  if (retrying || isSpeechPending(status)) return 'generating';
  if (retryable) return 'generationError';
  if (status === 'too_long' || status === 'failed' || !audioOf(record, side)) return 'disabled';
  return stateFor(playback, record.id, side);
}

/*
 * Describes a piece of speech by its start and its intended outcome, and works out its status from
 * these whenever it is asked. No timer runs and no status is stored, so changing `outcome` or
 * `startedAt` changes the next answer.
 */
import { randomUUID } from 'node:crypto';
import type {
  SpeechStatus,
  TranslationVoice,
} from '../../../src/translation/jobs/translationTypes';
import type { Learnable } from '../people';

/** What making a side's speech comes to; "retryable" is a failure that a retry mends. */
export const SPEECH_OUTCOMES = ['ready', 'retryable', 'failed', 'skipped'] as const;
export type SpeechOutcome = (typeof SPEECH_OUTCOMES)[number];

export interface Speech {
  readonly id: string;
  readonly text: string;
  readonly language: Learnable;
  outcome: SpeechOutcome;
  startedAt: number;
}

const LONGEST_SPEECH = 200;
const QUEUED_MS = 300;
const MADE_MS = 1200;

export const VOICES: readonly (TranslationVoice & { voice: 0 | 1 })[] = [
  { key: 'zh-brief', language: 'zh', maxCharacters: 40, voice: 0 },
  { key: 'zh-reader', language: 'zh', maxCharacters: LONGEST_SPEECH, voice: 1 },
  { key: 'lo-brief', language: 'lo', maxCharacters: 40, voice: 0 },
  { key: 'lo-reader', language: 'lo', maxCharacters: LONGEST_SPEECH, voice: 1 },
];

export const speechFor = (
  text: string,
  language: Learnable,
  startedAt: number,
  outcome: SpeechOutcome = 'ready',
): Speech => ({ id: randomUUID(), text, language, outcome, startedAt });

/**
 * Skipped and overlong speech never queue, so both are settled before the clock is looked at. Both
 * delays count from `startedAt`: 299 ms after it the speech is queued, at 300 running, at 1200
 * settled. 'retryable' reads as 'failed' here.
 */
export function speechStatus({ text, outcome, startedAt }: Speech, now: number): SpeechStatus {
  if (outcome === 'skipped') return 'skipped';
  // Spreading counts code points, so a character stored as a surrogate pair counts once.
  if ([...text].length > LONGEST_SPEECH) return 'too_long';
  if (now < startedAt + QUEUED_MS) return 'queued';
  if (now < startedAt + MADE_MS) return 'running';
  return outcome === 'ready' ? 'ready' : 'failed';
}

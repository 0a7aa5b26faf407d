import type { SpeechFields } from '../jobs/jobRules';

/** "failed" may be tried again; "skipped" is for the source side only. */
export type ConversationSpeechStatus =
  'ready' | 'loading' | 'failed' | 'tooLong' | 'skipped' | 'unavailable';

/** One pair as it is drawn: what was sent above its translation. */
export interface ConversationEntry extends SpeechFields {
  /** The translation's id; until there is one, the submission's key. */
  readonly id: string;
  readonly source: string;
  readonly translation: string;
  readonly target: string;
  /** Of the target side, not of the whole. */
  readonly bookmarked: boolean;
  readonly bookmarkId: string | null;
  readonly sourceBookmarked?: boolean;
  readonly sourceBookmarkId?: string | null;
  readonly audioStatus: ConversationSpeechStatus;
  readonly sourceAudioStatus: ConversationSpeechStatus;
  readonly status: 'translated' | 'pending' | 'failed';
  /** The job behind a translated pair, when the screen knows it. */
  readonly audioJobId?: string | undefined;
  /** Of an untranslated pair: its submission's key. */
  readonly retryKey?: string;
}

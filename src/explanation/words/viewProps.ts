import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import type { WordExplanationJob, WordExplanationResult } from './explanationRecords';
import type { ExplanationPhase } from './explanationSession';

export type ExplanationViewState = ExplanationPhase | 'unavailable';

export interface WordExplanationViewProps {
  readonly language: LanguageCode;
  readonly sourceLanguage: LanguageCode;
  readonly draft: string;
  readonly inputLimit: number | undefined;
  readonly canSubmit: boolean;
  readonly state: ExplanationViewState;
  readonly jobStatus: WordExplanationJob['status'] | undefined;
  readonly jobAttempt: number | undefined;
  readonly result: WordExplanationResult | null;
  readonly saved: boolean;
  readonly saving: boolean;
  /** The screen still waits for what it has to read. */
  readonly waiting: boolean;
  readonly feedback: string | undefined;
  readonly audioState: PlaybackDisplayState;
  readonly audioError: string;
  readonly onPlay: () => void;
  readonly onBack: () => void;
  readonly onSwap: () => void;
  readonly onDraft: (text: string) => void;
  readonly onSubmit: () => void;
  readonly onEdit: () => void;
  readonly onCopy: (text: string) => void;
  readonly onFavorite: () => Promise<void>;
  readonly onReport: () => void;
  readonly onCancel: () => void;
  readonly onOpenFavorites: () => void;
  readonly onOpenHistory: () => void;
}

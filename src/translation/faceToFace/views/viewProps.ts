import type { LanguageCode } from '../../../core/i18n/languageProfile';
import type { TranslationHistoryItem, TranslationSide } from '../../jobs/translationTypes';
import type { FaceToFaceMode } from '../faceToFacePages';
import type { FaceToFaceAudioState } from '../shownResult';
import type { FaceToFaceTurn } from '../turns/faceToFaceModel';

export interface FaceToFaceViewProps {
  /** Of the interface; the panels speak their own. */
  readonly language: LanguageCode;
  readonly turn: FaceToFaceTurn | null;
  /** A saved translation, shown in place of the turn. */
  readonly record: TranslationHistoryItem | null;
  readonly mode: FaceToFaceMode;
  readonly topLanguage: LanguageCode;
  readonly reviewing: boolean;
  readonly canStart?: boolean;
  readonly canSubmit?: boolean;
  readonly recognizerAvailable?: boolean;
  readonly recognizerUnavailableReason?: string;
  readonly feedback: string | null;
  readonly bookmarked?: boolean | undefined;
  readonly favoriteBusy: boolean;
  readonly audio: Readonly<Record<TranslationSide, FaceToFaceAudioState>>;
  readonly audioRetryBusy: Partial<Record<TranslationSide, boolean>>;
  readonly notice: 'reset' | null;
  readonly onBack: () => void;
  readonly onHistory: () => void;
  readonly onSession: () => void;
  readonly onRequestReset: () => void;
  readonly onReturnCurrent: () => void;
  readonly onModeChange: (mode: FaceToFaceMode) => void;
  readonly onSwapPositions: () => void;
  readonly onUseText: (language: LanguageCode) => void;
  readonly onStartRecording?: (language: LanguageCode) => void;
  readonly onSubmit: () => void;
  readonly onRetryTranslation: () => void;
  readonly onEdit: () => void;
  readonly onRerecord?: () => void;
  readonly onDiscard: () => void;
  readonly onRecoverUnknown: () => unknown;
  readonly onCopy: (side: TranslationSide, text: string) => void;
  /** May return a promise, which the favourite button follows. */
  readonly onFavorite: () => unknown;
  readonly onPlay: (side: TranslationSide) => void;
  readonly onRetryAudio: (side: TranslationSide) => void;
  readonly onConfirmReset: () => void;
  readonly onDismissNotice: () => void;
}

/** The record or the turn on show, read alike. */
export function shownOf({ turn, record, ...view }: FaceToFaceViewProps) {
  const stage = record ? 'ready' : turn?.stage;
  const translated = stage === 'ready' ? turn?.job?.translation : null;
  const mayStart =
    (view.canStart ?? true) && !view.reviewing && !record && (!turn || stage === 'ready');
  return {
    id: (record ?? turn)?.id,
    sourceLanguage: (record ?? turn)?.sourceLanguage,
    stage,
    hasResult: Boolean(record ?? translated),
    source: record?.source ?? turn?.draft ?? '',
    target: record?.translation ?? translated?.translatedText ?? '',
    bookmarked: view.bookmarked ?? (record ?? translated)?.bookmarked ?? false,
    mayStart,
    maySpeak: mayStart && view.recognizerAvailable !== false,
    maySubmit: (view.canSubmit ?? true) && Boolean(turn?.draft.trim()),
  };
}

export type Shown = ReturnType<typeof shownOf>;

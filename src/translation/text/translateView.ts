import type { ReactNode } from 'react';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { Observable } from '../../core/state/store';
import type { TranslationSpeechState } from './speechState';
import type { TranslateCopy } from './translateCopy';

export interface SpeechControl {
  readonly state: TranslationSpeechState;
  readonly disabled: boolean;
  /** While this side has the player. Followed by the control alone: it moves ten times a second. */
  readonly progress?: Observable<number | null> | undefined;
}

export interface TextTranslationRecord {
  readonly id: string;
  readonly source: string;
  readonly translation: string;
  readonly target: string;
  readonly hasAudio: boolean;
  readonly sourceHasAudio: boolean;
  readonly speechState: TranslationSpeechState;
  readonly sourceSpeechState: TranslationSpeechState;
}

export interface TranslateScreenView {
  readonly t: TranslateCopy;
  readonly interfaceLanguage: LanguageCode;
  readonly isZhToLao: boolean;
  readonly sourceText: string;
  readonly loading: boolean;
  readonly inputLabel: string;
  readonly maxCharacters: number | undefined;
  readonly characterCount: number;
  readonly disabled: boolean;
  readonly result: { readonly translation: string } | null;
  readonly copied: boolean;
  readonly copyLabel: string;
  readonly isFavorited: boolean;
  readonly favoriteBusy: boolean;
  readonly favoriteError: boolean;
  readonly speech: SpeechControl | null;
  readonly sourceSpeech: SpeechControl | null;
  readonly history: readonly TextTranslationRecord[];
  /** The history was read, so an empty list means that there is none. */
  readonly historyEmpty: boolean;
  readonly historyHint: string | null;
  readonly historyFeedback: ReactNode;
  readonly translationFeedback: ReactNode;
  readonly speechFeedback: ReactNode;
  readonly footer: ReactNode;
}

export const ACTIONS = {
  goBack: 'TranslateScreen.goBack',
  swap: 'TranslateScreen.handleSwap.2',
  edit: 'TranslateScreen.setSourceText.3',
  translate: 'TranslateScreen.handleTranslate.4',
  copy: 'TranslateScreen.handleCopy.5',
  favorite: 'TranslateScreen.handleFavorite.6',
  speech: 'TranslateScreen.handleSpeech',
  sourceSpeech: 'TranslateScreen.handleSourceSpeech',
  historySpeech: 'TranslateScreen.playHistorySpeech',
  historySourceSpeech: 'TranslateScreen.playHistorySourceSpeech',
} as const;

export interface TranslateScreenAction {
  readonly name: (typeof ACTIONS)[keyof typeof ACTIONS];
  readonly values: readonly string[];
  readonly item?: TextTranslationRecord;
}

/** What it returns goes back to the control: the favourite button follows a promise. */
export type OnTranslateAction = (action: TranslateScreenAction) => unknown;

import { useCallback, useMemo } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useText } from '../../core/i18n/useText';
import { isReadWaiting } from '../../core/network/readErrors';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { useCopy } from '../../ui/copy/useCopy';
import { errorText } from '../../ui/member/errorText';
import { MemberText } from '../../ui/member/MemberFeedback';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { audioOf, ruleForTarget, sideKey } from '../jobs/jobRules';
import type { TranslationSide } from '../jobs/translationTypes';
import { resultSpeechState, stateFor } from './speechState';
import { SpeechNotices, TranslationNotices } from './TextNotices';
import { TranslateScreen } from './TranslateScreen';
import type { TextSession } from './textSession';
import { judgeText } from './textState';
import { translateCopy } from './translateCopy';
import {
  ACTIONS,
  type OnTranslateAction,
  type SpeechControl,
  type TranslateScreenView,
} from './translateView';
import { type TextScreenModel, useTextSession } from './useTextSession';

/** Translates one text at a time, and lists the earlier ones. */
export function ProfessionalTranslateScreen() {
  return <TextTranslationSession key={useAccountScope().key} />;
}

function TextTranslationSession() {
  const model = useTextSession();
  const requestSignIn = useSignInRequest();
  const act = useActions(model.session);
  // The plain handler stays the same from key to key, which spares the history's rows.
  const onAction: OnTranslateAction = model.signedIn
    ? act
    : (action) => (action.name === ACTIONS.translate ? requestSignIn() : act(action));
  return <TranslateScreen view={useView(model)} onAction={onAction} />;
}

function useActions(session: TextSession): OnTranslateAction {
  const goBack = useGoBack();
  const copy = useCopy();
  const feedback = useFeedback();
  const { text } = useText();
  return useCallback(
    ({ name, values, item }) => {
      const tell = (failure: unknown) => feedback.error(errorText(failure, text));
      switch (name) {
        case ACTIONS.goBack:
          return goBack();
        case ACTIONS.edit:
          return session.edit(values[0] ?? '');
        case ACTIONS.swap:
          return session.swap();
        case ACTIONS.translate:
          return session.submit();
        case ACTIONS.copy:
          return session.copy((value, isWanted) => copy(value, { isWanted }));
        case ACTIONS.favorite:
          return session.favorite();
        case ACTIONS.speech:
          return session.speak('target').catch(tell);
        case ACTIONS.sourceSpeech:
          return session.speak('source').catch(tell);
        case ACTIONS.historySpeech:
          return item && session.playHistory(item.id, 'target').catch(tell);
        case ACTIONS.historySourceSpeech:
          return item && session.playHistory(item.id, 'source').catch(tell);
      }
    },
    [session, goBack, copy, feedback, text],
  );
}

function speechControl({ state, playback, player }: TextScreenModel, side: TranslationSide) {
  const { current: record, job, retries } = state;
  if (!record) return null;
  const retrying = retries[side]?.running ?? false;
  const shown = resultSpeechState({ record, job, retrying, playback }, side);
  return {
    state: shown,
    disabled: shown === 'disabled' || shown === 'generating',
    progress: playback.owner === sideKey(record.id, side) ? player.progress : undefined,
  } satisfies SpeechControl;
}

function useView(model: TextScreenModel): TranslateScreenView {
  const { lang } = useI18n();
  const { account, state, signedIn, rules, history, playback } = model;
  const { current, sourceText } = state;
  const t = translateCopy[lang];
  const rule = ruleForTarget(rules.data, state.targetLanguage);
  const { limit, length, submitEnabled, busy } = judgeText(state, rule);
  const rows = useMemo(
    () =>
      state.history.map((record) => ({
        id: record.id,
        source: record.source,
        translation: record.translation,
        target: record.targetLanguage,
        hasAudio: audioOf(record, 'target') !== null,
        sourceHasAudio: audioOf(record, 'source') !== null,
        speechState: stateFor(playback, record.id, 'target'),
        sourceSpeechState: stateFor(playback, record.id, 'source'),
      })),
    [state.history, playback],
  );
  function historyHint(): string | null {
    if (account === null) return t.history.signIn;
    return signedIn && history.isPending ? t.history.loading : null;
  }
  return {
    t,
    interfaceLanguage: lang,
    isZhToLao: state.targetLanguage === 'lo',
    sourceText,
    loading: busy,
    inputLabel: t.inputLabel,
    maxCharacters: limit || undefined,
    characterCount: length,
    disabled: signedIn ? !submitEnabled : sourceText.trim() === '',
    result: current,
    copied: current !== null && state.copiedId === current.id,
    copyLabel: t.copyTranslation,
    isFavorited: current?.bookmarked ?? false,
    favoriteBusy: state.favoriteBusy,
    favoriteError: state.favoriteError,
    speech: speechControl(model, 'target'),
    sourceSpeech: speechControl(model, 'source'),
    history: rows,
    historyEmpty: history.isSuccess && history.data.items.length === 0,
    historyHint: historyHint(),
    historyFeedback: signedIn && (
      <ReadFeedback
        fetching={history.isFetching}
        pending={isReadWaiting(history)}
        hasContent={rows.length > 0}
        error={history.error}
      />
    ),
    translationFeedback: (
      <TranslationNotices model={model} rule={rule} tooLong={limit > 0 && length > limit} />
    ),
    speechFeedback: <SpeechNotices model={model} />,
    footer: account === null && <MemberText colorVariant="secondary">{t.signInFooter}</MemberText>,
  };
}

import { type NavigationAction, useFocusEffect, usePreventRemove } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useQueryClient, useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useBackStep } from '../../navigation/back/useBackStep';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useQuestionInFront } from '../../navigation/back/useQuestionInFront';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { useFavoriteMutation } from '../jobs/useFavoriteMutation';
import { useHistoryPages } from '../jobs/useHistoryPages';
import { useSharedPlayer } from '../speech/useSharedPlayer';
import { createFaceToFacePages } from './faceToFacePages';
import { hasUnsubmittedFaceToFaceInput } from './turns/faceToFaceModel';
import { useFaceToFaceTextSession } from './turns/useFaceToFaceTextSession';

/** Binds the turns and the pages around them to the screen: its reads, back, and leaving it. */
export function useFaceToFace(subject: string) {
  const { lang: interfaceLanguage } = useI18n();
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const queries = useQueryClient();
  const canSend = useCanSend();
  const enabled = useReadVisibility() && canSend;
  const favorites = useFavoriteMutation(subject);
  const [playback, player] = useSharedPlayer({ releaseOnBackground: true });
  const { state: session, engine, rules } = useFaceToFaceTextSession({ subject, enabled });
  const [state, pages] = useController(
    () => createFaceToFacePages({ subject, interfaceLanguage, engine, queries, favorites, player }),
    [engine, favorites, player],
  );
  const history = useHistoryPages(subject, 'face_to_face', enabled && state.page === 'history');

  useEffect(() => (enabled ? player.release : undefined), [enabled, player]);
  useBackStep(pages.stepBack);

  const heldBack = useRef<NavigationAction | null>(null);
  const ask = useQuestionInFront((held) => {
    heldBack.current = held;
    pages.setDialog(pages.getSnapshot().dialog === 'reset' ? null : 'leave');
  });
  usePreventRemove(state.editor !== null || hasUnsubmittedFaceToFaceInput(session), ({ data }) => {
    void ask(data.action);
  });
  // A message may have opened its conversation over the question.
  useFocusEffect(useCallback(() => () => pages.setDialog(null), [pages]));

  return {
    canSend,
    session,
    state,
    pages,
    rules,
    history,
    playback,
    back(): void {
      if (!pages.stepBack()) goBack();
    },
    confirmLeave(): void {
      pages.reset();
      // The very same action: the navigator knows that it has been held up once already.
      if (heldBack.current) navigation.dispatch(heldBack.current);
    },
  };
}

export type FaceToFaceModel = ReturnType<typeof useFaceToFace>;

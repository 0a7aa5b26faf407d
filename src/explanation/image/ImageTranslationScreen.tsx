import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useText } from '../../core/i18n/useText';
import { parseRouteId } from '../../core/ids/routeIds';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useStudyLanguage } from '../../learning/today/useStudyLanguage';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { openAppSettings } from '../../platform/appSettings';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { useFavoriteMutation } from '../../translation/jobs/useFavoriteMutation';
import { useSharedPlayer } from '../../translation/speech/useSharedPlayer';
import { useCopy } from '../../ui/copy/useCopy';
import { useFeedback } from '../../ui/feedback';
import { imageErrorReason, imageRequestError } from './imageErrors';
import type { ImageFlowOptions } from './imageFlow';
import type { ImageSide } from './imageRecords';
import { createResultActions } from './resultActions';
import { useImageTranslation } from './useImageTranslation';
import { usePrivateTranslationImage } from './usePrivateTranslationImage';
import { ImageTranslationView } from './views/ImageTranslationView';

export function ImageTranslationScreen() {
  const navigation = useSocialNavigation();
  const focused = useIsFocused();
  const scope = useAccountScope();
  const params = useRouteParams('ImageTranslation');
  const jobId = parseRouteId(params.jobId)?.toLowerCase() ?? null;
  const resultId = parseRouteId(params.resultId)?.toLowerCase() ?? null;
  const malformed =
    (params.jobId !== undefined && !jobId) || (params.resultId !== undefined && !resultId);
  useEffect(() => {
    if (malformed && focused) navigation.replace('NotFound', { path: 'translate/image' });
  }, [malformed, focused, navigation]);
  if (malformed) return null;
  return (
    <ImageTranslationSession
      key={`${scope.key} ${jobId} ${resultId}`}
      jobId={jobId}
      resultId={resultId}
    />
  );
}

function ImageTranslationSession(ids: Omit<ImageFlowOptions, 'sourceLanguage'>) {
  const { text } = useText();
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const focused = useIsFocused();
  const queries = useQueryClient();
  const toasts = useFeedback();
  const copy = useCopy();
  const model = useImageTranslation({ ...ids, sourceLanguage: useStudyLanguage() });
  const { flow, state, owner, rules, job, result } = model;
  const privateImage = usePrivateTranslationImage(result);
  const favorites = useFavoriteMutation(owner);
  const [playback, player] = useSharedPlayer({ releaseOnBackground: true });
  const [{ saving, retrying }, actions] = useController(
    () => createResultActions(result?.id ?? null, { owner, flow, queries, favorites, player }),
    [result?.id, flow, favorites, player],
  );

  useEffect(() => {
    if (!focused) player.release();
  }, [focused, player]);
  const tellPlaybackFailed = useEffectEvent(() =>
    toasts.error(text('播放失败，请重试', 'ຫຼິ້ນສຽງບໍ່ສຳເລັດ ລອງໃໝ່')),
  );
  useEffect(() => {
    if (playback.state === 'error') tellPlaybackFailed();
  }, [playback.state]);

  function copyRegion(side: ImageSide, regionId: string): void {
    const region = result?.regions.find(({ id }) => id === regionId);
    if (!region) return;
    const [value, copied] =
      side === 'source'
        ? [region.source, text('已复制原文', 'ຄັດລອກຕົ້ນສະບັບແລ້ວ')]
        : [region.translation, text('已复制译文', 'ຄັດລອກຄຳແປແລ້ວ')];
    const failed = text('复制失败，请重试', 'ຄັດລອກບໍ່ສຳເລັດ ລອງໃໝ່');
    void copy(value, { copied, failed, isWanted: actions.isCurrent });
  }

  const failure = model.requestError ?? rules.error;
  const reason = imageErrorReason(failure);
  return (
    <ImageTranslationView
      owner={owner}
      sourceLanguage={state.sourceLanguage}
      rules={rules.data}
      rulesLoading={rules.isPending}
      image={state.image ?? (job ? state.processingImage : null)}
      job={job}
      result={result}
      busy={model.busy}
      detailLoading={model.detailLoading}
      gone={model.gone}
      privateImage={privateImage}
      error={failure ? imageRequestError(failure, text) : null}
      permissionError={reason === 'camera_permission' || reason === 'library_permission'}
      canRetry={state.intent !== null}
      favoriteBusyKeys={saving}
      audioBusy={retrying ?? (playback.fetching ? playback.owner : null)}
      audioOwner={playback.owner}
      playbackState={playback.state}
      onBack={goBack}
      onHistory={() => navigation.navigate('ImageTranslationHistory')}
      onSwap={flow.swap}
      onHome={flow.reset}
      onCamera={() => void flow.select('camera')}
      onLibrary={() => void flow.select('library')}
      onSubmit={() => void flow.submit()}
      onRefresh={() => void model.refresh()}
      onSettings={() =>
        void openAppSettings().catch(() => toasts.error(text('无法打开设置', 'ເປີດການຕັ້ງຄ່າບໍ່ໄດ້')))
      }
      onEdited={flow.edited}
      onCopy={copyRegion}
      onFavorite={actions.toggleBookmark}
      onAudio={(side) =>
        void actions.pressAudio(side).catch((error) => toasts.error(imageRequestError(error, text)))
      }
    />
  );
}

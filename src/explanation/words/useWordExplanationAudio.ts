import { useEffect } from 'react';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import { useSharedPlayer } from '../../translation/speech/useSharedPlayer';
import { errorText } from '../../ui/member/errorText';
import type { WordExplanationResult } from './explanationRecords';
import { createReadAloud } from './readAloud';

export function useWordExplanationAudio(
  account: string | null,
  explanation: WordExplanationResult | null,
  language: LanguageCode,
) {
  const { text } = textsFor(language);
  const visible = useReadVisibility();
  const [playback, player] = useSharedPlayer({ releaseOnBackground: true });
  const [{ generating, failure }, reader] = useController(
    () => createReadAloud(account ? explanation : null, player),
    [player, account, explanation?.id, explanation?.translation, explanation?.targetLanguage],
  );
  useEffect(() => {
    if (!visible) reader.stop();
  }, [reader, visible]);

  let error = '';
  if (failure === 'noVoice') error = text('当前译文暂无可用朗读声音', 'ຍັງບໍ່ມີສຽງອ່ານສຳລັບຄຳແປນີ້');
  else if (failure) error = errorText(failure.error, text);
  else if (playback.state === 'error') {
    error = text('音频播放失败，点击重试', 'ຫຼິ້ນສຽງບໍ່ສຳເລັດ ແຕະເພື່ອລອງໃໝ່');
  }

  let state: PlaybackDisplayState = playback.state === 'ended' ? 'idle' : playback.state;
  if (generating) state = 'generating';
  else if (error) state = 'error';

  function play(): void {
    if (visible) void reader.play();
  }
  return { state, error, play };
}

import { createLatest } from '../../core/async/latest';
import { createRequestId } from '../../core/http/requestId';
import { createStore } from '../../core/state/store';
import { membershipApi } from '../../translation/jobs/membershipApi';
import type { SharedPlayer } from '../../translation/speech/sharedPlayer';
import { characterCount } from '../../ui/fields/textField';
import type { WordExplanationResult } from './explanationRecords';

interface ReadAloudState {
  readonly generating: boolean;
  readonly failure: 'noVoice' | { readonly error: unknown } | null;
}

type Spoken = Pick<WordExplanationResult, 'id' | 'translation' | 'targetLanguage'>;

/** Speaks one explanation's translation. It is synthesised once; later presses play it again. */
export function createReadAloud(spoken: Spoken | null, player: SharedPlayer) {
  const { getSnapshot, subscribe, update } = createStore<ReadAloudState>({
    generating: false,
    failure: null,
  });
  const attempts = createLatest();
  let choice: { voice: string; key: string } | undefined;
  let url: string | undefined;
  let replayed = false;

  async function synthesise({ id, translation, targetLanguage }: Spoken): Promise<void> {
    const { isCurrent } = attempts.begin();
    update({ generating: true });
    try {
      if (!choice) {
        const { items } = await membershipApi.voices();
        if (!isCurrent()) return;
        const voice = items.find(
          ({ language, maxCharacters }) =>
            language === targetLanguage && maxCharacters >= characterCount(translation),
        );
        if (!voice) return update({ failure: 'noVoice' });
        choice = { voice: voice.key, key: createRequestId() };
      }
      const { audioUrl } = await membershipApi.speak(translation, choice.voice, choice.key);
      if (!isCurrent()) return;
      url = audioUrl;
      await player.press(id, audioUrl);
    } catch (error) {
      if (isCurrent()) update({ failure: { error } });
    } finally {
      if (isCurrent()) update({ generating: false });
    }
  }

  function stop(): void {
    attempts.cancel();
    update({ generating: false });
    player.release();
  }

  return {
    getSnapshot,
    subscribe,
    stop,
    dispose: stop,
    async play(): Promise<void> {
      if (!spoken || getSnapshot().generating || player.getSnapshot().state === 'loading') return;
      update({ failure: null });
      // An address that fails when it is played again has probably expired, and its key would only
      // bring it back.
      if (replayed && player.getSnapshot().state === 'error') {
        url = undefined;
        choice = undefined;
      }
      replayed = url !== undefined;
      await (url ? player.press(spoken.id, url) : synthesise(spoken));
    },
  };
}

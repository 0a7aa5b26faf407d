import { membershipApi } from '../jobs/membershipApi';
import type { TranslationAudio } from '../jobs/translationTypes';
import type { ClipAddress } from './sharedPlayer';

interface SpeechAddressOptions {
  /** Asks for a new address whenever there is an id, though one is at hand. */
  readonly fresh?: boolean;
  readonly onFetched?: (audio: TranslationAudio) => void;
}

/** The address at hand, or a new one for the speech id: when there is none, or it has just failed. */
export function speechAddress(
  { speechId, audioUrl }: TranslationAudio,
  { fresh = false, onFetched }: SpeechAddressOptions = {},
): ClipAddress {
  return (again) => {
    if (!speechId || (audioUrl && !fresh && !again)) return audioUrl ?? '';
    return membershipApi.playTranslationSpeech(speechId).then((audio) => {
      onFetched?.(audio);
      return audio.audioUrl;
    });
  };
}

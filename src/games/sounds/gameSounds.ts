import complete from '../../../assets/sounds/learning-games/complete.wav';
import correct from '../../../assets/sounds/learning-games/correct.wav';
import tap from '../../../assets/sounds/learning-games/tap.wav';
import wrong from '../../../assets/sounds/learning-games/wrong.wav';
import { audioService } from '../../core/audio';
import { contentAudioActivity } from '../../core/audio/contentAudioActivity';
import { PREFERENCE_KEYS, preferencesStorage } from '../../core/storage';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { GameSoundEffects } from './GameSoundEffects';

const FILES = { tap, correct, wrong, complete };

export const gameSoundEffects = new GameSoundEffects({
  configurePlayback: () => audioService.configurePlaybackMode(),
  activateAudio: () => audioService.setAudioActive(true),
  createPlayer: (sound) =>
    audioService.createPlayer(FILES[sound], { keepAudioSessionActive: true }),
  readSwitch: () => preferencesStorage.getBoolean(PREFERENCE_KEYS.learningGameSound),
  storeSwitch: (on) => preferencesStorage.setBoolean(PREFERENCE_KEYS.learningGameSound, on),
  appState: currentAppState,
  onAppStateChange,
  contentAudio: contentAudioActivity,
});

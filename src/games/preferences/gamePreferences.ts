import type { GameStudyPreferences } from '../api/courseRecords';
import type { GameLanguage } from '../api/questionRecords';

export const defaultGamePreferences: GameStudyPreferences = {
  recognition: true,
  onboarded: false,
  spelling: false,
  handwriting: false,
  listeningMix: false,
};

export function toSave(chosen: GameStudyPreferences, language: GameLanguage): GameStudyPreferences {
  return {
    ...chosen,
    recognition: true,
    onboarded: true,
    handwriting: language === 'zh' && chosen.handwriting,
  };
}

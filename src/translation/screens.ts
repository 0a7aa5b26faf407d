import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { ConversationTranslationScreen } from './conversation/ConversationTranslationScreen';
import { FaceToFaceTranslationScreen } from './faceToFace/FaceToFaceTranslationScreen';
import { TranslationHubScreen } from './hub/TranslationHubScreen';
import { ProfessionalTranslateScreen } from './text/ProfessionalTranslateScreen';

const hub = () => TranslationHubScreen;

export const translationScreens: Screens<
  'TranslationHub' | 'ProfessionalTranslate' | 'ConversationTranslate' | 'FaceToFaceTranslate'
> = {
  TranslationHub: hub,
  ProfessionalTranslate: () => ProfessionalTranslateScreen,
  ConversationTranslate: () => ConversationTranslationScreen,
  FaceToFaceTranslate: () => FaceToFaceTranslationScreen,
};

export const translationTabPages: TabPages<'translate'> = { translate: hub };

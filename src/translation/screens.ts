import type { Screens, TabPages } from '../navigation/routes/screenLoader';

const hub = () =>
  (require('./hub/TranslationHubScreen') as typeof import('./hub/TranslationHubScreen'))
    .TranslationHubScreen;

export const translationScreens: Screens<
  'TranslationHub' | 'ProfessionalTranslate' | 'ConversationTranslate' | 'FaceToFaceTranslate'
> = {
  TranslationHub: hub,
  ProfessionalTranslate: () =>
    (
      require('./text/ProfessionalTranslateScreen') as typeof import('./text/ProfessionalTranslateScreen')
    ).ProfessionalTranslateScreen,
  ConversationTranslate: () =>
    (
      require('./conversation/ConversationTranslationScreen') as typeof import('./conversation/ConversationTranslationScreen')
    ).ConversationTranslationScreen,
  FaceToFaceTranslate: () =>
    (
      require('./faceToFace/FaceToFaceTranslationScreen') as typeof import('./faceToFace/FaceToFaceTranslationScreen')
    ).FaceToFaceTranslationScreen,
};

export const translationTabPages: TabPages<'translate'> = { translate: hub };

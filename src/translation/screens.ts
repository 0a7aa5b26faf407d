import {
  notBuilt,
  notBuiltTab,
  type Screens,
  type TabPages,
} from '../navigation/routes/screenLoader';

export const translationScreens: Screens<
  'TranslationHub' | 'ProfessionalTranslate' | 'ConversationTranslate' | 'FaceToFaceTranslate'
> = {
  TranslationHub: notBuilt('TranslationHub'),
  ProfessionalTranslate: notBuilt('ProfessionalTranslate'),
  ConversationTranslate: notBuilt('ConversationTranslate'),
  FaceToFaceTranslate: notBuilt('FaceToFaceTranslate'),
};

export const translationTabPages: TabPages<'translate'> = {
  translate: notBuiltTab('translate'),
};

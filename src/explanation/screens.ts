import type { Screens } from '../navigation/routes/screenLoader';

const collections = () =>
  require('./collections/CollectionsScreen') as typeof import('./collections/CollectionsScreen');
const bookmarks = () => collections().LearningCollectionsScreen;

export const explanationScreens: Screens<
  | 'Learning'
  | 'Dictionary'
  | 'DictionaryEntry'
  | 'DictionaryHistory'
  | 'Knowledge'
  | 'Bookmarks'
  | 'Wordbooks'
  | 'WordbookItems'
  | 'PhraseBook'
  | 'WordDetail'
  | 'TranslationFavorites'
  | 'WordExplanation'
  | 'WordExplanationHistory'
  | 'WordExplanationFavorites'
  | 'ImageTranslation'
  | 'ImageTranslationHistory'
> = {
  Learning: () =>
    (require('./myLearning/LearningScreen') as typeof import('./myLearning/LearningScreen'))
      .LearningScreen,
  Dictionary: () =>
    (require('./myLearning/DictionaryScreen') as typeof import('./myLearning/DictionaryScreen'))
      .DictionaryScreen,
  DictionaryEntry: () =>
    (
      require('./myLearning/DictionaryEntryScreen') as typeof import('./myLearning/DictionaryEntryScreen')
    ).DictionaryEntryScreen,
  DictionaryHistory: () =>
    (require('./myLearning/HistoryScreen') as typeof import('./myLearning/HistoryScreen'))
      .HistoryScreen,
  Knowledge: () =>
    (require('./myLearning/KnowledgeScreen') as typeof import('./myLearning/KnowledgeScreen'))
      .KnowledgeScreen,
  Bookmarks: bookmarks,
  Wordbooks: bookmarks,
  WordbookItems: bookmarks,
  PhraseBook: bookmarks,
  WordDetail: bookmarks,
  TranslationFavorites: () => collections().TranslationCollectionsScreen,
  WordExplanation: () =>
    (require('./words/WordExplanationScreen') as typeof import('./words/WordExplanationScreen'))
      .WordExplanationScreen,
  WordExplanationHistory: () =>
    (
      require('./words/WordExplanationHistoryScreen') as typeof import('./words/WordExplanationHistoryScreen')
    ).WordExplanationHistoryScreen,
  WordExplanationFavorites: () => collections().ExplanationCollectionsScreen,
  ImageTranslation: () =>
    (require('./image/ImageTranslationScreen') as typeof import('./image/ImageTranslationScreen'))
      .ImageTranslationScreen,
  ImageTranslationHistory: () =>
    (
      require('./image/ImageTranslationHistoryScreen') as typeof import('./image/ImageTranslationHistoryScreen')
    ).ImageTranslationHistoryScreen,
};

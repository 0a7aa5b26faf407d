import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

const bookmarks = notBuilt('Bookmarks');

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
  Learning: notBuilt('Learning'),
  Dictionary: notBuilt('Dictionary'),
  DictionaryEntry: notBuilt('DictionaryEntry'),
  DictionaryHistory: notBuilt('DictionaryHistory'),
  Knowledge: notBuilt('Knowledge'),
  Bookmarks: bookmarks,
  Wordbooks: bookmarks,
  WordbookItems: bookmarks,
  PhraseBook: bookmarks,
  WordDetail: bookmarks,
  TranslationFavorites: notBuilt('TranslationFavorites'),
  WordExplanation: notBuilt('WordExplanation'),
  WordExplanationHistory: notBuilt('WordExplanationHistory'),
  WordExplanationFavorites: notBuilt('WordExplanationFavorites'),
  ImageTranslation: notBuilt('ImageTranslation'),
  ImageTranslationHistory: notBuilt('ImageTranslationHistory'),
};

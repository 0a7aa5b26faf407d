/*
 * Ties sixteen route names to functions that return their screen components. The components are
 * imported at the top, so they load together with this module; a function only hands over what is
 * already there. Ten of the routes have a component of their own here, while the six others draw
 * on the shared collections module.
 */
import type { Screens } from '../navigation/routes/screenLoader';
import {
  BookmarksScreen,
  ExplanationCollectionsScreen,
  TranslationFavoritesScreen,
} from './collections/CollectionsScreen';
import { ImageTranslationHistoryScreen } from './image/ImageTranslationHistoryScreen';
import { ImageTranslationScreen } from './image/ImageTranslationScreen';
import { DictionaryEntryScreen } from './myLearning/DictionaryEntryScreen';
import { DictionaryScreen } from './myLearning/DictionaryScreen';
import { HistoryScreen } from './myLearning/HistoryScreen';
import { KnowledgeScreen } from './myLearning/KnowledgeScreen';
import { LearningScreen } from './myLearning/LearningScreen';
import { WordExplanationHistoryScreen } from './words/WordExplanationHistoryScreen';
import { WordExplanationScreen } from './words/WordExplanationScreen';

/**
 * Five routes share this function and so open the very same component. Nothing is passed on here
 * to tell them apart.
 */
const bookmarks = () => BookmarksScreen;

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
  Learning: () => LearningScreen,
  Dictionary: () => DictionaryScreen,
  DictionaryEntry: () => DictionaryEntryScreen,
  // The plain HistoryScreen belongs to the dictionary; explanations and image translations have
  // their own history routes below.
  DictionaryHistory: () => HistoryScreen,
  Knowledge: () => KnowledgeScreen,
  Bookmarks: bookmarks,
  Wordbooks: bookmarks,
  WordbookItems: bookmarks,
  PhraseBook: bookmarks,
  WordDetail: bookmarks,
  TranslationFavorites: () => TranslationFavoritesScreen,
  WordExplanation: () => WordExplanationScreen,
  WordExplanationHistory: () => WordExplanationHistoryScreen,
  // This one comes from the collections module, unlike the two explanation routes above it.
  WordExplanationFavorites: () => ExplanationCollectionsScreen,
  ImageTranslation: () => ImageTranslationScreen,
  ImageTranslationHistory: () => ImageTranslationHistoryScreen,
};

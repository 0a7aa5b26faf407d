// How Expo's modules answer, after their Kotlin; only what the flows and their screens ask for.
import { audioAnswers } from './audio';
import { fileAnswers } from './files';
import { locationAnswers } from './location';
import { messageAnswers } from './messages';
import { pictureAnswers } from './pictures';
import { storageAnswers } from './storage';
import { systemAnswers } from './system';

export const expoAnswers: Record<string, object> = {
  ...audioAnswers,
  ...fileAnswers,
  ...locationAnswers,
  ...messageAnswers,
  ...pictureAnswers,
  ...storageAnswers,
  ...systemAnswers,
};

import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { LearningRoute } from '../../navigation/routes/params';

/** The learning tab has a page of its own for each language that can be learnt. */
export const learningRouteFor = (learnt: LanguageCode): LearningRoute =>
  learnt === 'zh' ? 'learn-zh' : 'learn-lao';

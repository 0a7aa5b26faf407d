// What the forms of the profile and of the filters cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { listOf, maybeTexts, textList } from '../../core/http/shapeParts';

export const isCatalog = fits(
  z.object({
    interests: listOf(maybeTexts('name_zh', 'name_lo')),
    prompt_templates: listOf(maybeTexts('question_zh', 'question_lo')),
  }),
);

/**
 * The three lists are demanded; the ages and the version are not checked here.
 */
export const isPreferences = fits(
  z.object({ genders: textList, countries: textList, goals: textList }),
);

/**
 * Demands that `filters` is an object and leaves its members, the sort and the version unchecked.
 */
export const isPartnerSettings = fits(z.object({ settings: z.object({ filters: z.object({}) }) }));

/**
 * Paging members are not checked.
 */
export const isRegionPage = fits(
  z.object({ items: listOf(maybeTexts('name', 'name_zh', 'name_lo')) }),
);

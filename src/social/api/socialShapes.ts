// What the answers of the social service must hold, because the screens cannot do without it.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { listOf, textList } from '../../core/http/shapeParts';
import { regionShape } from './discoveryRecords';
import { commentShape, postShape } from './postRecords';
import { catalogShape, profileShape } from './profileRecords';

const pagination = z.object({});
const pageOf = (item: z.ZodType) => fits(z.object({ items: z.array(item), pagination }));

export const isProfile = fits(profileShape);
export const isOwnProfile = fits(z.object({ profile: profileShape.nullish() }));
export const isProfilePage = pageOf(profileShape);
export const isPost = fits(postShape);
export const isPostPage = pageOf(postShape);
export const isCommentPage = pageOf(commentShape);
export const isDistanceList = fits(z.object({ items: listOf({}) }));

export const isCatalog = fits(catalogShape);
export const isPreferences = fits(
  z.object({ genders: textList, countries: textList, goals: textList }),
);
export const isPartnerSettings = fits(z.object({ settings: z.object({ filters: z.object({}) }) }));
export const isRegionPage = fits(z.object({ items: z.array(regionShape) }));

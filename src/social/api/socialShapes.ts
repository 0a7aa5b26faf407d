// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  drawables,
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
  text,
} from '../../core/http/shapeParts';

const photos = maybeListOf({});
const author = maybe({ display_name: maybeText, photos });
const interest = maybeTexts('name_zh', 'name_lo');
const question = maybeTexts('question_zh', 'question_lo');

const profile = z.object({
  id: text,
  ...maybeTexts('display_name', 'birth_date', 'country_code', 'region', 'city'),
  ...maybeTexts('occupation', 'education_level', 'bio', 'relationship_goal'),
  ...drawables('age', 'completeness_score'),
  relationship_goals: maybeTextList,
  languages: maybeListOf({ language_code: maybeText }),
  interests: maybeListOf(interest),
  photos,
  prompts: maybeListOf({ ...question, answer: maybeText }),
  eligibility: maybe({ reasons: maybeTextList }),
});

const post = z.object({
  id: text,
  author,
  ...maybeTexts('content', 'location_name'),
  ...drawables('like_count', 'comment_count'),
  media: maybeListOf(maybeTexts('caption', 'alt_text')),
});

const comment = z.object({ id: text, author, content: maybeText });

const pagination = z.object({});
const pageOf = (item: z.ZodType) => fits(z.object({ items: z.array(item), pagination }));

export const isProfile = fits(profile);
export const isOwnProfile = fits(z.object({ profile: profile.nullish() }));
export const isProfilePage = pageOf(profile);
export const isPost = fits(post);
export const isPostPage = pageOf(post);
export const isCommentPage = pageOf(comment);
export const isDistanceList = fits(z.object({ items: listOf({}) }));

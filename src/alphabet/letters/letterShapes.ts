// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { listOf, maybe, maybeTexts, text } from '../../core/http/shapeParts';

export const isLetterList = fits(
  z.object({
    items: listOf({
      unicodeChar: text,
      ...maybeTexts('ipaPhonetic', 'name'),
      example: maybe(maybeTexts('text', 'hint')),
    }),
  }),
);

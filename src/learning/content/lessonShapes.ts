// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  byKind,
  drawable,
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTexts,
  text,
} from '../../core/http/shapeParts';
import { audioShape } from '../data/audioShape';

const glyphShape = maybe({ glyphs: listOf({ path: text }) });

const plainMaterial = {
  display: text,
  ...maybeTexts('phonetic', 'romanization', 'name'),
  meanings: listOf({ definition: text }),
  translations: maybeListOf({ text }),
  audio: audioShape,
};

const material = maybe({
  ...plainMaterial,
  letterTeaching: maybe({
    displayForm: maybeText,
    displayGlyphs: glyphShape,
    examples: listOf({ material: maybe(plainMaterial), glyphs: glyphShape, hint: maybeText }),
  }),
  spellingTeaching: maybe({
    components: listOf({ display: maybeText, glyphs: glyphShape, syllableGlyphs: glyphShape }),
  }),
  hanziTeaching: maybe({ strokeCount: drawable }),
});

const item = byKind(
  'type',
  {
    text: { body: text, image: maybe({ url: maybeText }) },
    dialogue: { roles: listOf({ name: maybeText }), lines: listOf({ roleKey: text, material }) },
  },
  { material },
);

const heading = maybeTexts('title', 'description');

export const isLesson = fits(
  z.object({ ...heading, sections: listOf({ ...heading, items: z.array(item) }) }),
);

export const isPinyinPage = fits(
  z.object({
    items: listOf({ material: z.object(plainMaterial), lessons: listOf({ title: maybeText }) }),
  }),
);

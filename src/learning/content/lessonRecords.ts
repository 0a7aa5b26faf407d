// A lesson as the server gives it. It never passes the `material` schema, which would drop the
// teaching fields.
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
  rowsOf,
  text,
} from '../../core/http/shapeParts';
import { audioShape } from '../data/audioShape';
import type { LearningMaterial } from '../data/material';
import { curriculumImage, type PresentationKind } from './courseRecords';

const drawing = z.object({ glyphs: listOf({ path: text }) });

export interface TeachingGlyphShape extends z.infer<typeof drawing> {
  readonly width: number;
  readonly height: number;
  readonly unitsPerEm: number;
  readonly glyphs: {
    /** Vector path data in font units. */
    readonly path: string;
    readonly x: number;
    readonly y: number;
    /** The part that is being taught. */
    readonly highlighted: boolean;
  }[];
}

const glyphs = z.custom<TeachingGlyphShape>(fits(drawing)).nullish();

export type LetterClass =
  | 'consonant'
  | 'vowel'
  | 'vowel_short'
  | 'vowel_long'
  | 'cons_middle'
  | 'cons_high'
  | 'cons_low'
  | 'tone_mark'
  | 'symbol_tone'
  | 'other';

const plain = z.object({
  display: text,
  /** The name is a letter's, or a note shown under the material. */
  ...maybeTexts('phonetic', 'romanization', 'name'),
  meanings: listOf({ definition: text }),
  translations: maybeListOf({ text }),
  audio: audioShape,
});

/** What is shown and heard of any piece of a lesson. */
export interface PlainMaterial extends z.infer<typeof plain> {
  readonly type: string;
  readonly language: LearningMaterial['language'];
  readonly meanings: LearningMaterial['meanings'];
  readonly translations?: LearningMaterial['translations'] | null;
  readonly classification?: LetterClass;
}

export const plainMaterial = z.custom<PlainMaterial>(fits(plain));

const letterExample = z.object({
  material: plainMaterial.nullish(),
  glyphs,
  hint: maybeText,
});

interface LetterExample extends z.infer<typeof letterExample> {
  readonly key: string;
}

const letterTeaching = z.object({
  /** "◌" marks the place of the initial consonant, "X" that of the final one. */
  displayForm: maybeText,
  displayGlyphs: glyphs,
  examples: z.array(letterExample),
});

export interface LetterTeaching extends z.infer<typeof letterTeaching> {
  readonly examples: LetterExample[];
}

const spellingComponent = z.object({ display: maybeText, glyphs, syllableGlyphs: glyphs });

interface SpellingComponent extends z.infer<typeof spellingComponent> {
  readonly entityId: string;
  /** "vowel"; anything else is a consonant. */
  readonly letterType: string;
}

const lessonMaterial = plain.extend({
  letterTeaching: letterTeaching.nullish(),
  spellingTeaching: maybe({ components: z.array(spellingComponent) }),
  hanziTeaching: maybe({ strokeCount: drawable }),
});

export interface LessonMaterial extends PlainMaterial {
  readonly letterTeaching?: LetterTeaching | null;
  readonly spellingTeaching?: { readonly components: SpellingComponent[] } | null;
  readonly hanziTeaching?: z.infer<typeof lessonMaterial>['hanziTeaching'];
}

const material = z.custom<LessonMaterial>(fits(lessonMaterial)).nullish();

interface Placed {
  /** Readers use the position where it is absent. */
  readonly instanceId?: string;
  readonly position: number;
}

const contentItem = z.object({ material });

export interface ContentItem extends Placed, z.infer<typeof contentItem> {
  readonly type: 'content' | 'letter';
  readonly entityId: string;
  readonly revisionId: string;
}

const role = z.object({ name: maybeText });

export interface DialogueRole extends z.infer<typeof role> {
  readonly key: string;
  /** When set, a line's sound is renewed by reading the lesson again just before it plays. */
  readonly audioRole?: string;
}

const line = z.object({ roleKey: text, material });

export interface DialogueLine extends z.infer<typeof line> {
  readonly instanceId?: string;
  readonly entityId: string;
  readonly revisionId: string;
}

const dialogueItem = z.object({ roles: z.array(role), lines: z.array(line) });

export interface DialogueItem extends Placed, z.infer<typeof dialogueItem> {
  readonly type: 'dialogue';
  readonly roles: DialogueRole[];
  readonly lines: DialogueLine[];
}

export interface ExerciseItem extends Placed {
  readonly type: 'exercise';
  readonly entityId: string;
  readonly revisionId: string;
}

const textItem = z.object({ body: text, image: curriculumImage });

export interface TextItem extends Placed, z.infer<typeof textItem> {
  readonly type: 'text';
  /** An asset id without its image is shown as unavailable. */
  readonly imageAssetId: string | null;
}

export type LessonItem = ContentItem | DialogueItem | ExerciseItem | TextItem;

const item = byKind(
  'type',
  { text: textItem.shape, dialogue: dialogueItem.shape },
  contentItem.shape,
);

const heading = maybeTexts('title', 'description');

const section = z.looseObject({ ...heading, items: rowsOf(item) });

export interface LessonSection extends Placed, z.infer<z.ZodObject<typeof heading>> {
  readonly type: 'introduction' | 'knowledge' | 'example' | 'practice' | 'summary' | 'custom';
  readonly items: readonly LessonItem[];
}

/** One item or section that cannot be read leaves the rest of its lesson to be learned. */
export const lesson = z.looseObject({ ...heading, sections: rowsOf(section) });

export interface LessonDocument extends z.infer<z.ZodObject<typeof heading>> {
  readonly id: string;
  /** Progress records carry it. */
  readonly revisionId: string;
  /** Absent means standard. */
  readonly presentationKind?: PresentationKind;
  readonly lessonMode?: string | null;
  readonly sections: readonly LessonSection[];
}

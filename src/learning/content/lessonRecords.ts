// A lesson as the server gives it. It never passes the `material` schema, which would drop the
// teaching fields.
import type { LearningMaterial } from '../data/material';
import type { CurriculumImage, PresentationKind } from './courseRecords';

export interface TeachingGlyphShape {
  readonly width: number;
  readonly height: number;
  readonly unitsPerEm: number;
  readonly glyphs: readonly {
    /** Vector path data in font units. */
    readonly path: string;
    readonly x: number;
    readonly y: number;
    /** The part that is being taught. */
    readonly highlighted: boolean;
  }[];
}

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

export interface LetterTeaching {
  /** "◌" marks the place of the initial consonant, "X" that of the final one. */
  readonly displayForm: string;
  readonly displayGlyphs: TeachingGlyphShape | null;
  readonly examples: readonly {
    readonly key: string;
    readonly material: LessonMaterial | null;
    readonly glyphs: TeachingGlyphShape | null;
    readonly hint: string | null;
  }[];
}

export interface SpellingComponent {
  readonly entityId: string;
  readonly display: string;
  readonly glyphs: TeachingGlyphShape | null;
  readonly syllableGlyphs?: TeachingGlyphShape;
  /** "vowel"; anything else is a consonant. */
  readonly letterType: string;
}

export interface LessonMaterial extends LearningMaterial {
  /** A letter's name, or a note shown under the material. */
  readonly name?: string | null;
  readonly classification?: LetterClass;
  readonly letterTeaching?: LetterTeaching;
  readonly spellingTeaching?: { readonly components: readonly SpellingComponent[] };
  readonly hanziTeaching?: { readonly strokeCount: number };
}

interface Placed {
  /** Readers use the position where it is absent. */
  readonly instanceId?: string;
  readonly position: number;
}

export interface ContentItem extends Placed {
  readonly type: 'content' | 'letter';
  readonly entityId: string;
  readonly revisionId: string;
  readonly material: LessonMaterial | null;
}

export interface DialogueRole {
  readonly key: string;
  readonly name: string;
  /** When set, a line's sound is renewed by reading the lesson again just before it plays. */
  readonly audioRole?: string;
}

export interface DialogueLine {
  readonly instanceId?: string;
  readonly entityId: string;
  readonly revisionId: string;
  readonly roleKey: string;
  readonly material: LessonMaterial | null;
}

export interface DialogueItem extends Placed {
  readonly type: 'dialogue';
  readonly roles: readonly DialogueRole[];
  readonly lines: readonly DialogueLine[];
}

export interface ExerciseItem extends Placed {
  readonly type: 'exercise';
  readonly entityId: string;
  readonly revisionId: string;
}

export interface TextItem extends Placed {
  readonly type: 'text';
  readonly body: string;
  readonly imageAssetId: string | null;
  /** An asset id without its image is shown as unavailable. */
  readonly image?: CurriculumImage;
}

export type LessonItem = ContentItem | DialogueItem | ExerciseItem | TextItem;

export interface LessonSection extends Placed {
  readonly type: 'introduction' | 'knowledge' | 'example' | 'practice' | 'summary' | 'custom';
  readonly title: string;
  readonly description?: string;
  readonly items: readonly LessonItem[];
}

export interface LessonDocument {
  readonly id: string;
  /** Progress records carry it. */
  readonly revisionId: string;
  readonly title: string;
  readonly description?: string;
  /** Absent means standard. */
  readonly presentationKind?: PresentationKind;
  readonly lessonMode?: string | null;
  readonly sections: readonly LessonSection[];
}

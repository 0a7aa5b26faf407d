// Courses as the server gives them. `position` and `sortOrder` say in which order
// things are shown, and the lists need not come in that order.

export interface CurriculumImage {
  readonly assetId: string;
  /** "ready" when the picture can be shown; only then are address and size given. */
  readonly status: string;
  readonly url?: string;
  readonly width?: number;
  readonly height?: number;
}

export type PresentationKind = 'standard' | 'alphabet_reading' | 'situational_dialogue';

export type CourseCategory = 'pinyin' | 'basic_expression';

export interface CourseSummary {
  readonly id: string;
  readonly title: string;
  readonly subtitle: string | null;
  readonly coverImage?: CurriculumImage;
  readonly presentationKind: PresentationKind;
  readonly scenarioCategory?: string;
  readonly sortOrder?: number;
  readonly lessonCount?: number;
}

export interface OutlineLesson {
  readonly id: string;
  readonly title: string;
  readonly position: number;
  /** "recognition" teaches new letters; any other text reads syllables of letters already learned. */
  readonly lessonMode?: string | null;
  readonly newLetterCount?: number;
}

export interface OutlineUnit {
  readonly id: string;
  readonly sortOrder: number;
  readonly title: string;
  readonly lessonIds: readonly string[];
}

export interface OutlineStage {
  readonly id: string;
  readonly sortOrder: number;
  readonly title: string;
  readonly units: readonly OutlineUnit[];
}

export interface CourseOutline {
  readonly course: Pick<CourseSummary, 'id' | 'title' | 'coverImage'>;
  readonly lessons?: readonly OutlineLesson[];
  /** Read when `lessons` is absent. */
  readonly units?: readonly {
    readonly position: number;
    readonly lessons: readonly OutlineLesson[];
  }[];
  /** When not empty, the course is shown as a directory over the flat `lessons`. */
  readonly stages?: readonly OutlineStage[];
  /** Where the directory opens. */
  readonly location?: { readonly stageId: string; readonly unitId: string };
}

import type {
  ContentItem,
  DialogueItem,
  LessonDocument,
} from '../../learning/content/lessonRecords';

interface LessonDialogue {
  readonly id: string;
  readonly sectionId: string | undefined;
  /** Of its section. */
  readonly title: string | null | undefined;
  readonly item: DialogueItem;
}

interface LessonExpression {
  readonly id: string;
  readonly sectionId: string | undefined;
  readonly item: ContentItem;
}

const placedItems = (document: LessonDocument | undefined) =>
  (document?.sections ?? []).flatMap((section, s) =>
    section.items.map((item, i) => ({ section, item, place: `${s}:${i}` })),
  );

export const lessonDialogues = (document: LessonDocument | undefined): LessonDialogue[] =>
  placedItems(document).flatMap(({ section: { instanceId, title }, item, place }) =>
    item.type === 'dialogue' && item.lines.length > 0
      ? [{ id: item.instanceId ?? place, sectionId: instanceId, title, item }]
      : [],
  );

export const lessonExpressions = (document: LessonDocument | undefined): LessonExpression[] =>
  placedItems(document).flatMap(({ section, item, place }) =>
    item.type === 'content' && (!item.material || item.material.language === 'lo')
      ? [{ id: item.instanceId ?? `expression:${place}`, sectionId: section.instanceId, item }]
      : [],
  );

export const hasSceneContent = (document: LessonDocument): boolean =>
  lessonDialogues(document).length > 0 || lessonExpressions(document).length > 0;

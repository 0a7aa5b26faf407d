import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import type {
  DialogueLine,
  DialogueRole,
  LessonDocument,
} from '../../learning/content/lessonRecords';
import { meaningsIn } from '../../learning/data/materialTexts';
import type { DialogueLineItem } from '../player/dialogueRecords';
import { lessonDialogues, lessonExpressions } from '../scenes/lessonContent';
import { lessonCopy } from './lessonCopy';

/** One playable unit of the shown list. */
export interface DialogueSource {
  readonly id: string;
  readonly sectionId: string | undefined;
  readonly line: DialogueLine;
  readonly roles: readonly DialogueRole[];
}

export type LessonMode = 'dialogue' | 'expressions';

export const isSentence = ({ material }: Pick<DialogueLine, 'material'>): boolean =>
  material?.type === 'lo_sentence';

function collectDialogueSources(
  document: LessonDocument | undefined,
  dialogueIndex: number,
  expressionView: boolean,
): DialogueSource[] {
  const dialogue = lessonDialogues(document)[dialogueIndex];
  if (expressionView || !dialogue) {
    return lessonExpressions(document)
      .filter(({ item }) => expressionView || isSentence(item))
      .map(({ id, sectionId, item }) => ({
        id,
        sectionId,
        line: { ...item, roleKey: 'expression' },
        roles: [],
      }));
  }
  return dialogue.item.lines.map((line, index) => ({
    id: line.instanceId ?? `${dialogue.id}:${index}:${line.entityId}`,
    sectionId: dialogue.sectionId,
    line,
    roles: dialogue.item.roles,
  }));
}

/** What a lesson shows under a tab and with one of its dialogues chosen. */
export function lessonShape(
  document: LessonDocument | undefined,
  mode: LessonMode,
  dialogueIndex: number,
) {
  const dialogues = lessonDialogues(document);
  const expressions = lessonExpressions(document);
  const noDialogue = dialogues.length === 0;
  const hasExpressions = expressions.length > 0;
  const forced = noDialogue && hasExpressions && !expressions.some(({ item }) => isSentence(item));
  const expressionView = mode === 'expressions' || forced;
  const sources = collectDialogueSources(document, dialogueIndex, expressionView);
  return { dialogues, noDialogue, hasExpressions, forced, expressionView, sources };
}

export type LessonShape = ReturnType<typeof lessonShape>;

export function lineItems(shape: LessonShape, language: LanguageCode): DialogueLineItem[] {
  const { pick } = textsFor(language);
  return shape.sources.map(({ id, line, roles }) => {
    const { material, roleKey } = line;
    const place = roles.findIndex(({ key }) => key === roleKey);
    const translation = material?.translations?.find(
      (each) => each.language === 'zh' && each.isPrimary,
    );
    const kind = pick(material?.type === 'lo_word' ? lessonCopy.word : lessonCopy.sentence);
    return {
      id,
      content_id: line.entityId,
      lao: material?.display ?? pick(lessonCopy.missing),
      chinese: translation?.text ?? (material ? meaningsIn(material, 'zh')[0] : undefined),
      phonetic: material?.romanization ?? material?.phonetic ?? undefined,
      hasAudio: material?.audio.status === 'available',
      canDecompose: isSentence(line),
      roleLabel: shape.expressionView || shape.noDialogue ? kind : (roles[place]?.name ?? roleKey),
      roleMarker: place < 0 ? undefined : String.fromCharCode(65 + place),
      right: place % 2 === 1,
    };
  });
}

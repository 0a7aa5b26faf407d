import type { LanguageCode } from '../../core/i18n/languageProfile';
import type {
  ContentItem,
  LessonDocument,
  LessonSection,
} from '../../learning/content/lessonRecords';
import { byPosition } from '../material/lessonOrder';

export const sentenceStages = ['start', 'expressions', 'practice', 'scenes', 'summary'] as const;

export type SentenceStage = (typeof sentenceStages)[number];

const LAO_LETTER = /[\u0e80-\u0eff]/;

/** The lines of one language out of a text written in both. */
export function sentenceCopy(text: string, language: LanguageCode): string {
  const parts = text.split(text.includes('\n') || !LAO_LETTER.test(text) ? '\n' : ' · ');
  if (parts.length < 2) return text;
  const kept = parts.filter((part) => LAO_LETTER.test(part) === (language === 'lo'));
  return kept.join('\n').trim() || text;
}

const references = ({ items }: LessonSection): ContentItem[] =>
  byPosition(items).filter(
    (item): item is ContentItem => item.type === 'content' && item.material?.type === 'zh_sentence',
  );

export function isChineseSentenceLesson({ presentationKind, sections }: LessonDocument): boolean {
  const isVoiced = sections.some(({ items }) =>
    items.some((item) => item.type === 'dialogue' && item.roles.some(({ audioRole }) => audioRole)),
  );
  if ((presentationKind || 'standard') !== 'standard' || isVoiced) return false;
  return sections
    .filter(({ type }) => type === 'knowledge')
    .flatMap(references)
    .some(({ material }) => material?.language === 'zh');
}

export function sentenceLessonModel(lesson: LessonDocument) {
  const sections = byPosition(lesson.sections);
  const ofType = (wanted: LessonSection['type']) => sections.filter(({ type }) => type === wanted);
  const practice = ofType('practice');
  const practiceStart = practice[0]?.position ?? Number.POSITIVE_INFINITY;
  const introduction = ofType('introduction');
  const expressions = ofType('knowledge');
  const comparison = ofType('example').filter(({ position }) => position < practiceStart);
  const scenes = ofType('example').filter(({ position }) => position > practiceStart);
  const help = ofType('custom');
  const summary = ofType('summary');
  const anchors = {
    start: introduction,
    expressions,
    practice,
    scenes: [...scenes, ...help],
    summary,
  };
  const shown = { ...anchors, expressions: [...expressions, ...comparison] };
  const core = new Map(expressions.flatMap(references).map((item) => [item.entityId, item]));
  return {
    sections,
    introduction,
    expressions,
    comparison,
    practice,
    scenes,
    help,
    summary,
    core: [...core.values()],
    references,
    stageOf: (sectionId: string): SentenceStage =>
      sentenceStages.find((stage) => shown[stage].some((one) => one.instanceId === sectionId)) ??
      'start',
    anchor: (stage: SentenceStage, index = 0): LessonSection | undefined => anchors[stage][index],
  };
}

export type SentenceLessonModel = ReturnType<typeof sentenceLessonModel>;

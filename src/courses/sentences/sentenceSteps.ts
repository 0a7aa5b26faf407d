import type { TextPair } from '../../core/i18n/useText';
import type { LessonSection } from '../../learning/content/lessonRecords';
import type { LessonProgressState } from '../../learning/progress/lessonProgress';
import type { LessonPosition } from '../../learning/progress/progressRecords';
import type { ScrollMetrics } from '../progress/readingPlace';
import {
  type SentenceLessonModel,
  type SentenceStage,
  sentenceStages,
} from './sentenceLessonModel';
import { sentenceTexts } from './sentenceTexts';

const END_TOLERANCE = 16;

/** One page of the lesson, with what the learner has done on it. */
export interface Step {
  readonly stage: SentenceStage;
  readonly index: number;
  /** The entity of the reply chosen in a scene. */
  readonly reply: string | null;
  readonly confirmed: boolean;
  readonly endSeen: boolean;
}

export const stepAt = (stage: SentenceStage, index = 0): Step => ({
  stage,
  index,
  reply: null,
  confirmed: false,
  endSeen: false,
});

/** The sections of a stage that shows one of them at a time. */
export const pagesOf = (model: SentenceLessonModel, stage: SentenceStage): LessonSection[] =>
  stage === 'start' || stage === 'summary' ? [] : model[stage];

export const isLastPage = (model: SentenceLessonModel, { stage, index }: Step): boolean =>
  index + 1 >= pagesOf(model, stage).length;

export function repliesOf(model: SentenceLessonModel, { stage, index }: Step) {
  const scene = stage === 'scenes' ? model.scenes[index] : undefined;
  return scene ? model.references(scene) : [];
}

export const sentReply = (model: SentenceLessonModel, step: Step) =>
  repliesOf(model, step).find(({ entityId }) => step.confirmed && entityId === step.reply);

export function resumedStep(
  model: SentenceLessonModel,
  saved: Pick<LessonPosition, 'sectionId' | 'itemId'>,
): Step {
  const stage = model.stageOf(saved.sectionId);
  const index = pagesOf(model, stage).findIndex(({ instanceId }) => instanceId === saved.sectionId);
  if (index < 0) return stepAt(stage);
  const step = stepAt(stage, index);
  const reply = repliesOf(model, step).find(({ instanceId }) => instanceId === saved.itemId);
  return reply ? { ...step, reply: reply.entityId, confirmed: true } : step;
}

export function positionOf(model: SentenceLessonModel, step: Step) {
  const section =
    model.anchor(step.stage, step.index) ?? model.anchor(step.stage) ?? model.sections[0];
  return {
    sectionId: section?.instanceId,
    itemId: sentReply(model, step)?.instanceId ?? null,
    reachedEnd: step.stage === 'summary' && step.endSeen,
  };
}

export function previousStep({ stage, index }: Step): Step {
  if (index > 0) return stepAt(stage, index - 1);
  return stepAt(sentenceStages[sentenceStages.indexOf(stage) - 1] ?? 'start');
}

const ONWARD = {
  start: [sentenceTexts.begin, sentenceTexts.begin, 'expressions'],
  expressions: [sentenceTexts.nextExpression, sentenceTexts.toPractice, 'practice'],
  practice: [sentenceTexts.nextPractice, sentenceTexts.toScenes, 'scenes'],
  scenes: [sentenceTexts.nextScene, sentenceTexts.toSummary, 'summary'],
} as const;

/** The way on from a page; the summary has none. */
export function onward(
  model: SentenceLessonModel,
  step: Step,
): { title: TextPair; to: Step } | null {
  if (step.stage === 'summary') return null;
  const [within, beyond, nextStage] = ONWARD[step.stage];
  return isLastPage(model, step)
    ? { title: beyond, to: stepAt(nextStage) }
    : { title: within, to: stepAt(step.stage, step.index + 1) };
}

export const showsEnd = ({ y, viewport, content }: ScrollMetrics): boolean =>
  viewport > 0 && content > 0 && y + viewport >= content - END_TOLERANCE;

/** A refused record stays queued for good, so only a queue that is moving is waited for. */
export const mayComplete = (
  progress: Pick<LessonProgressState, 'ready' | 'reachedEnd' | 'pending' | 'error'>,
): boolean =>
  progress.ready && progress.reachedEnd && (!progress.pending || Boolean(progress.error));

import type { GameAttempt } from '../api/attemptRecords';
import type { GameLesson } from '../api/courseRecords';
import { type GameStudyMaterial, USAGE_NOTE } from '../api/knowledgeRecords';

export interface LessonRoute {
  readonly courseId: string;
  readonly lessonId: string;
  readonly mode: string;
  readonly questionKind?: string | undefined;
  readonly attemptId?: string | undefined;
}

/** In which mode the lesson would start, and whether it can. */
export function lessonReadiness(lesson: GameLesson | undefined, route: LessonRoute) {
  const { questionKind } = route;
  const asTest = route.mode === 'practice' && !questionKind && lesson?.capabilities?.assessment;
  const mode = asTest ? 'learn' : route.mode;
  const entry = lesson?.availability?.[mode];
  const canStart = questionKind
    ? lesson?.kinds.includes(questionKind)
    : (entry?.canStart ?? lesson?.canStart);
  const issues = entry?.preparationIssues ?? lesson?.preparationIssues ?? [];
  return { mode, canStart: canStart === true, abilities: issues.map(({ ability }) => ability) };
}

/** The journey's own last answer, until a read of the same attempt has caught up with it. */
export function shownAttempt(adopted: GameAttempt | undefined, cached: GameAttempt | undefined) {
  return adopted && (cached?.id !== adopted.id || adopted.version > cached.version)
    ? adopted
    : cached;
}

export const isAsking = ({ phase }: GameAttempt) => phase === 'question' || phase === 'feedback';

export const nextItemToLearn = ({ knowledge, learnedKnowledgeIds }: GameAttempt) =>
  knowledge.find(({ id }) => !learnedKnowledgeIds.includes(id));

export const vocabularyOf = ({ knowledge }: GameAttempt) =>
  knowledge.filter(({ details }) => details?.vocabularyCard);

export const vocabularyCount = (attempt: GameAttempt | undefined) =>
  attempt?.mode === 'learn' ? vocabularyOf(attempt).length : 0;

export const teachingOf = (attempt: GameAttempt | undefined) =>
  attempt?.phase === 'teaching' ? attempt.study?.teaching : undefined;

/** Of the questions that the lesson began with. */
export const baseOf = ({ progress: { baseCompleted, baseTotal } }: GameAttempt) => ({
  completed: Number(baseCompleted ?? 0),
  total: Number(baseTotal ?? 0),
});

export function lessonProgress(attempt: GameAttempt, pageIndex: number) {
  const words = vocabularyCount(attempt);
  const { completed, total } = baseOf(attempt);
  return {
    completed: attempt.phase === 'teaching' ? pageIndex : words + completed,
    total: words + total,
  };
}

export function questionNumber(attempt: GameAttempt): number {
  const { completed, total } = baseOf(attempt);
  return Math.min(total, completed + (attempt.feedback?.questionComplete ? 0 : 1));
}

export function isSkippable(attempt: GameAttempt): boolean {
  const { question, feedback, capabilities } = attempt;
  if (!question || !isAsking(attempt) || feedback?.questionComplete) return false;
  return capabilities?.skipQuestionKinds.includes(question.kind) ?? false;
}

export function stepKey(attempt: GameAttempt): string {
  if (attempt.phase === 'teaching') {
    return `${attempt.id}:teaching:${attempt.study?.groupId ?? nextItemToLearn(attempt)?.id}`;
  }
  return `${attempt.id}:${isAsking(attempt) ? attempt.question?.id : attempt.phase}`;
}

/** The sound of what a command brought about; one that changed nothing has none. */
export function outcomeSound(
  sent: GameAttempt,
  answered: boolean,
  { version, phase, result, feedback }: GameAttempt,
) {
  if (version <= sent.version) return null;
  if (phase === 'completed' && result?.status !== 'ended_without_pass') return 'complete';
  if (answered && feedback?.outcome === 'correct') return 'correct';
  return answered && feedback?.outcome === 'incorrect' ? 'wrong' : null;
}

/**
 * Where a learner goes on after a round; nowhere as long as the lesson isn't finished, since the next may
 * then be closed. A round of one kind of questions finishes none, and one that was left and taken up
 * again doesn't tell whether it is such a round.
 */
export function lessonAfter(
  { phase, mode, result, completedBefore, nextLesson }: GameAttempt,
  { questionKind, attemptId }: LessonRoute,
) {
  const mayBeOfOneKind = Boolean(questionKind || (attemptId && mode !== 'learn'));
  const isFinished = result?.status !== 'ended_without_pass' && !mayBeOfOneKind;
  return phase === 'completed' && (completedBefore || isFinished) ? nextLesson : undefined;
}

/** A page a word, with the texts that lead up to it and the usage notes that follow it. */
export function teachingPages(materials: readonly GameStudyMaterial[]): GameStudyMaterial[][] {
  const pages: GameStudyMaterial[][] = [];
  const waiting: GameStudyMaterial[] = [];
  for (const item of materials) {
    if (item.itemType === 'text') {
      ((item.body.startsWith(USAGE_NOTE) && pages.at(-1)) || waiting).push(item);
    } else if (item.itemType === 'content') {
      const type = item.material.details?.contentType;
      if (type !== 'lo_sentence' && type !== 'zh_sentence')
        pages.push([...waiting.splice(0), item]);
    }
  }
  if (pages.length === 0) return waiting.length > 0 ? [waiting] : [];
  pages.at(-1)?.push(...waiting);
  return pages;
}

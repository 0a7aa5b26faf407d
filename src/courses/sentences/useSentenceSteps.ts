import { useEffect, useEffectEvent, useState } from 'react';
import type { LessonProgressHandle } from '../../learning/progress/lessonProgress';
import type { SentenceLessonModel } from './sentenceLessonModel';
import { positionOf, resumedStep, type Step, stepAt } from './sentenceSteps';

/** The page on screen: restored from the reading position, unless the learner was quicker. */
export function useSentenceSteps(model: SentenceLessonModel, progress: LessonProgressHandle) {
  // Every visit is a page of its own, so that one chosen again is measured again.
  const [{ step, visit }, setShown] = useState({ step: stepAt('start'), visit: 0 });
  const [restored, setRestored] = useState(false);
  const { ready, resumePosition, position } = progress;

  /** The place is the learner's from now on. */
  const stay = () => setRestored(true);
  function show(next: Step): void {
    stay();
    setShown((before) => ({ step: next, visit: before.visit + 1 }));
  }
  const change = (part: Partial<Step>) =>
    setShown((before) => ({ ...before, step: { ...before.step, ...part } }));

  const restore = useEffectEvent(() => {
    const saved = resumePosition && resumedStep(model, resumePosition);
    // The place that the phone knew is mostly the right one, and is being read already.
    const isRead =
      saved?.stage === step.stage &&
      saved.index === step.index &&
      (saved.reply === null || step.reply !== null);
    if (saved && !isRead) show(saved);
    setRestored(ready);
  });
  useEffect(() => {
    if (!restored && (ready || resumePosition)) restore();
  }, [ready, restored, resumePosition]);

  const { sectionId, itemId, reachedEnd } = positionOf(model, step);
  useEffect(() => {
    if (ready && restored && sectionId) position(sectionId, itemId, reachedEnd);
  }, [ready, restored, sectionId, itemId, reachedEnd, position]);

  return { step, visit, show, change, stay };
}

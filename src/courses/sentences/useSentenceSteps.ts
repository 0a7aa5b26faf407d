import { useEffect, useEffectEvent, useState } from 'react';
import type { LessonProgressHandle } from '../../learning/progress/lessonProgress';
import type { SentenceLessonModel } from './sentenceLessonModel';
import { positionOf, resumedStep, type Step, stepAt } from './sentenceSteps';

/** The page on screen: restored from the reading position, unless the learner was quicker. */
export function useSentenceSteps(model: SentenceLessonModel, progress: LessonProgressHandle) {
  // Every visit is a page of its own, so that one chosen again is measured again.
  const [{ step, visit }, setShown] = useState({ step: stepAt('start'), visit: 0 });
  const [restored, setRestored] = useState(false);
  const { ready, position } = progress;

  /** The place is the learner's from now on. */
  const stay = () => setRestored(true);
  function show(next: Step): void {
    stay();
    setShown((before) => ({ step: next, visit: before.visit + 1 }));
  }
  const change = (part: Partial<Step>) =>
    setShown((before) => ({ ...before, step: { ...before.step, ...part } }));

  const restore = useEffectEvent(() => {
    if (progress.resumePosition) show(resumedStep(model, progress.resumePosition));
    else stay();
  });
  useEffect(() => {
    if (ready && !restored) restore();
  }, [ready, restored]);

  const { sectionId, itemId, reachedEnd } = positionOf(model, step);
  useEffect(() => {
    if (ready && restored && sectionId) position(sectionId, itemId, reachedEnd);
  }, [ready, restored, sectionId, itemId, reachedEnd, position]);

  return { step, visit, show, change, stay };
}

import { useEffect, useEffectEvent, useState } from 'react';
import type { LessonProgressHandle } from '../../learning/progress/lessonProgress';
import { type HanziLessonCards, resumedPlace } from './hanziLessonModel';

const OPENING = {
  index: 0,
  reviewing: false,
  sheetOpen: false,
  canvasShown: false,
  /** The saved position was applied, or the learner has scrolled or chosen a card. */
  restored: false,
  laidOut: false,
};

interface HanziStepsOptions {
  readonly model: HanziLessonCards;
  readonly reviewIsEmpty: boolean;
  readonly progress: LessonProgressHandle;
  readonly onRelease: () => void;
}

/** Where the learner is among the cards, restored from the reading position and reported to it. */
export function useHanziSteps({ model, reviewIsEmpty, progress, onRelease }: HanziStepsOptions) {
  const [steps, setSteps] = useState(OPENING);
  const change = (part: Partial<typeof OPENING>) => setSteps((before) => ({ ...before, ...part }));
  const { index, reviewing, restored, laidOut } = steps;
  const { ready, resumePosition, position } = progress;

  function leave(then?: () => void): void {
    onRelease();
    change({ canvasShown: false, sheetOpen: false });
    then?.();
  }

  function chooseCard(chosen: number): void {
    change({ sheetOpen: false, restored: true });
    if (chosen !== index) leave(() => change({ index: chosen, laidOut: false }));
  }

  const stay = () => change({ restored: true });
  const openReview = () => leave(() => change({ reviewing: true, restored: true }));

  const restore = useEffectEvent(() => {
    const place = resumedPlace(model, resumePosition);
    // The place that the phone knew is mostly the right one, and is being read already.
    if (place !== (reviewing ? 'review' : index)) {
      if (place === 'review') openReview();
      else leave(() => change({ reviewing: false, index: place, laidOut: false }));
    }
    change({ restored: ready });
  });
  useEffect(() => {
    if (!restored && (ready || resumePosition)) restore();
  }, [ready, restored, resumePosition]);

  // A review without sections has no anchor that could report its end.
  const reports = ready && restored && (reviewing ? reviewIsEmpty : laidOut);
  const { sectionId, itemId = null } = model.cards[index] ?? {};
  useEffect(() => {
    if (reports && sectionId) position(sectionId, itemId, reviewing);
  }, [reports, sectionId, itemId, reviewing, position]);

  return {
    ...steps,
    change,
    leave,
    stay,
    chooseCard,
    openReview,
    closeReview: () => leave(() => change({ reviewing: false, restored: true })),
  };
}

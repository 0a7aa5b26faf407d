/*
 * Turns a sideways pan over the card into an action. A claimed pan begins an action through the
 * scope, drags it along, and at the end releases it, advances it to the left or hands it to
 * `onLike`. The handlers are made once and look up the current inputs at each event, so a render
 * in mid-gesture does not break the pan.
 */
import { useState } from 'react';
import { type GestureResponderHandlers, PanResponder } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import type { CardAction } from './cardMotion';
import type { MotionScope } from './motionScope';
import { claimsSwipe, swipeOutcome } from './swipe';

interface SwipeInputs {
  readonly scope: MotionScope;
  readonly width: number;
  /** Takes the action over, and releases it in the end. */
  readonly onLike: (action: CardAction) => void;
}

function createHandlers(now: () => SwipeInputs): GestureResponderHandlers {
  let held: CardAction | undefined;
  /** The responder counts from nought again once it has the pan. */
  let travelBefore = 0;

  // Empties `held` before the action goes anywhere, so that a later event cannot release or drag
  // an action that has already been handed over.
  function take(): CardAction | undefined {
    const action = held;
    held = undefined;
    return action;
  }
  const letGo = () => take()?.release();

  return PanResponder.create({
    onMoveShouldSetPanResponderCapture(_event, { dx, dy, numberActiveTouches }) {
      const { active, locked } = now().scope;
      const claims = active && !locked && claimsSwipe(dx, dy, numberActiveTouches);
      // If the pan is claimed at 14 points and the finger then goes 30 further, the move reports
      // 30 and the card is dragged to 44.
      if (claims) travelBefore = dx;
      return claims;
    },
    onPanResponderGrant() {
      held = now().scope.begin();
    },
    onPanResponderStart(_event, { numberActiveTouches }) {
      // A second finger ends the action for good. Lifting back to one finger does not resume it,
      // since `held` is only filled by a new grant.
      if (numberActiveTouches > 1) letGo();
    },
    onPanResponderMove(_event, { dx, numberActiveTouches }) {
      if (numberActiveTouches > 1) letGo();
      else held?.drag(travelBefore + dx);
    },
    onPanResponderRelease(_event, { dx, vx }) {
      const action = take();
      if (!action) return;
      const { width, onLike } = now();
      // An action that is no longer current is released, however far the finger went.
      const outcome = action.current() ? swipeOutcome(travelBefore + dx, vx, width) : 'back';
      if (outcome === 'back') action.release();
      else if (outcome === 'left') void action.advance('left');
      else onLike(action);
    },
    onPanResponderTerminationRequest: () => true,
    onPanResponderTerminate: letGo,
  }).panHandlers;
}

export function useDiscoverySwipe(inputs: SwipeInputs): GestureResponderHandlers {
  const latest = useLatest(inputs);
  const [handlers] = useState(() => createHandlers(() => latest.current));
  return handlers;
}

import { createContext, type ReactElement, use, useEffectEvent, useLayoutEffect } from 'react';
import { AppButton } from '../../ui/button/AppButton';
import type { GameLanguage } from '../api/questionRecords';

export type ActionSlot = (action: ReactElement | null) => void;

export const ActionSlotContext = createContext<ActionSlot | undefined>(undefined);

interface Props {
  readonly children: ReactElement;
  /** Holds every value that the action depends on: it is handed over anew only when this changes. */
  readonly actionKey: string;
}

/** Hands the confirming control to the host's footer; without a slot it stays in place. */
export function QuestionAction({ children, actionKey }: Props) {
  const slot = use(ActionSlotContext);
  const action = useEffectEvent(() => children);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the action.
  useLayoutEffect(() => {
    slot?.(action());
    return () => slot?.(null);
  }, [slot, actionKey]);
  return slot ? null : children;
}

interface CheckProps {
  /** The question's id and the input that a press would send. */
  readonly input: readonly unknown[];
  readonly locale: GameLanguage;
  readonly disabled: boolean;
  readonly onPress: () => unknown;
  readonly title?: string;
}

export function CheckAction({ input, locale, disabled, onPress, title = '检查答案' }: CheckProps) {
  return (
    <QuestionAction actionKey={JSON.stringify([input, locale, disabled])}>
      <AppButton
        testID="game-check"
        title={title}
        size="large"
        context="learning"
        disabled={disabled}
        onPress={onPress}
      />
    </QuestionAction>
  );
}

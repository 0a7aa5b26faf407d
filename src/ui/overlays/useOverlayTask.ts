import { useLayoutEffect, useRef, useState } from 'react';
import { toUserMessage } from '../../core/errors/messages';
import { useKitText } from '../../design/typography/useKitText';

interface TaskState {
  readonly pending: boolean;
  readonly error: string | undefined;
}

const IDLE: TaskState = { pending: false, error: undefined };

/**
 * The work of a sheet: one task at a time, its failure as a text. Whenever the sheet is shown or
 * hidden it starts afresh, and a task of before changes nothing any more.
 */
export function useOverlayTask(isLao?: boolean, visible = true) {
  const { lang } = useKitText(isLao);
  const [state, setState] = useState(IDLE);
  const running = useRef(false);
  const generation = useRef(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: being shown or hidden is what resets.
  useLayoutEffect(() => {
    running.current = false;
    setState(IDLE);
    return () => {
      generation.current += 1;
    };
  }, [visible]);

  /** `done` follows a task that has succeeded. */
  const run = async (task: () => unknown, done?: () => void): Promise<void> => {
    if (running.current || !visible) return;
    const started = generation.current;
    const isCurrent = () => generation.current === started;
    running.current = true;
    setState({ pending: true, error: undefined });
    let error: string | undefined;
    try {
      await task();
      if (isCurrent()) done?.();
    } catch (failure) {
      error = toUserMessage(failure, lang);
    }
    if (!isCurrent()) return;
    running.current = false;
    setState({ pending: false, error });
  };

  return { ...state, run };
}

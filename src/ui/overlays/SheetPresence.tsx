import {
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { yieldForStartupWork } from '../../core/images/yieldForStartupWork';
import { SheetMotionContext, SheetPresenceContext } from './sheetMotion';
import { useHeldContent } from './useHeldContent';

interface SheetPresenceProps {
  visible: boolean;
  children?: ReactNode;
  /** Called once for every time the sheet has left. */
  onExited?: (() => void) | undefined;
  /** Mounts the content before it is needed, and keeps it. */
  keepMounted?: boolean | undefined;
  exitImmediately?: boolean | undefined;
}

/** Keeps a closing sheet mounted until the modal inside reports the end of its exit. */
export function SheetPresence({
  visible,
  children,
  onExited,
  keepMounted = false,
  exitImmediately = false,
}: SheetPresenceProps) {
  const [present, setPresent] = useState(visible);
  const [warmed, setWarmed] = useState(visible);
  const exitPending = useRef(false);
  if (visible && !present) setPresent(true);
  if (visible && keepMounted && !warmed) setWarmed(true);

  useLayoutEffect(() => {
    if (visible) exitPending.current = false;
  }, [visible]);

  const finishExit = useCallback(() => {
    if (visible) return;
    exitPending.current = true;
    setPresent(false);
  }, [visible]);

  const tellExited = useEffectEvent(() => onExited?.());
  useEffect(() => {
    if (visible || present || !exitPending.current) return;
    exitPending.current = false;
    tellExited();
  }, [visible, present]);

  useEffect(() => {
    if (!keepMounted || warmed) return undefined;
    let wanted = true;
    void yieldForStartupWork().then(() => {
      if (wanted) setWarmed(true);
    });
    return () => {
      wanted = false;
    };
  }, [keepMounted, warmed]);

  const record = useMemo(
    () => ({ visible, present, onExited: finishExit, keepMounted, exitImmediately }),
    [visible, present, finishExit, keepMounted, exitImmediately],
  );
  const held = useHeldContent(visible, present, children);
  const content = visible || present ? held : keepMounted && warmed ? children : null;
  // What is inside belongs to this presence, not to a sheet that may lie around it.
  return (
    <SheetPresenceContext value={record}>
      <SheetMotionContext value={null}>{content}</SheetMotionContext>
    </SheetPresenceContext>
  );
}

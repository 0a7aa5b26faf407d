// React's scheduler on the phone: one task after the other, in the order of their urgency.
import { time } from '../outside';

interface Task {
  run: ((late: boolean) => unknown) | null;
  readonly priority: number;
}

const waiting: Task[] = [];
let called = false;

function callSoon(): void {
  if (called) return;
  called = true;
  time.schedule(runNext, 0);
}

function runNext(): void {
  called = false;
  const most = Math.min(...waiting.map(({ priority }) => priority));
  const task = waiting.find(({ priority }) => priority === most);
  if (!task) return;
  const { run } = task;
  task.run = null;
  const rest = run?.(false);
  if (typeof rest === 'function') task.run = rest as Task['run'];
  else waiting.splice(waiting.indexOf(task), 1);
  if (waiting.length > 0) callSoon();
}

export const scheduler = {
  unstable_ImmediatePriority: 1,
  unstable_UserBlockingPriority: 2,
  unstable_NormalPriority: 3,
  unstable_LowPriority: 4,
  unstable_IdlePriority: 5,
  unstable_now: () => time.now(),
  unstable_scheduleCallback(priority: number, run: (late: boolean) => unknown): Task {
    const task = { run, priority };
    waiting.push(task);
    callSoon();
    return task;
  },
  unstable_cancelCallback(task: Task) {
    task.run = null;
  },
  unstable_shouldYield: () => false,
  unstable_requestPaint: () => {},
  unstable_getCurrentPriorityLevel: () => 3,
};

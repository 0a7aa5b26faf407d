import type { CourseProgressOutbox } from './CourseProgressOutbox';
import type { CourseProgressApi } from './courseProgressApi';

type Writer = Pick<CourseProgressApi, 'position' | 'complete'>;

/** Sends what is queued for as long as `isCurrent` says that its account is signed in. */
export function sendProgress(
  outbox: CourseProgressOutbox,
  api: Writer,
  isCurrent: () => boolean,
): Promise<void> {
  return outbox.flush(isCurrent, async (item) => {
    if (!isCurrent()) throw new Error('账号已切换');
    if (item.kind === 'complete') return api.complete(item.lessonId, item.body, item.key);
    await api.position(item.lessonId, item.body, item.key);
    return undefined;
  });
}

/** One quiet round in the background. Answers whether any record has been settled. */
export async function syncProgress(
  outbox: CourseProgressOutbox,
  api: Writer,
  isCurrent: () => boolean,
): Promise<boolean> {
  let queued = 0;
  try {
    await outbox.load();
    queued = outbox.pending.length;
    if (isCurrent()) await sendProgress(outbox, api, isCurrent);
  } catch {
    // The rest stays queued for the next round; an open lesson is where failures are told.
  }
  return isCurrent() && outbox.pending.length < queued;
}

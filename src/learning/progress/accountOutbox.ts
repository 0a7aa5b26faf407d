import { readAppConfig } from '../../core/config/appConfig';
import { readingRecoveryStorage } from '../../core/storage/readingRecovery';
import { CourseProgressOutbox } from './CourseProgressOutbox';

const outboxes = new Map<string, CourseProgressOutbox>();

/** All screens of one account on one server share one queue, and so one flush at a time. */
export function accountOutbox(account: string): CourseProgressOutbox {
  const owner = `${readAppConfig().apiBaseUrl}:${account}`;
  const outbox = outboxes.get(owner) ?? new CourseProgressOutbox(owner, readingRecoveryStorage);
  outboxes.set(owner, outbox);
  return outbox;
}

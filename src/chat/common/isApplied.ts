import type { ChatOperation, ChatOperationBody } from '../api/records';

interface Standing {
  readonly is_pinned: boolean;
  readonly is_muted: boolean;
}

export interface OperationIntent {
  readonly type: ChatOperation;
  readonly body: ChatOperationBody;
}

/** Whether a conversation stands as a pin or mute wants it. Its answer may have been lost. */
export function isApplied({ type, body }: OperationIntent, now: Standing): boolean {
  if (type === 'pin') return now.is_pinned === body.is_pinned;
  return type === 'mute' && now.is_muted === body.is_muted;
}

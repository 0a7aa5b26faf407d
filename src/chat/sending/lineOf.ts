import { SerialQueue } from '../../core/async/SerialQueue';
import { accountMap } from '../../startup/auth/accountMap';

const lines = accountMap<SerialQueue>();

/**
 * Where the messages of a conversation wait for their turn, so that they arrive as they were written.
 * A page that has closed still sends, ahead of the next page of that conversation.
 */
export function lineOf(account: string, conversation: string): SerialQueue {
  const key = `${account}:${conversation}`;
  const line = lines.get(key) ?? new SerialQueue();
  lines.set(key, line);
  return line;
}

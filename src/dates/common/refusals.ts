import { type AppErrorKind, isAppError } from '../../core/errors/appError';
import { KIND_TEXTS } from '../../core/errors/kindTexts';
import { toUserMessage } from '../../core/errors/messages';
import type { TextPair } from '../../core/i18n/useText';
import { hasChinese } from '../../design/typography/scripts';

/** What a command's refusals of each kind mean, for whoever can't read the server's sentence. */
export type LaoRefusals = Readonly<Partial<Record<AppErrorKind, string>>>;

/** The server says in one Chinese sentence why it refused; the kind alone would say only that it did. */
export function refusalText(failure: unknown, inLao: LaoRefusals = {}): TextPair {
  const lao = toUserMessage(failure, 'lo');
  if (!isAppError(failure)) return [toUserMessage(failure), lao];
  const { kind, message } = failure;
  const isOwn = hasChinese(message) && message !== KIND_TEXTS[kind].zh;
  return [isOwn ? message : toUserMessage(failure), inLao[kind] ?? lao];
}

import { type AppErrorKind, isAppError, toAppError, toldKind } from './appError';
import { BUSINESS_ERROR_MESSAGES, LAO_BUSINESS_ERROR_MESSAGES } from './businessMessages';
import { KIND_TEXTS } from './kindTexts';

export type RecommendedAction =
  'logout' | 'reload' | 'highlight_fields' | 'countdown' | 'notify' | 'report' | 'none';

/** Codes come from outside: "constructor" must find nothing. */
function textOf(table: Readonly<Record<string, string>>, code: string | null): string | undefined {
  return code !== null && Object.hasOwn(table, code) ? table[code] : undefined;
}

function kindTexts(kind: AppErrorKind) {
  return KIND_TEXTS[kind] ?? KIND_TEXTS.unknown;
}

/** The Chinese text of a code, else of its kind. */
export function getErrorMessageByCode(code: string | null, kind: AppErrorKind): string {
  return textOf(BUSINESS_ERROR_MESSAGES, code) ?? kindTexts(kind).zh;
}

/** What to tell the user after a failed action. The server's own wording is never shown. */
export function toUserMessage(error: unknown, language: 'zh' | 'lo' = 'zh'): string {
  const failure = toAppError(error);
  const { code, status, details, cause, message } = failure;
  const kind = toldKind(failure);
  if (language === 'lo') {
    return textOf(LAO_BUSINESS_ERROR_MESSAGES, code) ?? kindTexts(kind).lo;
  }
  // An error without any of the three was made in the app, with a text meant for the user.
  const madeHere = status === null && details === null && cause === null;
  return madeHere ? message : getErrorMessageByCode(code, kind);
}

/** The short text that stands where content could not be read. */
export function toReadMessage(error: unknown, language: 'zh' | 'lo' = 'zh'): string {
  const texts = kindTexts(toldKind(toAppError(error)));
  return language === 'lo' ? texts.readLo : texts.readZh;
}

const ACTIONS: Partial<Record<AppErrorKind, RecommendedAction>> = {
  unauthorized: 'logout',
  conflict: 'reload',
  validation: 'highlight_fields',
  rate_limit: 'countdown',
  forbidden: 'notify',
  server: 'report',
};

export function getRecommendedAction(error: unknown): RecommendedAction {
  if (!isAppError(error)) return 'none';
  if (error.code === 'STALE_VERSION_CONFLICT' && !error.isAuthFailure) return 'reload';
  return ACTIONS[error.kind] ?? 'none';
}

import { REDACTED, redactValue } from './redact';

const RANKS = { debug: 10, info: 20, warn: 30, error: 40 };
const CHANNELS = { debug: 'log', info: 'log', warn: 'warn', error: 'error' } as const;

export type LogLevel = keyof typeof RANKS;

/** Messages are printed as they are: put nothing secret into them. Contexts are redacted. */
export type Logger = Readonly<Record<LogLevel, (message: string, context?: unknown) => void>>;

let threshold: LogLevel = 'info';

export function setLogLevel(level: LogLevel): void {
  threshold = level;
}

export function getLogLevel(): LogLevel {
  return threshold;
}

export function shouldLog(level: LogLevel): boolean {
  return RANKS[level] >= RANKS[threshold];
}

export function createLogger(scope: string): Logger {
  const writer = (level: LogLevel) => (message: string, context?: unknown) => {
    if (!shouldLog(level)) return;
    const prefix = `[${level.toUpperCase()}][${scope}]`;
    console[CHANNELS[level]](prefix, message, context ? printable(context) : '');
  };
  return {
    debug: writer('debug'),
    info: writer('info'),
    warn: writer('warn'),
    error: writer('error'),
  };
}

function printable(context: unknown): unknown {
  try {
    return redactValue(context);
  } catch {
    // A getter that throws must not turn a log line into a failure.
    return REDACTED;
  }
}

export const logger = createLogger('app');

/** `catch(logFailure)` is for work whose failure changes nothing for anybody. */
export function logFailure(error: unknown): void {
  logger.debug('Failed, and nobody waits for it', { error });
}

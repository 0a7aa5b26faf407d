import { isAppError } from '../../core/errors/appError';

/** Nobody knows whether the server did what it was asked for. */
export const isAnswerLost = (error: unknown): boolean =>
  isAppError(error) && (error.kind === 'network' || error.kind === 'timeout');

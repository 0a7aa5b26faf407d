/*
 * Sorts failures of game calls by what they mean; being out of scope is a narrower case of content
 * not being found, told by its reason.
 */
import { isAppError } from '../../core/errors/appError';
import { failureReason, isNotFound } from '../../core/errors/outcome';

export const isGameConflict = (failure: unknown): boolean =>
  isAppError(failure) && failure.kind === 'conflict';

export const isGameContentUnavailable = isNotFound;

export const isOutsideGameScope = (failure: unknown): boolean =>
  isGameContentUnavailable(failure) && failureReason(failure) === 'game_course_out_of_scope';

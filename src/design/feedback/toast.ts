import type { FeedbackHandle, FeedbackOptions, FeedbackScope, FeedbackType } from './feedbackRules';
import { feedbackStore } from './feedbackStore';

export type ToastCall = (message: string, options?: FeedbackOptions) => FeedbackHandle;
export type ToastApi = Readonly<Record<FeedbackType, ToastCall>>;

/** Messages of one fixed scope, as long as `isActive` holds. */
export function createToast(scope?: FeedbackScope, isActive: () => boolean = () => true): ToastApi {
  const call =
    (type: FeedbackType): ToastCall =>
    (message, options = {}) =>
      feedbackStore.show(isActive() ? message : '', type, {
        ...options,
        scope: options.scope ?? scope,
      });
  return { success: call('success'), error: call('error'), info: call('info'), warn: call('warn') };
}

/** For code outside a screen, or with a scope captured by itself; screens use `useFeedback`. */
export const toast = createToast();

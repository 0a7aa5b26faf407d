// How a journey, or a person in the browser's console, plays the push service.

/** On the window, with `{ token }` as detail to refresh the token, or `{ tap: data }`. */
export const PUSH_EVENT = 'trialpush';

/** In the session's storage: the data, as JSON, of the notification that launches the app next. */
export const PUSH_LAUNCH_KEY = 'quorvelin.trial.push-launch';

export interface PlayedPush {
  readonly token?: string;
  readonly tap?: Readonly<Record<string, unknown>>;
}

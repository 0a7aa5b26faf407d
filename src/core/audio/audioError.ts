/**
 * Carries a message meant for the caller, with the underlying failure kept as its cause.
 */
export class AudioFoundationError extends Error {
  override readonly name = 'AudioFoundationError';

  constructor(message: string, cause?: unknown) {
    super(message);
    if (cause !== undefined) this.cause = cause;
  }
}

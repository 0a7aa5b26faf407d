import { createListeners } from '../../core/state/store';
import type { FeedbackScope } from '../../design/feedback/feedbackRules';
import { type FeedbackStore, feedbackStore } from '../../design/feedback/feedbackStore';

const WAITING_MS = 10_000;

export interface ConfirmationButton {
  text?: string | undefined;
  /** The back button presses the "cancel" one. */
  style?: 'cancel' | 'destructive' | undefined;
  /** May return a promise; a failure keeps the dialog open. */
  onPress?: (() => unknown) | undefined;
}

export interface ConfirmationRequest {
  readonly id: string;
  readonly title: string;
  readonly message?: string | undefined;
  readonly buttons: readonly ConfirmationButton[];
  readonly scope: FeedbackScope;
  readonly createdAt: number;
  /** One of its actions is running. */
  readonly busy: boolean;
  readonly error?: string | undefined;
  /** It has been seen; from then on it does not expire. */
  readonly shown?: boolean | undefined;
}

type Feedback = Pick<FeedbackStore, 'captureScope' | 'isValid' | 'isForeground' | 'subscribeScope'>;

/**
 * The questions that screens want answered, one after the other. A question belongs to a visit to
 * a screen: once the person or the account has moved on, it is not asked any more.
 */
export class ConfirmationStore {
  private requests: readonly ConfirmationRequest[] = [];
  private readonly listeners = createListeners();
  private serial = 0;

  constructor(private readonly feedback: Feedback) {
    feedback.subscribeScope(() => this.clear());
  }

  readonly subscribe = this.listeners.subscribe;

  readonly getSnapshot = (): readonly ConfirmationRequest[] => this.requests;

  readonly show = (
    title: string,
    message?: string,
    buttons: readonly ConfirmationButton[] = [],
    scope: FeedbackScope = this.feedback.captureScope(),
  ): void => {
    if (!this.feedback.isValid(scope)) return;
    this.serial += 1;
    const request: ConfirmationRequest = {
      id: `confirmation-${this.serial}`,
      title,
      message,
      buttons,
      scope,
      createdAt: Date.now(),
      busy: false,
    };
    this.publish([...this.current(), request]);
  };

  readonly close = (id: string): void => {
    this.publish(this.current().filter((request) => request.id !== id));
  };

  readonly markShown = (id: string): void => {
    const [head] = this.requests;
    if (head?.id === id && !head.shown) this.change(id, { shown: true });
  };

  /** Runs a button of the question on screen. Never rejects: a failure becomes `errorText`. */
  readonly act = async (
    id: string,
    button: ConfirmationButton,
    errorText: string,
  ): Promise<void> => {
    const [head] = this.requests;
    if (head?.id !== id || head.busy) return;
    if (!this.feedback.isValid(head.scope) || !this.feedback.isForeground()) return;
    this.change(id, { busy: true, error: undefined });
    try {
      await button.onPress?.();
    } catch {
      this.change(id, { busy: false, error: errorText });
      return;
    }
    this.close(id);
  };

  /** Drops what has waited too long unseen, or whose screen is gone. */
  readonly prune = (): void => {
    const kept = this.current();
    if (kept.length < this.requests.length) this.publish(kept);
  };

  readonly clear = (): void => this.publish([]);

  private current(): readonly ConfirmationRequest[] {
    const now = Date.now();
    return this.requests.filter(
      ({ scope, shown, createdAt }) =>
        this.feedback.isValid(scope) && (shown || now - createdAt < WAITING_MS),
    );
  }

  private change(id: string, change: Partial<ConfirmationRequest>): void {
    if (!this.requests.some((request) => request.id === id)) return;
    this.publish(
      this.requests.map((request) => (request.id === id ? { ...request, ...change } : request)),
    );
  }

  private publish(requests: readonly ConfirmationRequest[]): void {
    this.requests = requests;
    this.listeners.notify();
  }
}

export const confirmationStore = new ConfirmationStore(feedbackStore);

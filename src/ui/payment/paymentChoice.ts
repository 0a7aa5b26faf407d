import { createListeners } from '../../core/state/store';

/** A method id; the chooser shows any id it does not know as a bank card. */
export type PaymentMethod = string;

export interface PendingPaymentChoice {
  readonly id: number;
  readonly methods: readonly PaymentMethod[];
  /** False once it is answered, while the sheet is leaving. */
  readonly visible: boolean;
}

/**
 * Asks how an order is to be paid, one question at a time. The answer is handed back only when
 * the sheet has left the screen, for the payment's own screens open right after it.
 */
export class PaymentChoiceStore {
  private pending: PendingPaymentChoice | null = null;
  private answer: PaymentMethod | null = null;
  private settle: ((answer: PaymentMethod | null) => void) | undefined;
  private readonly listeners = createListeners();
  private serial = 0;

  readonly subscribe = this.listeners.subscribe;

  readonly snapshot = (): PendingPaymentChoice | null => this.pending;

  /** Null when the person closed the sheet. Fails when nobody can be asked now. */
  readonly choose = async (methods: readonly PaymentMethod[]): Promise<PaymentMethod | null> => {
    if (this.pending || methods.length === 0 || this.listeners.count() === 0) {
      throw new Error('Payment selector unavailable');
    }
    this.serial += 1;
    this.answer = null;
    const answered = new Promise<PaymentMethod | null>((resolve) => {
      this.settle = resolve;
    });
    this.publish({ id: this.serial, methods: [...methods], visible: true });
    return answered;
  };

  /** The first answer counts. */
  readonly select = (id: number, method: PaymentMethod | null): void => {
    const { pending } = this;
    if (pending?.id !== id || !pending.visible) return;
    if (method !== null && !pending.methods.includes(method)) return;
    this.answer = method;
    this.publish({ ...pending, visible: false });
  };

  /** For the sheet, when it has left. */
  readonly exited = (id: number): void => {
    if (this.pending?.id === id && !this.pending.visible) this.finish(this.answer);
  };

  readonly cancel = (): void => {
    if (this.pending) this.finish(null);
  };

  private finish(answer: PaymentMethod | null): void {
    const { settle } = this;
    this.settle = undefined;
    this.answer = null;
    this.publish(null);
    settle?.(answer);
  }

  private publish(pending: PendingPaymentChoice | null): void {
    this.pending = pending;
    this.listeners.notify();
  }
}

export const paymentChoice = new PaymentChoiceStore();

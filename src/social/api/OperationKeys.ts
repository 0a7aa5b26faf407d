import { randomUuid } from '../../platform/crypto';

// No JSON text reads like this.
const NO_INPUT = 'no input';

/** One idempotency key per logical write: the same until the write succeeds or its input changes. */
export class OperationKeys {
  private readonly held = new Map<string, { fingerprint: string; key: string }>();

  get(operationName: string, input?: unknown): string {
    const fingerprint = JSON.stringify(input) ?? NO_INPUT;
    const held = this.held.get(operationName);
    if (held?.fingerprint === fingerprint) return held.key;
    const key = randomUuid();
    this.held.set(operationName, { fingerprint, key });
    return key;
  }

  succeeded(operationName: string): void {
    this.held.delete(operationName);
  }
}

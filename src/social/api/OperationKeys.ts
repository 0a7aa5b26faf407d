import { randomUuid } from '../../platform/crypto';

// No JSON text reads like this.
const NO_INPUT = 'no input';

interface HeldKey {
  readonly key: string;
  /** All that went out under the key, by its fingerprint. */
  readonly inputs: Map<string, unknown>;
  isPinned: boolean;
}

/** One idempotency key per logical write: the same until the write succeeds or its input changes. */
export class OperationKeys {
  private readonly held = new Map<string, HeldKey>();

  get(operationName: string, input?: unknown): string {
    const fingerprint = JSON.stringify(input) ?? NO_INPUT;
    const held = this.held.get(operationName);
    if (held && (held.isPinned || held.inputs.has(fingerprint))) {
      held.inputs.set(fingerprint, input);
      return held.key;
    }
    const key = randomUuid();
    this.held.set(operationName, { key, inputs: new Map([[fingerprint, input]]), isPinned: false });
    return key;
  }

  /** A corrected input then goes out under the same key, so that the server takes one of the two. */
  pin(operationName: string): void {
    const held = this.held.get(operationName);
    if (held) held.isPinned = true;
  }

  isPinned(operationName: string): boolean {
    return this.held.get(operationName)?.isPinned ?? false;
  }

  /** What comes next corrects nothing. The same input still repeats the write. */
  unpin(operationName: string): void {
    const held = this.held.get(operationName);
    if (held) held.isPinned = false;
  }

  /** The versions of one write: more than one when its input was corrected. */
  versions(operationName: string): unknown[] {
    return [...(this.held.get(operationName)?.inputs.values() ?? [])];
  }

  succeeded(operationName: string): void {
    this.held.delete(operationName);
  }
}

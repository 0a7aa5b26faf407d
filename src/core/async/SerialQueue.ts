/** Runs tasks one after another, in the order in which they came, whether earlier ones fail or not. */
export class SerialQueue {
  private tail: Promise<void> = Promise.resolve();

  run<Result>(task: () => Result | Promise<Result>): Promise<Result> {
    const result = this.tail.then(task);
    this.tail = result.then(
      () => {},
      () => {},
    );
    return result;
  }

  /** Resolves once every task queued so far has ended; never rejects. */
  get idle(): Promise<void> {
    return this.tail;
  }
}

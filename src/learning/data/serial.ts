import { SerialQueue } from '../../core/async/SerialQueue';

const queues = new Map<string, SerialQueue>();

/** Runs the tasks of one key one after another. A key without work is forgotten. */
export function serial<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
  const queue = queues.get(key) ?? new SerialQueue();
  queues.set(key, queue);
  const result = queue.run(task);
  const tail = queue.idle;
  void tail.then(() => {
    if (queue.idle === tail) queues.delete(key);
  });
  return result;
}

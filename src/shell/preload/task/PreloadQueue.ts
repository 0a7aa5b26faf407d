import { SerialQueue } from '../../../core/async/SerialQueue';

/** One read and one picture at a time, however many tabs are being prepared. */
export class PreloadQueue {
  private readonly lanes = { data: new SerialQueue(), media: new SerialQueue() };

  run<Result>(lane: 'data' | 'media', job: () => Promise<Result>): Promise<Result> {
    return this.lanes[lane].run(job);
  }
}

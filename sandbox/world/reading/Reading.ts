/*
 * Holds the workbooks of the sandbox world and one Reader per account, made when first asked for.
 * At the start it gives a single learner a history by driving the Reader through its ordinary
 * methods, so that there are overdue, weak and half-finished items to show.
 */
import type { Assessment } from '../../../src/reading/api/readingRecords';
import type { Protocol } from '../../../src/reading/api/reviewRecords';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import { idOf } from '../content/ids';
import type { World } from '../world';
import { Reader } from './Reader';
import { sampleWorkbooks, type Workbook } from './workbooks';

/**
 * The sample rounds belong to this device, so any other phone must resume them before it can go
 * on.
 */
const OTHER_PHONE = idOf('reading:other-phone');

/** The Lao reading workbooks, and what each account has done with them. */
export class Reading {
  readonly workbooks: Workbook[];
  private readonly readers = new Map<string, Reader>();

  constructor(
    world: World,
    private readonly clock: Clock,
  ) {
    this.workbooks = sampleWorkbooks(world.content.materials);
    const learner = world.people.find(({ key }) => key === 'xiaoyu');
    if (learner) this.addSamples(this.of(learner));
  }

  of({ id }: { id: string }): Reader {
    const reader = this.readers.get(id) ?? new Reader(this.clock.now);
    this.readers.set(id, reader);
    return reader;
  }

  /** By its id or its key. */
  workbook(name: string): Workbook {
    const book = this.workbooks.find(({ id, key }) => id === name || key === name);
    if (!book) throw new Failure('NOT_FOUND', 'No such workbook.');
    return book;
  }

  private addSamples(reader: Reader): void {
    // Positions 5, 11, 17 and 23 become weak, the rest known.
    for (const [index, item] of this.workbook('common').items.slice(0, 25).entries()) {
      reader.mark(item, index % 6 === 5 ? 'unsure' : 'known');
    }
    // Each first mark falls due after one day, so these are now two days overdue. `middle` is
    // marked afterwards and stays due tomorrow.
    reader.passDays(3);
    for (const item of this.workbook('middle').items) reader.mark(item, 'known');

    const begin = (key: string, protocol: Protocol, ratings: Assessment[]) => {
      const book = this.workbook(key);
      const { timezone } = reader;
      const { round } = reader.open({ protocol, book, mode: 'new', device: OTHER_PHONE, timezone });
      for (const rating of ratings) if (round?.current) reader.rate(round, round.current, rating);
    };
    begin('low', 2, ['known', 'known', 'unsure', 'known']);
    begin('health', 1, ['known', 'unsure']);
    begin('weather-sentences', 1, ['known']);
    // This has to come last, since Reader.open refuses a withdrawn workbook.
    this.workbook('weather-sentences').withdrawn = true;
  }
}

/*
 * Keeps one set of learning records per account id, built on first request and returned as the
 * same object afterwards. Nothing is written elsewhere, so the records last as long as the
 * `Learning` object.
 */
import type { Clock } from '../../clock';
import type { Account } from '../accounts';
import type { World } from '../world';
import { Attempts } from './attempts';
import { Bookmarks } from './bookmarks';
import { SearchHistory } from './history';
import { Marks } from './marks';
import { Progress } from './progress';
import { furnish } from './samples';
import { Study } from './study';

/** What one account has learned and kept. */
export interface Learner {
  bookmarks: Bookmarks;
  study: Study;
  progress: Progress;
  history: SearchHistory;
  attempts: Attempts;
  marks: Marks;
}

export class Learning {
  private readonly learners = new Map<string, Learner>();

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {}

  of(account: Account): Learner {
    const known = this.learners.get(account.id);
    if (known) return known;
    const { content, people } = this.world;
    const bookmarks = new Bookmarks(content.materials);
    // `Study` gets the very `Bookmarks` object that the learner holds, so both see the same
    // bookmarks.
    const learner = {
      bookmarks,
      study: new Study(bookmarks),
      progress: new Progress(),
      attempts: new Attempts(),
      marks: new Marks(),
      history: new SearchHistory(content.materials),
    };
    const person = people.find(({ id }) => id === account.id);
    // Only a person with a password gets the sample records; other accounts start empty.
    if (person?.password) furnish(learner, person.learns, content, this.clock.startedAt);
    this.learners.set(account.id, learner);
    return learner;
  }
}

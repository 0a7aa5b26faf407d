// Reports move on by the clock alone, so a report's state is derived whenever it is read.
import { randomUUID } from 'node:crypto';
import type { ReportSubjectType } from '../../src/social/api/postRecords';
import type { TrustReportRecord } from '../../src/social/api/trustApi';
import { Failure } from '../answers';
import type { Clock } from '../clock';
import { idOf } from './content/ids';
import { inTurn } from './morePeople';
import { live } from './social/profile';
import type { World } from './world';

/**
 * Milliseconds since filing: a report is queued for 20 seconds, in review until a full minute has
 * passed, and resolved from then on.
 */
const IN_REVIEW_AFTER = 20_000;
const RESOLVED_AFTER = 60_000;
const OUTCOMES = ['violation', 'no_violation', 'insufficient_evidence'];
const SAMPLE_STATES = ['resolved', 'resolved', 'resolved', 'in_review', 'queued'];

export interface Complaint {
  type: ReportSubjectType;
  subjectId: string;
  reason: string;
  description: string | null;
}

export interface Report extends Complaint {
  id: string;
  reporter: string;
  at: number;
  /** Its place among all reports. */
  turn: number;
  /** A sample stays in this state, so that every state can be seen at any time. */
  heldAt?: string;
}

/**
 * Holds the reports in the order they were filed and stores no moving state; view works that out
 * from the age at each reading.
 */
export class Reports {
  readonly all: Report[];

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
  ) {
    // A key that belongs to nobody is used as the id itself.
    const accountOf = (key: string) => world.people.find((person) => person.key === key)?.id ?? key;
    // Ages fall with the square of the place, in steps of 19 hours: the first of five is 25 × 19 =
    // 475 hours old and the last 19 hours. The oldest thus come first, as with filed reports.
    this.all = SAMPLE_STATES.map((heldAt, turn) => ({
      id: idOf(`report:${turn}`),
      reporter: accountOf('manivanh'),
      type: 'social_profile',
      subjectId: world.social.author(accountOf(turn % 2 ? 'dawei' : 'zhiqiu')).id,
      reason: 'spam',
      description: null,
      at: clock.startedAt - (SAMPLE_STATES.length - turn) ** 2 * 19 * 3_600_000,
      turn,
      heldAt,
    }));
  }

  of(reporter: string): Report[] {
    return this.all.filter((report) => report.reporter === reporter);
  }

  file(reporter: string, complaint: Complaint): Report {
    // Finding the owner comes first, so if that lookup throws, nothing is filed.
    if (this.ownerOf(reporter, complaint) === reporter) {
      throw new Failure('VALIDATION_ERROR', 'Nobody reports their own content.');
    }
    // Taken before the push, so the first report filed after the five samples gets turn 5.
    // Removing entries from the list would make turns repeat.
    const turn = this.all.length;
    // No heldAt is set, so this report moves on with its age.
    const report = { ...complaint, id: randomUUID(), reporter, at: this.clock.now(), turn };
    this.all.push(report);
    return report;
  }

  view({ id, at, turn, heldAt }: Report): TrustReportRecord {
    const age = this.clock.now() - at;
    // The longer limit is tested first, since an age of 70,000 passes both; 25,000 passes only the
    // second and gives "in_review".
    const reached =
      age >= RESOLVED_AFTER ? 'resolved' : age >= IN_REVIEW_AFTER ? 'in_review' : 'queued';
    const status = heldAt ?? reached;
    // The outcome hangs on the report's place, not on the time of reading, and is null until the
    // report is resolved.
    const outcome = status === 'resolved' ? inTurn(OUTCOMES, turn) : null;
    return { report_id: id, status, outcome, created_at: this.clock.iso(at) };
  }

  /** Whose the subject is; what the reporter cannot see is not there. */
  private ownerOf(reporter: string, { type, subjectId }: Complaint): string {
    const { social } = this.world;
    if (type === 'social_profile') return social.accountBehind(reporter, subjectId);
    if (type === 'social_post') return this.world.community.post(reporter, subjectId).author;
    if (type === 'social_post_comment') {
      return this.world.community.comments.find(reporter, subjectId).author;
    }
    // What is left is a photo or a prompt, whose id does not name its profile, so the live entries
    // of all profiles are searched for the holder.
    const holder = social.profiles.all.find(({ photos, prompts }) =>
      (type === 'social_profile_photo' ? live(photos) : live(prompts)).some(
        ({ id }) => id === subjectId,
      ),
    );
    return social.accountBehind(reporter, holder?.id ?? '');
  }
}

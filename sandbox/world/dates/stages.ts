// How a date comes to stand somewhere: each stage is a short story, played by the real rules.
import type { NewDate } from '../../../src/social/dates/dateRecords';
import type { Acting } from './Acting';
import type { Dates } from './Dates';
import type { MeetUp } from './date';
import { draftOf } from './drafts';
import { DAY, HOUR, MINUTE } from './policy';

interface Scene {
  act: Acting;
  date: MeetUp;
  own: string;
  other: string;
  applicant: string;
}

type Step = (scene: Scene) => unknown;

interface Story {
  /** The usual time from now to the start. */
  startsIn: number;
  /** A minute apart, ending `ago` before now or a day before the start, whichever is earlier. */
  before: Step[];
  ago?: number;
  /** So long after the start, or now if that is earlier. */
  around?: [afterStart: number, Step][];
}

const apply: Step = ({ act, date, applicant }) => act.apply(applicant, date.id);
const accept: Step = ({ act, date, applicant }) => act.accept(date.id, applicant);
const attend: Step = ({ act, date }) => act.confirm(date.id);
const decline: Step = ({ act, date }) => act.confirm(date.id, false);
const withdraw: Step = ({ act, date, applicant }) => act.withdraw(applicant, date.id);
const callOff: Step = ({ act, date }) => act.cancel(date.hostId, date.id);
const askForLater: Step = ({ act, date, other }) => act.postpone(other, date.id, 20);

const by =
  (person: 'own' | 'other', deed: 'arrive' | 'verify' | 'cancel' | 'report'): Step =>
  (scene) =>
    scene.act[deed](scene[person], scene.date.id);

const AHEAD = 26 * HOUR;
const SOON = 10 * MINUTE;
const AGREED = [apply, accept, attend];
const BOTH_ARRIVE: [number, Step][] = [
  [0, by('other', 'arrive')],
  [0, by('own', 'arrive')],
];
const REPORTED: [number, Step][] = [
  [-5 * MINUTE, by('other', 'arrive')],
  [45 * MINUTE, by('other', 'report')],
];

const STORIES = {
  open: { startsIn: AHEAD, before: [] },
  applied: { startsIn: AHEAD, before: [apply] },
  accepted: { startsIn: AHEAD, before: [apply], around: [[0, accept]] },
  confirmed: { startsIn: AHEAD, before: AGREED },
  postponeAsked: { startsIn: AHEAD, before: AGREED, around: [[0, askForLater]] },
  checkIn: { startsIn: SOON, before: AGREED },
  otherArrived: { startsIn: SOON, before: AGREED, around: [[0, by('other', 'arrive')]] },
  arrived: { startsIn: SOON, before: AGREED, around: [[0, by('own', 'arrive')]] },
  bothArrived: { startsIn: SOON, before: AGREED, around: BOTH_ARRIVE },
  completed: {
    startsIn: -3 * HOUR,
    before: AGREED,
    around: [...BOTH_ARRIVE, [MINUTE, by('other', 'verify')], [MINUTE, by('own', 'verify')]],
  },
  sealed: { startsIn: -3 * HOUR, before: AGREED, around: BOTH_ARRIVE },
  declined: { startsIn: AHEAD, before: [apply, accept, decline] },
  withdrawn: { startsIn: AHEAD, before: [apply, withdraw] },
  confirmExpired: { startsIn: AHEAD, before: [apply, accept], ago: 2 * HOUR },
  expired: { startsIn: -3 * HOUR, before: [apply] },
  cancelled: { startsIn: AHEAD, before: [apply, callOff] },
  cancelledConfirmed: { startsIn: AHEAD, before: [...AGREED, by('own', 'cancel')] },
  lateCancelled: { startsIn: HOUR, before: AGREED, around: [[-HOUR, by('own', 'cancel')]] },
  stoodUp: { startsIn: -20 * MINUTE, before: AGREED, around: [[0, by('own', 'arrive')]] },
  accused: { startsIn: -3 * HOUR, before: AGREED, around: REPORTED },
  noShow: { startsIn: -2 * DAY - 3 * HOUR, before: AGREED, around: REPORTED },
} satisfies Record<string, Story>;

export type Stage = keyof typeof STORIES;
export const STAGES = Object.keys(STORIES) as Stage[];

export interface Plot {
  ownId: string;
  otherId: string;
  role: 'host' | 'applicant';
  stage: Stage;
  now: number;
  startsInMs?: number | undefined;
  date?: Partial<NewDate> | undefined;
  id?: string;
}

/** To be called inside `dates.stage`. */
export function playOut(dates: Dates, plot: Plot): MeetUp {
  const { ownId: own, otherId: other, now } = plot;
  const { startsIn, before, ago = MINUTE, around = [] }: Story = STORIES[plot.stage];
  const [host, applicant] = plot.role === 'host' ? [own, other] : [other, own];
  const draft = draftOf(now + (plot.startsInMs ?? startsIn), plot.date);
  const startAt = Date.parse(draft.start_at);
  const { act, agenda, booking } = dates;

  const publishedAt = Math.min(now - ago, startAt - DAY) - before.length * MINUTE;
  const date = agenda.asOf(publishedAt, () => booking.publish(host, draft, plot.id));
  const play = (time: number, step: Step) =>
    agenda.asOf(time, () => step({ act, date, own, other, applicant }));
  for (const [turn, step] of before.entries()) play(publishedAt + (turn + 1) * MINUTE, step);
  for (const [afterStart, step] of around) play(Math.min(now, startAt + afterStart), step);
  return date;
}

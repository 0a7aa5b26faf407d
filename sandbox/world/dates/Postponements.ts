/*
 * Moves the start of a date when both sides agree. `request` stores a pending postponement on the
 * date and sets a timer for its deadline; `answer`, that timer or `expirePending` then ends it
 * through `settle`. Only an accepted answer touches the date's times.
 */
import { randomUUID } from 'node:crypto';
import { Failure, invalid } from '../../answers';
import type { Dates } from './Dates';
import { conflict, forbidden, type MeetUp, missing, type Postponement, partnerOf } from './date';
import { SECOND } from './policy';

export const pendingOf = ({ postponements }: MeetUp) =>
  postponements.find(({ status }) => status === 'pending');

/** One asks, the other answers; until then the old time holds. */
export class Postponements {
  constructor(private readonly dates: Dates) {}

  request(accountId: string, date: MeetUp, newStartAt: number): Postponement {
    const { dates } = this;
    partnerOf(date, accountId);
    const { terms, startAt } = date;
    const now = dates.now();
    if (!terms) throw conflict('旧约会没有锁定延期规则，不能延期。');
    if (now >= startAt) throw conflict('约会已经开始，不能再延期。');
    if (pendingOf(date)) throw conflict('已有一个延期请求在等待回应。');
    if (newStartAt <= startAt) throw invalid('新时间须晚于当前约定的时间。');
    // Measured from the original start, so repeated postponements share one allowance. With 3,600
    // s allowed, a date moved from 18:00 to 18:30 can still go to 19:00, not to 19:30.
    if (newStartAt - date.originalStartAt > terms.postpone_max_seconds * SECOND) {
      throw invalid(`累计延期不能超过 ${terms.postpone_max_seconds} 秒。`);
    }
    // The deadline never passes the old start, however long the answer period is.
    const postponement: Postponement = {
      id: randomUUID(),
      requesterId: accountId,
      oldStartAt: startAt,
      newStartAt,
      deadlineAt: Math.min(now + terms.postpone_answer_seconds * SECOND, startAt),
      status: 'pending',
      version: 1,
    };
    date.postponements.push(postponement);
    dates.notices.record(date, 'postpone_requested');
    dates.schedule(date, postponement.deadlineAt, () => {
      if (postponement.status === 'pending') this.settle(date, postponement, 'expired');
    });
    dates.otherPeople.onPostponement(date, postponement);
    return postponement;
  }

  answer(accountId: string, date: MeetUp, id: string, accept: boolean, version: number): void {
    partnerOf(date, accountId);
    const postponement = date.postponements.find((each) => each.id === id.toLowerCase());
    if (!postponement) throw missing('这个延期请求不存在。');
    if (postponement.requesterId === accountId) throw forbidden('延期请求须由对方回应。');
    // `settle` raises the version, so an answer that still carries the old one fails here, before
    // the check for an ended request.
    if (postponement.version !== version) {
      throw new Failure('STALE_VERSION_CONFLICT', '延期请求已有变化，请刷新后查看。');
    }
    if (postponement.status !== 'pending') throw conflict('这个延期请求已经结束。');
    this.settle(date, postponement, accept ? 'accepted' : 'rejected');
    if (!accept) return;
    // The end must move before the start is overwritten, as the shift is taken from the old start:
    // 19:00 to 21:00 moved to 19:30 ends at 21:30.
    date.endAt += postponement.newStartAt - date.startAt;
    date.startAt = postponement.newStartAt;
    this.dates.checkIns.awaitClosing(date);
  }

  /** For a date that has ended: nobody can answer any more. */
  expirePending(date: MeetUp): void {
    const pending = pendingOf(date);
    if (pending) this.settle(date, pending, 'expired');
  }

  private settle(
    date: MeetUp,
    postponement: Postponement,
    status: 'accepted' | 'rejected' | 'expired',
  ): void {
    postponement.status = status;
    postponement.version += 1;
    this.dates.notices.record(date, `postpone_${status}`);
  }
}

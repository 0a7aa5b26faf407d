// Applying, withdrawing and cancelling. All end on the viewer's own list.
import type { TextPair } from '../../core/i18n/useText';
import type { DateGuest, DateListing } from '../../social/dates/dateRecords';
import { canCancelConfirmedDate, lockedLateCancelRule } from '../common/lateCancel';
import { FLOW_COPY, LAO_REFUSALS } from './flowCopy';
import type { Visit } from './flowCore';
import { hostsSelected, selectedOf } from './flowState';
import type { Flow } from './pageStack';
import { createPendingWrite } from './pendingWrite';

type DateCommand = 'apply' | 'withdraw' | 'cancelBeforeConfirm' | 'cancelAfterConfirm';

interface DateWrite {
  readonly command: DateCommand;
  /** Two requests with one identity are the same write. */
  readonly identity: string;
  readonly title: string;
  readonly dateId: string;
  /** Sends it, and gives what is said of its success. */
  readonly task: (key: string) => Promise<TextPair>;
}

type Question = Readonly<Record<'question' | 'message' | 'keep' | 'proceed', TextPair>>;

const identityOf = (...inputs: unknown[]) => JSON.stringify(inputs);

export function createGeneralWrites(flow: Flow) {
  const { say, state } = flow;
  const { api, screen } = flow.ports;
  const pending = createPendingWrite<DateWrite, TextPair>(flow, {
    send: (write, key) => write.task(key),
    resume: (write) => runWrite(write),
    inLao: ({ command }) => LAO_REFUSALS[command],
    label: ({ command, title }) => `${say(FLOW_COPY[command].word)}：${flow.nameOf(title)}`,
    copy: { ...FLOW_COPY.write, failed: FLOW_COPY.notDone, reread: FLOW_COPY.reloadDates },
  });

  async function runInSlot(asked: DateWrite, visit: Visit): Promise<void> {
    if (pending.isBlocked(({ identity }) => identity === asked.identity)) return;
    const write = pending.write ?? asked;
    await pending.attempt(visit, async (send) => {
      const success = await send(write);
      if (!(await flow.load())) return;
      pending.settle();
      if (!visit.isCurrent() || !flow.isSelected(write.dateId)) return;
      flow.tellDone(success);
      flow.navigate('myDates');
    });
  }

  const runWrite = (write: DateWrite) => flow.operate((visit) => runInSlot(write, visit));

  /** A write on one date whose success is always worded alike. */
  const writeOn = (
    { id: dateId, title }: DateListing,
    name: 'apply' | 'withdraw' | 'cancelBeforeConfirm',
    inputs: readonly unknown[],
    call: (key: string) => Promise<unknown>,
  ): DateWrite => ({
    command: name,
    identity: identityOf(name, dateId, ...inputs),
    title,
    dateId,
    task: (key) => call(key).then(() => FLOW_COPY[name].success),
  });

  function ask(copy: Question, proceed: () => unknown, firstLine?: TextPair): void {
    const message = firstLine ? `${say(firstLine)}\n${say(copy.message)}` : say(copy.message);
    screen().feedback.alert(say(copy.question), message, [
      { text: say(copy.keep), style: 'cancel' },
      { text: say(copy.proceed), style: 'destructive', onPress: () => void proceed() },
    ]);
  }

  return {
    apply(date: DateListing, guest: DateGuest | undefined): Promise<void> {
      const body = guest ? { guest_gender: guest.gender, guest_age: guest.age } : {};
      return runWrite(writeOn(date, 'apply', [body], (key) => api.apply(date.id, body, key)));
    },

    withdraw(date: DateListing, applicationId: string): void {
      const call = (key: string) => api.withdraw(date.id, applicationId, key);
      ask(FLOW_COPY.withdraw, () => runWrite(writeOn(date, 'withdraw', [applicationId], call)));
    },

    cancelBeforeConfirm(date: DateListing): void {
      const call = (key: string) => api.cancelBeforeConfirm(date.id, key);
      ask(FLOW_COPY.cancelBeforeConfirm, () =>
        runWrite(writeOn(date, 'cancelBeforeConfirm', [], call)),
      );
    },

    async cancelAfterConfirm(date: DateListing): Promise<void> {
      const copy = FLOW_COPY.cancelAfterConfirm;
      const write: DateWrite = {
        command: 'cancelAfterConfirm',
        identity: identityOf('cancelAfterConfirm', date.id),
        title: date.title,
        dateId: date.id,
        async task(key) {
          const { cancellation } = await api.cancelAfterConfirm(date.id, key);
          return cancellation.kind === 'late_cancel' ? copy.lateSuccess : copy.success;
        },
      };
      // The date may have been cancelled by this very write, and so look as if it could not be.
      if (pending.write?.identity === write.identity) return runWrite(write);

      const visit = flow.visit();
      function isAllowed(): boolean {
        const latest = selectedOf(state());
        return latest?.id === date.id && canCancelConfirmedDate(latest, hostsSelected(state()));
      }
      if (!isAllowed()) return;
      const rule = lockedLateCancelRule(date);
      ask(
        copy,
        () => visit.isCurrent() && isAllowed() && runWrite(write),
        rule ? copy.lockedRule(rule.windowSeconds) : copy.noRule,
      );
    },
  };
}

// What the page tells the server by the way: how far the person has read, how far messages have
// come, and that somebody is looking. Nobody waits for these, so their failures are not shown.
import { logFailure } from '../../core/logging/logger';
import { compareDecimals } from '../api/decimal';
import type { ConversationContext } from './context';

const HEARTBEAT_MS = 30_000;

export function createPositions({ id, resource, transport, ordinary, life }: ConversationContext) {
  let seen = '0';
  let reported = '0';

  function reportRead(): void {
    if (!life.isInFront() || compareDecimals(seen, reported) <= 0) return;
    reported = seen;
    transport.read(id, seen).catch(() => {
      reported = '0';
    });
  }

  /** A conversation that fits the screen is never scrolled: what was missed goes with the next read. */
  function followReads(): () => void {
    let { acceptedLoad } = resource.getSnapshot();
    return resource.subscribe(() => {
      if (acceptedLoad === resource.getSnapshot().acceptedLoad) return;
      ({ acceptedLoad } = resource.getSnapshot());
      reportRead();
    });
  }

  function followDelivery(api: NonNullable<typeof ordinary>): (() => void)[] {
    let before = '';
    function report(): void {
      const { value, connectionState } = resource.getSnapshot();
      const seq = value?.last_message_seq;
      const now = [life.getSnapshot().focused, seq, connectionState].join();
      if (now === before) return;
      before = now;
      if (!life.isShown() || connectionState === 'disconnected' || !seq || seq === '0') return;
      api.delivered(id, seq).catch(logFailure);
    }
    report();
    return [resource.subscribe(report), life.subscribe(report)];
  }

  function followPresence(api: NonNullable<typeof ordinary>): () => void {
    let inFront = false;
    let timer: ReturnType<typeof setInterval> | undefined;
    function tell(now: boolean): void {
      if (now === inFront) return;
      inFront = now;
      const beat = () => void api.presence(now).catch(logFailure);
      clearInterval(timer);
      if (now) timer = setInterval(beat, HEARTBEAT_MS);
      beat();
    }
    tell(life.isInFront());
    const unsubscribe = life.subscribe(() => tell(life.isInFront()));
    return () => {
      unsubscribe();
      tell(false);
    };
  }

  return {
    start() {
      const stops = [followReads(), life.subscribe(reportRead)];
      if (ordinary) stops.push(...followDelivery(ordinary), followPresence(ordinary));
      return () => {
        for (const stop of stops) stop();
      };
    },

    /** These messages have been in view for long enough. */
    see(seqs: readonly string[]): void {
      for (const seq of seqs) if (compareDecimals(seq, seen) > 0) seen = seq;
      reportRead();
    },
  };
}

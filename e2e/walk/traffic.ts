// What the backend sees of a walk, judged: no request loop, one effect for one write, and no text that
// the app took but never sent.
import type { Complain } from './findings';
import type { View } from './inPage';

export interface Call {
  method: string;
  /** With its query. */
  address: string;
  /** What is asked, whichever key it is asked under. */
  wish: string;
  key: string | null;
}

const BODY_KEY =
  /^(client_message_id|client_operation_id|operation_id|idempotency_key|requestId|impression_id)$/;

export async function callOf(request: Request): Promise<Call> {
  const { pathname, search } = new URL(request.url);
  const { method } = request;
  const text = await request.clone().text();
  const fields = text.startsWith('{') ? Object.entries(JSON.parse(text)) : [];
  const content = JSON.stringify(fields.filter(([name]) => !BODY_KEY.test(name)));
  const bodyKey = fields.find(([name]) => BODY_KEY.test(name))?.[1];
  return {
    method,
    address: pathname + search,
    wish: `${method} ${pathname}${search} ${content}`,
    key: request.headers.get('idempotency-key') ?? (bodyKey ? String(bodyKey) : null),
  };
}

/** More than retries, a renewed token and a few readers of one thing can explain together. */
const MOST_REPEATS = 12;
/** Repeats that come slower are polls, which have their reasons. */
const LOOP_MS = 6000;

/** Counts how often the app asks the same thing although nobody has touched it since. */
export class LoopWatch {
  private readonly times = new Map<string, number[]>();
  private readonly loops = new Set<string>();
  private touchedAt = 0;

  constructor(private readonly complain: Complain) {}

  touched(): void {
    this.touchedAt = Date.now();
  }

  /** Whether something is being repeated, so that it is worth keeping still to see how it ends. */
  get suspicious(): boolean {
    const now = Date.now();
    return [...this.times].some(
      ([wish, times]) =>
        times.length >= 4 && now - (times.at(-1) ?? 0) < LOOP_MS / 10 && !this.loops.has(wish),
    );
  }

  saw({ wish }: Call): void {
    const now = Date.now();
    const recent = [...(this.times.get(wish) ?? []).filter((at) => now - at < LOOP_MS), now];
    this.times.set(wish, recent);
    if (recent.filter((at) => at >= this.touchedAt).length <= MOST_REPEATS) return;
    this.loops.add(wish);
    this.complain('request loop', wish.slice(0, 200));
  }
}

/** Writes of which a second one adds a second thing. The others set a value, or only read. */
const ADDING =
  /\/(posts|comments|\w+-messages|reports|appeals|materials|dates|applications|postponements|orders|gifts|(manual-)?withdrawals|exchanges|refund|links|[a-z-]+-jobs|word-explanations|[a-z-]+-rounds|start|restart|commands|answers|results)$/;

/** After a lost answer these go out corrected under their first key, so that one of the two is taken. */
const CORRECTABLE = /\/(posts|comments)$/;

interface Applied {
  key: string | null;
  effect: string;
  /** The person has no reason to think that it happened: its answer is lost or still on its way. */
  open: boolean;
}

interface Answer {
  data?: unknown;
  error?: { details?: { reason?: string } };
}

/** The ids near the top of an answer name what the write has made. */
function madeBy(data: unknown, depth = 2): string[] {
  if (depth === 0 || data === null || typeof data !== 'object' || Array.isArray(data)) return [];
  const fields = Object.entries(data);
  const ids = fields.filter(([name]) => /^id$|_id$|Id$/.test(name) && !BODY_KEY.test(name));
  if (ids.length > 0) return ids.map(([, id]) => String(id));
  return fields.flatMap(([, inner]) => madeBy(inner, depth - 1));
}

/** Notices when the backend makes a second thing for a wish that the person still takes for open. */
export class EffectWatch {
  private readonly last = new Map<string, Applied>();
  /** The keys of writes whose answer has not reached the app. */
  private readonly unheard = new Set<string | null>();
  /** Writes that were sent again while they were open, and made nothing more. */
  repeatsSurvived = 0;

  constructor(private readonly complain: Complain) {}

  static adds({ method, address }: Call): boolean {
    return method === 'POST' && ADDING.test(address);
  }

  /** Takes the backend's own answer. Call what it returns when that answer has reached the app. */
  answered(call: Call, status: number, answer: Answer): () => void {
    const isCorrection = CORRECTABLE.test(call.address) && this.unheard.has(call.key);
    if (answer.error?.details?.reason?.startsWith('idempotency_') && !isCorrection) {
      this.complain('double effect', `one key for two writes: ${call.wish.slice(0, 200)}`);
    }
    if (status >= 400 || !EffectWatch.adds(call)) return () => {};
    const effect = madeBy(answer.data).join() || JSON.stringify(answer.data);
    const applied = { key: call.key, effect, open: true };
    this.unheard.add(call.key);
    const before = this.last.get(call.wish);
    this.last.set(call.wish, applied);
    if (before?.open && before.effect === applied.effect) this.repeatsSurvived += 1;
    else if (before?.open) {
      const how = before.key === null ? 'without a key' : 'under a new key';
      this.complain('double effect', `again ${how}: ${call.wish.slice(0, 200)}`);
    }
    return () => {
      applied.open = false;
      this.unheard.delete(call.key);
    };
  }

  /** Who has left the form, and fills it in anew, wishes anew. */
  forget(): void {
    this.last.clear();
  }
}

/** What the app took from a field when something was sent, and where. */
export interface Taken {
  readonly text: string;
  readonly route: string;
  readonly params: object | undefined;
}

/** Notices what was sent and never reached the backend, however quietly it went. */
export class LossWatch {
  private taken: Taken[] = [];
  private applied: string[] = [];

  /** Compares the fields of a screen before and after a press that hands their text over. */
  pressed(before: View, after: View): void {
    // A date's conversation keeps what failed until its page closes, and says so.
    const isDate = Reflect.get(before.params ?? {}, 'dateApplicationId') !== undefined;
    if (before.place !== after.place || isDate) return;
    for (const { kind, takes, value } of before.controls) {
      const now = after.controls.find((control) => control.kind === kind);
      const text = value.trim();
      if (takes !== 'text' || !text || now?.value !== '') continue;
      this.taken.push({ text, route: before.route, params: before.params });
    }
  }

  answered({ method, wish }: Call, status: number): void {
    if (method === 'POST' && status < 400) this.applied.push(wish);
  }

  /** What the backend has not got. */
  get missing(): readonly Taken[] {
    return this.taken.filter(({ text }) => {
      const written = JSON.stringify(text).slice(1, -1);
      return !this.applied.some((wish) => wish.includes(written));
    });
  }

  forget(): void {
    this.taken = [];
    this.applied = [];
  }
}

import { randomInt } from 'node:crypto';
import { Failure } from './answers';

export interface SentCode {
  to: string;
  purpose: string;
  code: string;
  at: number;
}

interface Challenge extends SentCode {
  wrong: number;
  used: boolean;
}

const LIFETIME = 30 * 60_000;
const TRIES = 5;

/** Six-digit codes that the backend "sends". The newest one counts, once, for half an hour. */
export class Codes {
  /** How long a person waits before asking for another code. */
  resendSeconds = 60;
  /** Everything sent, newest last. */
  readonly outbox: SentCode[] = [];
  private readonly challenges = new Map<string, Challenge>();

  constructor(private readonly now: () => number) {}

  /**
   * Starts a challenge and tells how many seconds to wait for the next one.
   * With `deliver` false nothing is sent, which a stranger must not be able to notice.
   */
  send(purpose: string, to: string, limit = 'OTP_RATE_LIMITED', deliver = true): number {
    const key = `${purpose} ${to}`;
    const last = this.challenges.get(key);
    const left = last ? last.at + this.resendSeconds * 1000 - this.now() : 0;
    if (left > 0) {
      const retryAfterSeconds = Math.ceil(left / 1000);
      throw new Failure(limit, 'A code has just been sent.', { retryAfterSeconds });
    }
    const code = String(randomInt(0, 1_000_000)).padStart(6, '0');
    const sent: SentCode = { to, purpose, code, at: this.now() };
    this.challenges.set(key, { ...sent, wrong: 0, used: false });
    if (deliver) this.outbox.push(sent);
    return this.resendSeconds;
  }

  /** Refuses a code that does not fit; `use` spends it once everything else is in order. */
  check(purpose: string, to: string, code: string): { use(): void } {
    const challenge = this.challenges.get(`${purpose} ${to}`);
    if (!challenge) throw new Failure('OTP_INVALID', 'Wrong code.');
    if (challenge.used) throw new Failure('OTP_ALREADY_USED', 'This code has been used.');
    if (challenge.wrong >= TRIES) throw new Failure('OTP_LOCKED', 'Too many wrong codes.');
    if (challenge.at + LIFETIME <= this.now()) throw new Failure('OTP_EXPIRED', 'Code too old.');
    if (challenge.code !== code) {
      challenge.wrong += 1;
      throw new Failure(challenge.wrong >= TRIES ? 'OTP_LOCKED' : 'OTP_INVALID', 'Wrong code.');
    }
    return {
      use: () => {
        challenge.used = true;
      },
    };
  }
}

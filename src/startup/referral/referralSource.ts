import { serverNow } from '../../core/http/serverClock';
import { createListeners } from '../../core/state/store';
import { installedSource } from './installedSource';

export interface RewardSummary {
  readonly mode: string;
  readonly invitee_days: number;
  readonly inviter_days?: number | undefined;
  /** A whole number as text. */
  readonly cash_reward_minor?: string | undefined;
  readonly required_lesson_count: number;
  readonly required_day_count: number;
  readonly qualification_seconds: number;
}

/** An invitation that somebody has accepted, with the terms they saw. */
export interface ReferralConfirmation {
  readonly token: string;
  readonly expires_at: string;
  readonly displayed_version_id: string;
  readonly reward_summary: RewardSummary;
  /** What it was looked up by, for doing so again once it has run out. */
  readonly code?: string | undefined;
}

/** With these codes the backend takes an accepted invitation no more. */
export const OUTDATED_INVITATION: readonly unknown[] = [
  'REFERRAL_UNAVAILABLE',
  'REFERRAL_RECONFIRM_REQUIRED',
];

export interface ReferralFields {
  referral_confirmation_token?: string;
}

/** Holds the accepted invitation until a sign-up or sign-in has used it. */
export function createReferralSource(
  installed: Pick<typeof installedSource, 'get' | 'dismiss'> = installedSource,
  now: () => number = serverNow,
) {
  const listeners = createListeners();
  let held: ReferralConfirmation | null = null;

  function hold(next: ReferralConfirmation | null): void {
    held = next;
    listeners.notify();
  }

  return {
    get: (): ReferralConfirmation | null => held,
    subscribe: listeners.subscribe,

    set(confirmation: ReferralConfirmation | null): void {
      if (!confirmation) installed.dismiss();
      hold(confirmation);
    },

    /** What a sign-up sends along. Fails while an invitation still waits for a yes or no. */
    requestFields(): ReferralFields {
      if (held) {
        if (Date.parse(held.expires_at) <= now()) {
          throw refusal('邀请来源已过期，请重新确认或移除', 'REFERRAL_UNAVAILABLE');
        }
        return { referral_confirmation_token: held.token };
      }
      if (installed.get()) {
        throw refusal('请先确认邀请来源，或选择不使用此邀请', 'REFERRAL_CONFIRMATION_REQUIRED');
      }
      return {};
    },

    /** The backend has refused it, whatever its own date says. */
    expire(token: string | undefined): void {
      if (held && token === held.token) hold({ ...held, expires_at: new Date(0).toISOString() });
    },

    /** The account is there; only the invitation that was sent with the request is used up. */
    consume(token: string | undefined): void {
      if (token !== held?.token) return;
      try {
        installed.dismiss();
      } catch {
        // The sign-in has worked and must not fail on this.
      }
      hold(null);
    },
  };
}

export const referralSource = createReferralSource();

function refusal(message: string, code: string): Error {
  return Object.assign(new Error(message), { code });
}

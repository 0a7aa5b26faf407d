import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { createRequestId } from '../../core/http/requestId';
import { maybeText, maybeTexts, text } from '../../core/http/shapeParts';
import { requireRouteId } from '../../core/ids/routeIds';
import { answerOf } from '../../startup/identity/checked';
import type { ReferralConfirmation } from '../../startup/referral/referralSource';

const REFERRALS = '/api/v1/rewards/referrals';
const EARNINGS = '/api/v1/commerce/earnings';
const PAGE_SIZE = 20;
const OPAQUE_CODE_LENGTH = 22;

const rewardSummarySchema = z.object({
  mode: z.string(),
  invitee_days: z.number(),
  inviter_days: z.number().optional(),
  cash_reward_minor: z
    .string()
    .regex(/^-?\d+$/)
    .optional(),
  required_lesson_count: z.number(),
  required_day_count: z.number(),
  qualification_seconds: z.number(),
});

const resolutionSchema = z.object({
  status: z.enum(['available', 'invalid', 'unavailable']),
  resolve_token: z.string().optional(),
  expires_at: z.string().optional(),
  activity: rewardSummarySchema.extend({ version_id: z.guid() }).optional(),
});

/** What an invitation code stands for now, with the terms it offers. */
export type ReferralResolution = z.infer<typeof resolutionSchema>;

const confirmationSchema = z.object({
  referral_confirmation_token: z.string(),
  expires_at: z.string(),
  displayed_version_id: z.guid(),
  reward_summary: rewardSummarySchema,
});

// What the lists cannot do without.
const activity = z.object(maybeTexts('name', 'currency'));
const shareLink = z.object({
  id: text,
  ...maybeTexts('channel_label', 'short_code', 'opaque_code'),
});
const invitation = z.object({ invitee_label: maybeText });
const amount = z.object({ currency: maybeText });

const pageOf = (row: z.ZodType) => fits(z.object({ items: z.array(row) }));

interface ReferralActivity extends z.infer<typeof activity> {
  readonly id: string;
  readonly mode: string;
  /** For the mode "CASH" in minor units of `currency`. */
  readonly inviter_amount: string;
  readonly required_lesson_count: number;
  readonly required_day_count: number;
}

interface ReferralOverview {
  readonly activities: readonly ReferralActivity[];
  readonly currency: string;
  /** A "PROMOTER" may withdraw what was earned. */
  readonly role: string;
}

export interface ShareLink extends z.infer<typeof shareLink> {
  readonly revoked_at: string | null;
  readonly revision: number;
}

export interface Invitation extends z.infer<typeof invitation> {
  readonly id: string;
  readonly status: 'OPEN' | 'CLOSING' | 'QUALIFIED' | 'EXPIRED';
  readonly deadline_at: string;
  readonly review_state: string | null;
}

export interface ReferralReward extends z.infer<typeof amount> {
  readonly id: string;
  readonly reward_type: string;
  readonly amount: string;
  readonly minor_unit_scale: number;
  readonly delivery_status: 'PENDING' | 'PROCESSING' | 'SUCCEEDED' | 'RETRY_WAIT' | 'FAILED';
}

export interface EarningsAccount extends z.infer<typeof amount> {
  readonly account_id: string;
  readonly pending_minor: string;
  readonly available_minor: string;
  readonly frozen_minor: string;
  readonly held_minor: string;
  readonly minor_unit_scale: number;
  readonly payout_policy?: { readonly minimum_minor: string } | undefined;
  readonly withdrawal_enabled: boolean;
}

interface Withdrawal extends z.infer<typeof amount> {
  readonly id: string;
  readonly gross_minor: string;
  readonly status:
    | 'pending_review'
    | 'approved'
    | 'processing'
    | 'unknown'
    | 'succeeded'
    | 'cancelled'
    | 'failed';
}

export interface ReferralPage<Item> {
  readonly items: readonly Item[];
  readonly total: number;
}

type Check = HttpCallOptions['validate'];

async function read<Data>(path: string, validate: Check, query?: HttpCallOptions['query']) {
  return (await httpClient.get<Data>(path, { query, validate, strictEnvelope: true })).data;
}

const write = <Data>(path: string, body: unknown, key: string, options?: HttpCallOptions) =>
  httpClient.post<Data>(path, body, {
    ...options,
    strictEnvelope: true,
    headers: { 'Idempotency-Key': key },
  });

const readPage = <Item>(list: string, isPage: Check, page: number) =>
  read<ReferralPage<Item>>(`${REFERRALS}/${list}`, isPage, { page, page_size: PAGE_SIZE });

/** Invitations as the invited and the inviter see them, and what an inviter has earned. */
export const referrals = {
  /** A new idempotency key. Whoever repeats a write passes the same one again. */
  key: (): string => createRequestId(),

  async resolve(code: string, key: string): Promise<ReferralResolution> {
    const body =
      code.length === OPAQUE_CODE_LENGTH
        ? { opaque_code: code }
        : { short_code: code.toUpperCase() };
    return answerOf(
      resolutionSchema,
      await write(`${REFERRALS}/resolve`, body, key, { skipAuth: true }),
    );
  },

  async confirm(resolveToken: string, key: string): Promise<ReferralConfirmation> {
    const body = { resolve_token: resolveToken };
    const { referral_confirmation_token: token, ...terms } = answerOf(
      confirmationSchema,
      await write(`${REFERRALS}/confirmations`, body, key, { skipAuth: true }),
    );
    return { token, ...terms };
  },

  me: () =>
    read<ReferralOverview>(`${REFERRALS}/me`, fits(z.object({ activities: z.array(activity) }))),

  links: (page = 1) => readPage<ShareLink>('links', pageOf(shareLink), page),

  async create(campaignId: string, channelLabel: string, key: string): Promise<ShareLink> {
    const body = { campaign_id: campaignId, channel_label: channelLabel };
    return (await write<ShareLink>(`${REFERRALS}/links`, body, key, { validate: fits(shareLink) }))
      .data;
  },

  async revoke(link: Pick<ShareLink, 'id' | 'revision'>, key: string): Promise<void> {
    const id = requireRouteId(link.id, 'share link');
    await write(`${REFERRALS}/links/${id}/revoke`, { expected_revision: link.revision }, key);
  },

  invitations: (page = 1) => readPage<Invitation>('invitations', pageOf(invitation), page),

  rewards: (page = 1) => readPage<ReferralReward>('rewards', pageOf(amount), page),

  accounts: () =>
    read<{ accounts: readonly EarningsAccount[] }>(
      `${EARNINGS}/accounts`,
      fits(z.object({ accounts: z.array(amount) })),
    ),

  withdrawals: (currency: string, page = 1) =>
    read<ReferralPage<Withdrawal>>(`${EARNINGS}/withdrawals`, pageOf(amount), {
      currency,
      page,
      page_size: PAGE_SIZE,
    }),

  async withdrawalAction(withdrawalId: string, action: 'cancel', key: string): Promise<void> {
    const id = requireRouteId(withdrawalId, 'withdrawal');
    await write(`${EARNINGS}/withdrawals/${id}/${action}`, {}, key);
  },
};

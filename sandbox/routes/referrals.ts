import { z } from 'zod';
import { bodyOf, Failure, ok, pageOf } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { type Campaign, QUALIFICATION_SECONDS, type ShareLink } from '../world/referrals';

const REFERRALS = '/api/v1/rewards/referrals';
const EARNINGS = '/api/v1/commerce/earnings';

const rewardSummary = (campaign: Campaign) => ({
  mode: campaign.mode,
  invitee_days: campaign.inviteeDays,
  cash_reward_minor: campaign.inviterAmount,
  required_lesson_count: campaign.lessons,
  required_day_count: campaign.days,
  qualification_seconds: QUALIFICATION_SECONDS,
});

const shown = ({ ownerId: _, campaignId: __, ...link }: ShareLink) => link;

/** Invitations, seen by the invited and by the inviter, and what the inviter earned. */
export function referralRoutes(app: Routes, backend: Backend): void {
  const { referrals } = backend.world;

  app.post(`${REFERRALS}/resolve`, async (c) => {
    const code = z.union([
      z.strictObject({ opaque_code: z.string().length(22) }),
      z.strictObject({ short_code: z.string().regex(/^[A-Z2-9]{12}$/) }),
    ]);
    const body = await bodyOf(c, code);
    const found = referrals.resolve('opaque_code' in body ? body.opaque_code : body.short_code);
    if (found.status !== 'available') return ok(c, { status: found.status });
    const { campaign, expiresAt, version } = found.offer;
    return ok(c, {
      status: 'available',
      resolve_token: found.token,
      expires_at: new Date(expiresAt).toISOString(),
      activity: { ...rewardSummary(campaign), version_id: version },
    });
  });

  app.post(`${REFERRALS}/confirmations`, async (c) => {
    const body = await bodyOf(c, z.strictObject({ resolve_token: z.string() }));
    const { token, offer } = referrals.confirm(body.resolve_token);
    return ok(c, {
      referral_confirmation_token: token,
      expires_at: new Date(offer.expiresAt).toISOString(),
      displayed_version_id: offer.version,
      reward_summary: rewardSummary(offer.campaign),
    });
  });

  app.get(`${REFERRALS}/me`, (c) => {
    callerOf(backend, c);
    const activities = referrals.campaigns.map((campaign) => ({
      id: campaign.id,
      name: campaign.name,
      mode: campaign.mode,
      inviter_amount: campaign.inviterAmount,
      currency: campaign.currency,
      required_lesson_count: campaign.lessons,
      required_day_count: campaign.days,
    }));
    return ok(c, { activities, currency: 'CNY', role: 'PROMOTER' });
  });

  app.get(`${REFERRALS}/links`, (c) => {
    const { account } = callerOf(backend, c);
    const own = referrals.links.filter((link) => link.ownerId === account.id);
    return ok(c, pageOf(c, own.map(shown)));
  });

  app.post(`${REFERRALS}/links`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(
      c,
      z.strictObject({ campaign_id: z.string(), channel_label: z.string().trim().min(1) }),
    );
    if (!referrals.campaigns.some((campaign) => campaign.id === body.campaign_id)) {
      throw new Failure('NOT_FOUND', 'No such campaign.');
    }
    return ok(c, shown(referrals.createLink(account.id, body.campaign_id, body.channel_label)));
  });

  app.post(`${REFERRALS}/links/:id/revoke`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.strictObject({ expected_revision: z.number() }));
    const link = referrals.links.find(
      (item) => item.id === c.req.param('id') && item.ownerId === account.id,
    );
    if (!link) throw new Failure('NOT_FOUND', 'No such link.');
    if (link.revision !== body.expected_revision) {
      throw new Failure('STALE_VERSION_CONFLICT', 'The link has changed.');
    }
    link.revoked_at = new Date(backend.now()).toISOString();
    link.revision += 1;
    return ok(c);
  });

  app.get(`${REFERRALS}/invitations`, (c) => {
    const { account } = callerOf(backend, c);
    const own = referrals.invitations.filter((item) => item.inviterId === account.id);
    return ok(
      c,
      pageOf(
        c,
        own.map(({ inviterId: _, ...item }) => item),
      ),
    );
  });

  app.get(`${REFERRALS}/rewards`, (c) => {
    const { account } = callerOf(backend, c);
    const qualified = referrals.invitations.filter(
      (item) => item.inviterId === account.id && item.status === 'QUALIFIED',
    );
    const rewards = qualified.map((item) => ({
      id: item.id,
      reward_type: 'CASH',
      amount: referrals.campaigns[0]?.inviterAmount ?? '0',
      minor_unit_scale: 2,
      currency: 'CNY',
      delivery_status: 'SUCCEEDED',
    }));
    return ok(c, pageOf(c, rewards));
  });

  app.get(`${EARNINGS}/accounts`, (c) => {
    const { account } = callerOf(backend, c);
    const frozen = referrals.withdrawals
      .filter((item) => item.accountId === account.id && item.status === 'pending_review')
      .reduce((sum, item) => sum + Number(item.gross_minor), 0);
    const earned = referrals.invitations.filter(
      (item) => item.inviterId === account.id && item.status === 'QUALIFIED',
    ).length;
    const total = earned * Number(referrals.campaigns[0]?.inviterAmount ?? 0);
    return ok(c, {
      accounts: [
        {
          account_id: account.id,
          currency: 'CNY',
          pending_minor: '0',
          available_minor: String(Math.max(0, total - frozen)),
          frozen_minor: String(frozen),
          held_minor: '0',
          minor_unit_scale: 2,
          payout_policy: { minimum_minor: '100' },
          withdrawal_enabled: true,
        },
      ],
    });
  });

  app.get(`${EARNINGS}/withdrawals`, (c) => {
    const { account } = callerOf(backend, c);
    const currency = c.req.query('currency');
    const own = referrals.withdrawals.filter(
      (item) => item.accountId === account.id && (!currency || item.currency === currency),
    );
    return ok(
      c,
      pageOf(
        c,
        own.map(({ accountId: _, ...item }) => item),
      ),
    );
  });

  app.post(`${EARNINGS}/withdrawals/:id/cancel`, (c) => {
    const { account } = callerOf(backend, c);
    const found = referrals.withdrawals.find(
      (item) => item.id === c.req.param('id') && item.accountId === account.id,
    );
    if (!found) throw new Failure('NOT_FOUND', 'No such withdrawal.');
    if (found.status !== 'pending_review') throw new Failure('CONFLICT', 'Already settled.');
    found.status = 'cancelled';
    return ok(c);
  });
}

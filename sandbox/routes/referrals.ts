/*
 * Turns HTTP requests into calls on the referral state and the wallet of `backend.world`, and
 * reshapes the results into answers. An invited person first resolves a code into an offer with a
 * token, then trades that token for a confirmation token; neither step calls `callerOf`. The other
 * routes find the caller's account first and keep to it, filtering links, invitations and rewards
 * by owner before they are paged. Request bodies are parsed with strict schemas, so an unknown key
 * is refused instead of ignored.
 */
import { z } from 'zod';
import { bodyOf, Failure, ok, pageOf } from '../answers';
import { type Backend, callerOf, type Routes } from '../backend';
import { type Campaign, QUALIFICATION_SECONDS, type ShareLink } from '../world/referrals';
import { SMALLEST_WITHDRAWAL } from '../world/wallet/Withdrawals';

const REFERRALS = '/api/v1/rewards/referrals';
const EARNINGS = '/api/v1/commerce/earnings';

/**
 * Shared by the resolve and confirm answers, so both steps describe a campaign with the same
 * fields; resolve adds `version_id` beside them.
 */
const rewardSummary = (campaign: Campaign) => ({
  mode: campaign.mode,
  invitee_days: campaign.inviteeDays,
  cash_reward_minor: campaign.inviterAmount,
  required_lesson_count: campaign.lessons,
  required_day_count: campaign.days,
  qualification_seconds: QUALIFICATION_SECONDS,
});

/**
 * Takes out the two internal ids and lets the rest through, so a field added to `ShareLink`
 * reaches the client unless it is also dropped here. `revision` has to stay, because revoking asks
 * for it back.
 */
const shown = ({ ownerId: _, campaignId: __, ...link }: ShareLink) => link;

/** Invitations, seen by the invited and by the inviter, and what the inviter earned. */
export function referralRoutes(app: Routes, backend: Backend): void {
  const { referrals } = backend.world;

  app.post(`${REFERRALS}/resolve`, async (c) => {
    // Both objects are strict, so a body with both keys fits neither branch. The short form is
    // twelve characters out of A to Z and 2 to 9; `0`, `1` and lower case are refused.
    const code = z.union([
      z.strictObject({ opaque_code: z.string().length(22) }),
      z.strictObject({ short_code: z.string().regex(/^[A-Z2-9]{12}$/) }),
    ]);
    const body = await bodyOf(c, code);
    const found = referrals.resolve('opaque_code' in body ? body.opaque_code : body.short_code);
    // A code that cannot be used is still a successful answer that carries its status and nothing
    // else. `offer` and `token` are read only past this check.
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
    const { account } = callerOf(backend, c);
    const activities = referrals.campaigns.map((campaign) => ({
      id: campaign.id,
      name: campaign.name,
      mode: campaign.mode,
      inviter_amount: campaign.inviterAmount,
      currency: campaign.currency,
      required_lesson_count: campaign.lessons,
      required_day_count: campaign.days,
    }));
    return ok(c, {
      activities,
      currency: 'CNY',
      role: referrals.promoters.has(account.id) ? 'PROMOTER' : 'USER',
    });
  });

  app.get(`${REFERRALS}/links`, (c) => {
    const { account } = callerOf(backend, c);
    const own = referrals.links.filter((link) => link.ownerId === account.id);
    // Puts the last stored link first. `reverse` works in place, but on the new array from `map`,
    // so `referrals.links` keeps its order.
    return ok(c, pageOf(c, own.map(shown).reverse()));
  });

  app.post(`${REFERRALS}/links`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(
      c,
      z.strictObject({ campaign_id: z.string(), channel_label: z.string().trim().min(1) }),
    );
    // Checked before `createLink`, so an unknown campaign leaves no link behind.
    if (!referrals.campaigns.some((campaign) => campaign.id === body.campaign_id)) {
      throw new Failure('NOT_FOUND', 'No such campaign.');
    }
    return ok(c, shown(referrals.createLink(account.id, body.campaign_id, body.channel_label)));
  });

  app.post(`${REFERRALS}/links/:id/revoke`, async (c) => {
    const { account } = callerOf(backend, c);
    const body = await bodyOf(c, z.strictObject({ expected_revision: z.number() }));
    // The owner is part of the search, so a link of another account ends in the same NOT_FOUND as
    // one that does not exist.
    const link = referrals.links.find(
      (item) => item.id === c.req.param('id') && item.ownerId === account.id,
    );
    if (!link) throw new Failure('NOT_FOUND', 'No such link.');
    // The client names the revision it last saw. With the link at 3, a request naming 3 revokes it
    // and leaves 4; the same request sent again is then refused as stale, and `revoked_at` keeps
    // its first value.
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
    const own = referrals.rewards.filter((item) => item.inviterId === account.id);
    return ok(
      c,
      pageOf(
        c,
        own.map(({ inviterId: _, ...item }) => item),
      ),
    );
  });

  app.get(`${EARNINGS}/accounts`, (c) => {
    const { account } = callerOf(backend, c);
    const { wallet } = backend.world;
    // The minimum goes out as a string, not as a number. Fields of `earningsOf` are spread after
    // `account_id` and would replace it if they had the same name.
    const earnings = {
      account_id: account.id,
      ...wallet.earningsOf(account.id),
      payout_policy: { minimum_minor: `${SMALLEST_WITHDRAWAL}` },
      withdrawal_enabled: wallet.withdrawals.open,
    };
    return ok(c, { accounts: [earnings] });
  });

  app.get(`${EARNINGS}/withdrawals`, (c) => {
    const { account } = callerOf(backend, c);
    const currency = c.req.query('currency');
    // Without a `currency` in the query nothing is filtered out. A `rejected` withdrawal is shown
    // as `failed` on a copy, so the stored status stays untouched.
    const own = backend.world.wallet.withdrawals
      .of(account.id)
      .filter((item) => !currency || item.currency === currency)
      .map((item) => (item.status === 'rejected' ? { ...item, status: 'failed' } : item));
    return ok(c, pageOf(c, own));
  });

  // Each word is both the last path segment and the name of the method called on `withdrawals`. A
  // word added here needs a method that takes the account id and the withdrawal id.
  for (const action of ['cancel', 'refresh'] as const) {
    app.post(`${EARNINGS}/withdrawals/:id/${action}`, (c) => {
      const { account } = callerOf(backend, c);
      return ok(c, backend.world.wallet.withdrawals[action](account.id, c.req.param('id')));
    });
  }
}

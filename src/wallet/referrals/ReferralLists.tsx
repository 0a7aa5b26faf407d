import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Invitation, ReferralReward, ShareLink } from '../../account/referrals/referralsApi';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { useText } from '../../core/i18n/useText';
import { AppText } from '../../design/typography/AppText';
import {
  Divided,
  Hint,
  LoadingHint,
  layout,
  Pager,
  Segments,
  WalletButton,
  WalletCard,
} from '../kit';
import { plainAmount } from './plainAmount';
import { referralStatus, referralCopy as words } from './referralCopy';
import { REFERRAL_TABS, type ReferralsModel } from './useReferrals';

export function ReferralLists({ model, onShown }: { model: ReferralsModel; onShown: () => void }) {
  const { list, tab, page, showList } = model;
  const { pick, isLao } = useText();

  const linkRow = (link: ShareLink) => (
    <Row key={link.id} id={`links-${link.id}`}>
      <AppText bold>{[link.channel_label, link.short_code].filter(Boolean).join(' · ')}</AppText>
      <View style={layout.wrap}>
        <WalletButton
          variant="secondary"
          fullWidth={false}
          title={pick(link.revoked_at ? words.revoked : words.show)}
          disabled={Boolean(link.revoked_at)}
          onPress={() => {
            model.showLink(link);
            onShown();
          }}
        />
        <WalletButton
          variant="ghost"
          fullWidth={false}
          title={pick(words.revoke)}
          disabled={!model.writesOpen || Boolean(link.revoked_at)}
          onPress={() =>
            model.ask(
              words.revoke,
              `${link.channel_label || link.short_code}: ${pick(words.revokeEffect)}`,
              () => model.revokeLink(link),
            )
          }
        />
      </View>
    </Row>
  );
  const invitationRow = ({ id, invitee_label, status, deadline_at, review_state }: Invitation) => (
    <Row key={id} id={`invitations-${id}`}>
      <AppText bold>
        {[invitee_label, referralStatus(status, isLao)].filter(Boolean).join(' · ')}
      </AppText>
      <Hint>
        {pick(words.deadline) +
          formatShortDateTime(Date.parse(deadline_at), isLao ? 'lo' : 'zh') +
          (review_state === 'HELD' ? ` · ${referralStatus(review_state, isLao)}` : '')}
      </Hint>
    </Row>
  );
  const rewardRow = (reward: ReferralReward) => (
    <Row key={reward.id} id={`rewards-${reward.id}`}>
      <AppText
        bold
      >{`${plainAmount(reward.amount, reward.minor_unit_scale)} ${reward.currency ?? ''}`}</AppText>
      <Hint>{referralStatus(reward.delivery_status, isLao)}</Hint>
    </Row>
  );

  return (
    <>
      <Segments
        tabs={REFERRAL_TABS.map((each) => [each, pick(words[each])] as const)}
        selected={tab}
        onSelect={(next) => showList({ tab: next, page: 1 })}
      />
      <WalletCard>
        <Divided>
          {list.isPending && <LoadingHint>{pick(words.loading)}</LoadingHint>}
          {list.data?.tab === 'links' && list.data.items.map(linkRow)}
          {list.data?.tab === 'invitations' && list.data.items.map(invitationRow)}
          {list.data?.tab === 'rewards' && list.data.items.map(rewardRow)}
          {list.data?.items.length === 0 && <Hint center>{pick(words.empty)}</Hint>}
          <Pager
            always
            page={page}
            total={list.data?.total ?? 0}
            labels={{ previous: pick(words.previous), next: pick(words.next) }}
            onPage={(next) => showList({ tab, page: next })}
          />
        </Divided>
      </WalletCard>
    </>
  );
}

const Row = ({ id, children }: { id: string; children: ReactNode }) => (
  <View testID={`referral-${id}`} style={{ gap: 4 }}>
    {children}
  </View>
);

import { useState } from 'react';
import { View } from 'react-native';
import { useQuery } from '../../core/query';
import { StateView } from '../../ui/states/StateView';
import { PAGE_SIZE, type RewardGrant } from '../api/records';
import { coinRewardsApi } from '../api/walletApi';
import { Heading, Hint, layout, WalletButton, WalletCard, WalletField, WalletNotice } from '../kit';
import { scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';
import { commerceKey } from '../state/useWalletReads';
import { type Labels, labelOf } from '../texts/labels';
import { recordTime } from '../texts/recordText';

const DELIVERY: Labels = {
  PENDING: ['等待发放', 'ລໍສົ່ງ'],
  PROCESSING: ['正在发放', 'ກຳລັງສົ່ງ'],
  RETRY_WAIT: ['等待确认到账', 'ລໍຢືນຢັນເງິນເຂົ້າ'],
  FAILED: ['发放待处理', 'ລໍດຳເນີນການ'],
  SUCCEEDED: ['已到账', 'ລາງວັນເຂົ້າແລ້ວ'],
  CANCELLED: ['已作废', 'ຍົກເລີກແລ້ວ'],
};

export function WalletRewards({ model }: { model: WalletModel }) {
  const { copy, text } = model;
  const [page, setPage] = useState(1);
  const { data, error, isPending, isFetching } = useQuery({
    queryKey: commerceKey(model.subject, 'rewards', page),
    queryFn: () => coinRewardsApi.mine(page),
    retry: false,
    enabled: model.canSend,
  });
  return (
    <View testID="wallet-rewards" style={layout.column}>
      <Hint>
        {text(
          '符合活动规则后自动发放，无需领取。到账数量以金币流水为准。',
          'ລາງວັນຈະສົ່ງອັດຕະໂນມັດເມື່ອຄົບກົດກິດຈະກຳ. ກວດຈຳນວນທີ່ເຂົ້າໃນປະຫວັດຫຼຽນ.',
        )}
      </Hint>
      {isPending && <StateView kind="loading" title={copy.loading} />}
      {error &&
        (data ? (
          <WalletNotice tone="warning">{copy.staleData}</WalletNotice>
        ) : (
          <StateView kind="error" title={copy.failed} />
        ))}
      {data?.items.length === 0 && (
        <StateView kind="empty" title={text('还没有奖励记录', 'ຍັງບໍ່ມີປະຫວັດລາງວັນ')} />
      )}
      {data?.items.map((grant) => (
        <Grant key={grant.grant_no} grant={grant} model={model} />
      ))}
      {(page > 1 || (data?.total ?? 0) > PAGE_SIZE) && (
        <>
          <Hint center>{`${copy.page} ${page}`}</Hint>
          <View style={layout.row}>
            <View style={layout.free}>
              <WalletButton
                variant="secondary"
                title={copy.previous}
                disabled={page === 1 || isFetching}
                onPress={() => setPage(page - 1)}
              />
            </View>
            <View style={layout.free}>
              <WalletButton
                variant="secondary"
                title={copy.next}
                disabled={isFetching || !data || page * data.page_size >= data.total}
                onPress={() => setPage(page + 1)}
              />
            </View>
          </View>
        </>
      )}
    </View>
  );
}

function Grant({
  grant,
  model: { text, isLao, coins },
}: {
  grant: RewardGrant;
  model: WalletModel;
}) {
  const delivery = grant.delivery_status;
  const state = grant.decision_status === 'VOIDED' ? 'CANCELLED' : delivery;
  const unlessDelivered = delivery === 'FAILED' ? 'warning' : 'info';
  return (
    <WalletCard>
      <Heading>{scalar(grant.name)}</Heading>
      <WalletField
        strong
        label={text('奖励数量', 'ຈຳນວນລາງວັນ')}
        value={coins(grant.reward_amount)}
      />
      <WalletNotice compact tone={delivery === 'SUCCEEDED' ? 'success' : unlessDelivered}>
        {labelOf(DELIVERY, state, isLao) ?? text('状态待确认', 'ລໍຢືນຢັນຜົນ')}
      </WalletNotice>
      <WalletField label={text('获得时间', 'ເວລາໄດ້ລາງວັນ')} value={recordTime(grant.granted_at)} />
      {grant.delivered_at ? (
        <WalletField
          label={text('到账时间', 'ເວລາລາງວັນເຂົ້າ')}
          value={recordTime(grant.delivered_at)}
        />
      ) : null}
      <WalletField label={text('奖励编号', 'ເລກລາງວັນ')} value={scalar(grant.grant_no)} />
    </WalletCard>
  );
}

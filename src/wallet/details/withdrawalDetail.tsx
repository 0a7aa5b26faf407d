import { StyleSheet, View } from 'react-native';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import type { WalletWithdrawal } from '../api/records';
import {
  Cells,
  Chip,
  Disc,
  Figure,
  Hint,
  IdButton,
  layout,
  RecordId,
  Section,
  Summary,
  type Tint,
  useTint,
  WalletButton,
  WalletDivider,
  WalletField,
  WalletNotice,
  WalletText,
} from '../kit';
import { type Amount, withYuan } from '../money/amounts';
import { MINUS, scalar } from '../money/money';
import type { WalletModel } from '../state/useWallet';
import { manualTransferText, recordTime, statusTone } from '../texts/recordText';
import { frozenHint, isFinal, reviewHint } from './withdrawalHints';

/** How wide a step's mark is. */
const DOT = 28;
const STEP_GAP = 16;
const LAST_STEP = 'flag';

export function renderWithdrawalDetail(model: WalletModel, withdrawal: WalletWithdrawal) {
  const { copy, text, busy, withdrawalAction } = model;
  const { status, target_ref, fee_minor, gross_minor, net_minor } = withdrawal;
  const isManual = withdrawal.provider === 'manual';
  const inReview = status === 'pending_review';
  const cash = (amount: Amount) => model.cash(amount, withdrawal);
  const feeSign = fee_minor === '0' ? '' : `${MINUS} `;
  const outsideTarget =
    target_ref === `mock:${model.subject}` ? copy.testTarget : scalar(target_ref);
  const target = isManual
    ? { label: text('打款方式', 'ວິທີຈ່າຍເງິນ'), value: manualTransferText(model.isLao) }
    : { label: copy.target, value: outsideTarget };
  const hint = frozenHint(status);
  return (
    <>
      <Summary symbol="account_balance" title={copy.withdrawTitle}>
        <Chip tint={statusTone(status)} text={model.walletStatusText(status)} />
        <Figure text={withYuan(cash(gross_minor))} />
        <View style={{ alignSelf: 'stretch' }}>
          <WalletDivider />
        </View>
        <Cells
          cells={[
            { label: copy.fee, value: feeSign + withYuan(cash(fee_minor)) },
            { label: copy.net, value: withYuan(cash(net_minor)), accent: true },
          ]}
        />
        <Hint center>{`${target.label}：${target.value}`}</Hint>
      </Summary>
      {isManual ? manualProgress(model, status) : providerProgress(model, withdrawal)}
      <Section
        title={copy.transactionDetailsTitle}
        aside={<Hint>{scalar(withdrawal.currency)}</Hint>}
      >
        <WalletField label={copy.withdrawRequestedAmount} value={cash(gross_minor)} />
        <WalletField label={copy.fee} value={feeSign + cash(fee_minor)} />
        <WalletField strong label={copy.net} value={cash(net_minor)} />
        <WalletField {...target} />
        <WalletField label={copy.created} value={recordTime(withdrawal.created_at)} />
        <RecordId
          label={copy.copyRecord}
          id={withdrawal.id}
          copy={copy}
          onCopy={() => model.copyId(withdrawal.id)}
        />
        <WalletField label={copy.frozen} value={cash(isFinal(status) ? '0' : gross_minor)} />
        {withdrawal.review_reason ? (
          <WalletField label={copy.reason} value={scalar(withdrawal.review_reason)} />
        ) : null}
      </Section>
      {!isManual &&
        (hint === 'withdrawUnknown' ? (
          <WalletNotice tone="warning">{copy[hint]}</WalletNotice>
        ) : (
          <Hint>{copy[hint]}</Hint>
        ))}
      {!isManual && (
        <WalletButton
          variant="secondary"
          title={inReview ? copy.refresh : copy.query}
          disabled={busy}
          onPress={() => withdrawalAction(withdrawal, 'refresh')}
        />
      )}
      {inReview && (
        <WalletButton
          variant="secondary"
          title={copy.cancelWithdrawal}
          disabled={busy}
          onPress={() => withdrawalAction(withdrawal, 'cancel')}
        />
      )}
    </>
  );
}

function manualProgress({ copy, text }: WalletModel, status: string) {
  let line = isFinal(status) ? copy.withdrawReleased : copy.withdrawPending;
  if (status === 'succeeded') line = text('管理员已确认打款', 'ພະນັກງານໂອນເງິນແລ້ວ');
  if (status === 'processing') line = text('管理员正在处理转账', 'ພະນັກງານກຳລັງໂອນເງິນ');
  return (
    <Section title={text('提现进度', 'ສະຖານະຖອນ')}>
      <WalletText colorVariant="secondary">{line}</WalletText>
    </Section>
  );
}

function providerProgress(
  { copy, walletStatusText, copyId }: WalletModel,
  { id, status, created_at }: WalletWithdrawal,
) {
  const step = (
    symbol: MaterialSymbolName,
    tint: Tint,
    title: string,
    aside: string,
    hint: string,
  ) => (
    <View style={[layout.row, styles.step]}>
      {symbol !== LAST_STEP && <Rail />}
      <Disc symbol={symbol} tint={tint} size={DOT} />
      <View style={layout.free}>
        <View style={layout.spread}>
          <WalletText
            bold={tint !== 'muted'}
            colorVariant={tint === 'muted' ? 'secondary' : 'primary'}
            style={layout.shrink}
          >
            {title}
          </WalletText>
          <Hint>{aside}</Hint>
        </View>
        <Hint>{hint}</Hint>
      </View>
    </View>
  );
  const inReview = status === 'pending_review';
  return (
    <Section
      title={copy.withdrawProgress}
      aside={<IdButton id={id} copy={copy} onCopy={() => copyId(id)} />}
    >
      <View style={{ gap: STEP_GAP }}>
        {step(
          'check',
          'success',
          copy.withdrawSubmitted,
          recordTime(created_at),
          copy.withdrawSubmittedHint,
        )}
        {step(
          inReview ? 'schedule' : 'shield',
          inReview ? 'warning' : 'muted',
          copy.withdrawReview,
          walletStatusText(status),
          copy[reviewHint(status)],
        )}
        {step('payments', 'muted', copy.withdrawPayout, copy.pending, copy.withdrawPayoutHint)}
        {step(
          LAST_STEP,
          'muted',
          copy.withdrawCompleted,
          copy.estimatedSettlement,
          copy.withdrawCompletedHint,
        )}
      </View>
    </Section>
  );
}

/** From one step's mark to the next. */
const Rail = () => (
  <View aria-hidden style={[styles.rail, { backgroundColor: useTint('muted').color }]} />
);

const styles = StyleSheet.create({
  step: { alignItems: 'flex-start' },
  rail: { position: 'absolute', top: DOT, bottom: -STEP_GAP, left: DOT / 2 - 1, width: 2 },
});

import { canFinallyConfirm } from '../../social/dates/confirmation';
import { detailPageOf } from '../common/flowContract';
import { currentLateCancelRule } from '../common/lateCancel';
import { ActionButtons, SecondaryButton } from '../page/buttons';
import { DatesConfirmationNotice } from '../page/confirmationNotices';
import { PageLayout } from '../page/PageLayout';
import { PlanDetailsCard } from '../page/PlanDetailsCard';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { hasMapPoint } from '../page/pageRules';
import { Note } from '../page/pieces';
import { CONFIRM_COPY as COPY } from './confirmCopy';
import { DatesConfirmContent } from './DatesConfirmContent';

/** The accepted applicant's last word; only with it does the date become a commitment. */
export function FinalConfirmPage({ date }: DatePageProps) {
  const { model, now, pick, go, onBack, onAction } = useDatesPage();
  const back = { title: pick(COPY.back), onPress: onBack };
  const refresh = onAction && (() => onAction('refreshDate'));
  const notice = <DatesConfirmationNotice value={date} timeZone={date.timeZone} />;

  if (model.confirmationRecovery || model.confirmationStorage) {
    // Not bright: it leads away from the card that finishes the decision.
    return (
      <PageLayout footer={<SecondaryButton {...back} testID="dates-core-primary" />}>
        <PlanDetailsCard date={date} compact />
      </PageLayout>
    );
  }
  if (!hasMapPoint(date)) {
    return (
      <PageLayout footer={<ActionButtons primary={back} />}>
        <Note title={pick(COPY.noMapPoint)} body={pick(COPY.noMapPointBody)} />
      </PageLayout>
    );
  }
  if (!canFinallyConfirm(date, model.viewerIsHost, now)) {
    const primary = { title: pick(COPY.refreshDate), onPress: refresh };
    // The key starts it at the top: the deadline may pass while the rules are being scrolled through.
    return (
      <PageLayout key="late" footer={<ActionButtons primary={primary} secondary={back} />}>
        <Note title={pick(COPY.notNow)} body={pick(COPY.notNowBody)} />
        {date.applicationStatus === 'accepted' && notice}
        <PlanDetailsCard date={date} compact />
      </PageLayout>
    );
  }

  const isRuleReady = Boolean(currentLateCancelRule(date)) && date.lifecycleRule !== null;
  // The deadline may pass between the last drawing and the press.
  const decide = (decision: 'confirm' | 'declineConfirm') =>
    onAction && (() => canFinallyConfirm(date, model.viewerIsHost) && onAction(decision));
  return (
    <PageLayout
      footer={
        <ActionButtons
          primary={{
            title: pick(COPY.confirm),
            disabled: !isRuleReady,
            onPress: decide('confirm'),
          }}
          secondary={{ title: pick(COPY.decline), onPress: decide('declineConfirm') }}
        />
      }
    >
      {notice}
      <DatesConfirmContent date={date} onMap={() => go(detailPageOf(date), date)} />
      {!isRuleReady && (
        <>
          <Note title={pick(COPY.ruleMissing)} body={pick(COPY.ruleMissingBody)} />
          <SecondaryButton title={pick(COPY.refreshRule)} onPress={refresh} />
        </>
      )}
    </PageLayout>
  );
}

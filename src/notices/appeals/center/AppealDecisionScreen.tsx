/*
 * Shows one moderation decision and offers the step that fits it: open the appeal that exists,
 * start a new one, or read why neither can be done. The route's id is parsed and read through
 * usePrivateRead, and ReadState is given the query along with its own error title. DecisionContent
 * draws the answer and reports presses through two callbacks, which this screen turns into
 * navigation.
 */
import { useI18n } from '../../../core/i18n/context';
import { formatDateTime } from '../../../core/i18n/isoDateTime';
import { parseRouteId } from '../../../core/ids/routeIds';
import {
  useRouteParams,
  useSocialNavigation,
} from '../../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../../ui';
import { appealApi } from '../appealApi';
import { useAppealCopy } from '../appealCopy';
import { appealActionLabel, appealReason, labelledTime } from '../appealLabels';
import { Card, Page, ReadState, Words } from '../appealPieces';
import { usePrivateRead } from '../appealReads';
import type { DecisionAction, ModerationDecision } from '../appealRecords';

export function AppealDecisionScreen() {
  const copy = useAppealCopy();
  const navigation = useSocialNavigation();
  const { decisionId } = useRouteParams('AppealDecision');
  const id = parseRouteId(decisionId);
  // The name becomes part of the query key, so this read shares no entry with one made under
  // 'decision'. A null id disables it.
  const { query } = usePrivateRead('decision-view', id, appealApi.decision);
  return (
    <Page title={copy.decision}>
      <ReadState id={id} query={query} errorTitle={copy.noCase} />
      {query.data && (
        <DecisionContent
          decision={query.data}
          onOpenAppeal={(appealId) => navigation.navigate('AppealDetail', { appealId })}
          onSubmit={() => navigation.navigate('AppealSubmit', { decisionId })}
        />
      )}
    </Page>
  );
}

/**
 * Gives "start — end" when there is an end, and the start alone when expires_at is null, absent or
 * empty.
 */
const period = ({ effective_at, expires_at }: DecisionAction) =>
  formatDateTime(effective_at) + (expires_at ? ` — ${formatDateTime(expires_at)}` : '');

interface DecisionContentProps {
  readonly decision: ModerationDecision;
  readonly onOpenAppeal: (appealId: string) => void;
  readonly onSubmit: () => void;
}

/**
 * The order of the last choice matters. An existing appeal comes first, so with an appeal's id and
 * can_submit both set, only the button to open that appeal is drawn. When neither holds, the card
 * gives the reason found by appealReason, or the general text if it finds none.
 */
function DecisionContent({ decision, onOpenAppeal, onSubmit }: DecisionContentProps) {
  const { lang } = useI18n();
  const copy = useAppealCopy();
  // Taking the id into a constant lets its check for null still hold inside the onPress callback,
  // which needs a plain string.
  const { capabilities, eligibility, existing_appeal_id: appealId } = decision;
  return (
    <>
      <Card>
        <Words title>{copy.decision}</Words>
        <Words secondary>{labelledTime(copy.decisionDate, decision.decided_at)}</Words>
        {decision.subject.removed && <Words>{copy.removed}</Words>}
      </Card>
      <Words title>{copy.actions}</Words>
      {decision.actions.map((action) => (
        <Card key={action.id}>
          <Words title>{appealActionLabel(action.type, lang)}</Words>
          <Words secondary>{period(action)}</Words>
          {action.content_restoration === 'not_restored' && <Words>{copy.removed}</Words>}
        </Card>
      ))}
      {!capabilities.accountAllowed && <Words>{copy.accountRestricted}</Words>}
      {!capabilities.chatSendAllowed && <Words>{copy.chatRestricted}</Words>}
      {!capabilities.publishAllowed && <Words>{copy.publishRestricted}</Words>}
      {eligibility.deadline ? (
        <Words secondary>{labelledTime(copy.deadline, eligibility.deadline)}</Words>
      ) : null}
      {appealId ? (
        <AppButton title={copy.existing} onPress={() => onOpenAppeal(appealId)} />
      ) : eligibility.can_submit ? (
        <AppButton title={copy.apply} testID="appeal-decision-submit" onPress={onSubmit} />
      ) : (
        <Card>
          <Words>{appealReason(decision, lang) ?? copy.unavailable}</Words>
        </Card>
      )}
    </>
  );
}

// The cards about the one date that the page was opened for.
import { useText } from '../../core/i18n/useText';
import { AppTextField } from '../../ui';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { recordTimeText } from '../common/timeTexts';
import type { DateLifecycleView } from '../journals/lifecycleRecords';
import {
  answerCommand,
  awaitsAnswerOf,
  intentLine,
  isCalledOff,
  type LifecycleCommand,
  mayAskPostponement,
  noShowCommand,
  postponeCommand,
} from './lifecycleCommands';
import { LIFECYCLE_COPY as COPY, LIFECYCLE_LINES as LINES, statusLabel } from './lifecycleCopy';
import { Aside, Heading, Line, RecordButton, RecordCard, RecordEntry } from './recordPieces';

export interface CommandCardProps {
  /** No command may start now. */
  readonly locked: boolean;
  readonly send: (command: LifecycleCommand) => void;
}

interface DateCardProps extends CommandCardProps {
  readonly dateId: string;
  readonly view: DateLifecycleView;
}

interface ScheduleCardProps extends DateCardProps {
  readonly account: string;
  readonly minutes: string;
  readonly onMinutes: (text: string) => void;
}

export function ScheduleCard(props: ScheduleCardProps) {
  const { account, dateId, view, minutes, onMinutes, locked, send } = props;
  const { pick, isLao } = useText();
  const time = (instant: string) => recordTimeText(instant, isLao);
  const request = postponeCommand(dateId, view, minutes);
  const times = [time(view.start_at), time(view.end_at)] as const;
  const isOff = isCalledOff(view);
  return (
    <RecordCard testID="dates-lifecycle-schedule">
      <Heading>{pick(isOff ? COPY.cancelled : LINES.agreed(...times))}</Heading>
      {isOff && <Line>{pick(LINES.planned(...times))}</Line>}
      {view.original_start_at ? (
        <Line>{pick(LINES.firstAgreed(time(view.original_start_at)))}</Line>
      ) : null}
      {!isOff && (
        <Aside>
          {pick(view.policy ? LINES.policy(view.policy.postpone_max_seconds) : COPY.noPolicy)}
        </Aside>
      )}
      {mayAskPostponement(view) && (
        <>
          <AppTextField
            label={pick(COPY.minutes)}
            labelPlacement="top"
            keyboardType="number-pad"
            value={minutes}
            disabled={locked}
            onChangeText={onMinutes}
          />
          <RecordButton
            primary
            title={pick(COPY.postpone)}
            disabled={locked || !request}
            onPress={() => request && send(request)}
          />
        </>
      )}
      {view.postponements?.map((asked) => (
        <RecordEntry key={asked.id}>
          <Line bold>
            {pick(awaitsAnswerOf(account, asked) ? COPY.awaitsYou : statusLabel(asked.status))}
          </Line>
          <Line>{[asked.old_start_at, asked.new_start_at].map(time).join(' → ')}</Line>
          <Aside>{pick(LINES.answerBy(time(asked.deadline_at)))}</Aside>
          {awaitsAnswerOf(account, asked) && (
            <>
              <RecordButton
                primary
                title={pick(COPY.accept)}
                disabled={locked}
                onPress={() => send(answerCommand(dateId, asked, true))}
              />
              <RecordButton
                title={pick(COPY.reject)}
                disabled={locked}
                onPress={() => send(answerCommand(dateId, asked, false))}
              />
            </>
          )}
        </RecordEntry>
      ))}
    </RecordCard>
  );
}

export function ReportCard({ dateId, view: { intent }, locked, send }: DateCardProps) {
  const { pick } = useText();
  const { alert } = useFeedbackAlert();
  const askToWaive = () =>
    alert(pick(COPY.waiveQuestion), pick(COPY.waiveEffect), [
      { text: pick(COPY.back), style: 'cancel' },
      { text: pick(COPY.confirmWaive), onPress: () => send(noShowCommand(dateId, 'waive')) },
    ]);
  return (
    <RecordCard testID="dates-lifecycle-report">
      <Heading>{pick(COPY.reportHeading)}</Heading>
      <Aside>{pick(COPY.reportRules)}</Aside>
      {intent ? (
        <Line medium>{pick(intentLine(intent))}</Line>
      ) : (
        <RecordButton
          primary
          title={pick(COPY.report)}
          disabled={locked}
          onPress={() => send(noShowCommand(dateId, 'report'))}
        />
      )}
      {!intent?.waived && (
        <RecordButton title={pick(COPY.waive)} disabled={locked} onPress={askToWaive} />
      )}
    </RecordCard>
  );
}

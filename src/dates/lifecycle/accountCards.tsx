// The cards about the account: its record, its notices and the cases against it.
import { useText } from '../../core/i18n/useText';
import { dateTitleLabel } from '../../social/dates/dateLabels';
import { AppTextField } from '../../ui';
import { recordTimeText } from '../common/timeTexts';
import type {
  DateCaseRecord,
  FulfilmentHistory,
  LifecycleNotice,
} from '../journals/lifecycleRecords';
import type { CommandCardProps } from './dateCards';
import { caseStatement, markReadCommand } from './lifecycleCommands';
import {
  LIFECYCLE_COPY as COPY,
  historyKindText,
  LIFECYCLE_LINES as LINES,
  noticeKindText,
  statusLabel,
} from './lifecycleCopy';
import { Aside, Heading, Line, RecordButton, RecordCard, RecordEntry } from './recordPieces';

const LONGEST_STATEMENT = 4000;

const count = (value: FulfilmentHistory['completed']) => String(value ?? '—');

export function HistoryCards({ history }: { history: FulfilmentHistory }) {
  const { pick, isLao } = useText();
  const { completed, no_show, late_cancel, admission, items } = history;
  const pausedUntil = admission?.allowed === false && admission.restricted_until;
  return (
    <>
      <RecordCard testID="dates-lifecycle-history">
        <Heading>{pick(COPY.historyHeading)}</Heading>
        <Line>{pick(LINES.counts(count(completed), count(no_show), count(late_cancel)))}</Line>
        {pausedUntil ? (
          <Line colorVariant="error">
            {pick(LINES.pausedUntil(recordTimeText(pausedUntil, isLao)))}
          </Line>
        ) : null}
      </RecordCard>
      {items.map(({ kind, date_id, occurred_at }) => (
        <RecordCard key={`${kind} ${date_id} ${occurred_at}`}>
          <Line bold>{pick(historyKindText(kind))}</Line>
          <Aside>{recordTimeText(occurred_at, isLao)}</Aside>
        </RecordCard>
      ))}
    </>
  );
}

interface NoticeCardProps extends CommandCardProps {
  readonly notices: readonly LifecycleNotice[];
}

export function NoticeCard({ notices, locked, send }: NoticeCardProps) {
  const { pick, isLao } = useText();
  return (
    <RecordCard testID="dates-lifecycle-notices">
      <Heading>{pick(COPY.noticeHeading)}</Heading>
      <Aside>{pick(COPY.noticeNote)}</Aside>
      {notices.map(({ id, title, kind, occurred_at, read_at }) => (
        <RecordEntry key={id}>
          <Line bold>{dateTitleLabel(title ?? '', isLao)}</Line>
          <Line>{pick(noticeKindText(kind))}</Line>
          <Aside>{recordTimeText(occurred_at, isLao)}</Aside>
          {!read_at && (
            <RecordButton
              title={pick(COPY.markRead)}
              disabled={locked}
              onPress={() => send(markReadCommand(id))}
            />
          )}
        </RecordEntry>
      ))}
    </RecordCard>
  );
}

interface CaseCardProps extends CommandCardProps {
  readonly record: DateCaseRecord;
  readonly typed: string;
  readonly onType: (text: string) => void;
}

export function CaseCard({ record, typed, onType, locked, send }: CaseCardProps) {
  const { pick, isLao } = useText();
  const statement = caseStatement(record);
  const text = typed.trim();
  return (
    <RecordCard testID="dates-lifecycle-case">
      <Heading>{pick(statusLabel(record.status))}</Heading>
      <Line>{pick(LINES.defendBy(recordTimeText(record.defense_deadline_at, isLao)))}</Line>
      {record.appeal_deadline_at ? (
        <Line>{pick(LINES.appealBy(recordTimeText(record.appeal_deadline_at, isLao)))}</Line>
      ) : null}
      <Aside>{pick(COPY.privacy)}</Aside>
      {record.materials?.map((material) => (
        <RecordEntry key={material.id}>
          <Line>{material.text}</Line>
        </RecordEntry>
      ))}
      {statement && (
        <>
          <AppTextField
            label={pick(statement.label)}
            labelPlacement="top"
            multiline
            maxLength={LONGEST_STATEMENT}
            value={typed}
            disabled={locked}
            onChangeText={onType}
          />
          <RecordButton
            primary
            title={pick(statement.action)}
            disabled={locked || !text}
            onPress={() => send({ path: statement.path, body: { text } })}
          />
        </>
      )}
    </RecordCard>
  );
}

import { dateConditionLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import { dateTimeText } from '../common/timeTexts';
import { FormButtons } from '../page/buttons';
import { PageLayout } from '../page/PageLayout';
import { PlanDetailsCard } from '../page/PlanDetailsCard';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { ageRange, personLine } from '../page/pageRules';
import { Badge, Card, Heading, LabelLine, Note, Txt, usePageTones } from '../page/pieces';
import { Pill, Row } from '../page/surfaces';
import {
  applicationStatusLabel,
  CONVERSATION_COPY as COPY,
  dateStatusLabel,
} from './conversationCopy';

/** Stands in for the chat of an application that has none. */
export function ConversationPage({ date }: DatePageProps) {
  const { model, isLao, pick, go } = useDatesPage();
  const { container } = usePageTones();
  const { conversation, viewerIsHost } = model;
  const conditions = `${dateConditionLabel(date, isLao)} ${ageRange(date, isLao)}`;
  const back = {
    title: pick(COPY.back),
    onPress: () => go(viewerIsHost ? 'applications' : 'myDates'),
  };
  return (
    <PageLayout footer={<FormButtons primary={back} />}>
      <Card background={container} paddingVertical={22}>
        <Row spread wrap>
          <Badge emphasis text={dateTimeText(date.startAt, date.timeZone, isLao)} />
          <Pill tone="surface">{date.format}</Pill>
        </Row>
        <Heading>{dateTitleLabel(date.title, isLao)}</Heading>
        <Txt tone="secondaryText">{[personLine(date.host, isLao), conditions].join(' · ')}</Txt>
      </Card>
      <PlanDetailsCard date={date} />
      <Card>
        <Badge text={pick(COPY.private)} />
        <Heading>{pick(COPY.heading)}</Heading>
        <LabelLine
          label={pick(COPY.applicationStatus)}
          value={pick(applicationStatusLabel(conversation?.applicationStatus))}
        />
        <LabelLine
          label={pick(COPY.dateStatus)}
          value={pick(dateStatusLabel(conversation?.dateStatus))}
        />
        <Txt tone="secondaryText">{pick(COPY.noConversation)}</Txt>
      </Card>
      <Note title={pick(COPY.cannotSend)} body={pick(COPY.cannotSendBody)} background={container} />
    </PageLayout>
  );
}

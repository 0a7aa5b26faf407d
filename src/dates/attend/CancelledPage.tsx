import { cancelledCopy as copy } from '../detail/detailCopy';
import { ActionButtons } from '../page/buttons';
import { PageLayout } from '../page/PageLayout';
import { PlanDetailsCard } from '../page/PlanDetailsCard';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { Note } from '../page/pieces';
import { CHECK_IN_COPY } from './checkInCopy';

/** Where somebody wanted to confirm or to check in, and the date has been cancelled meanwhile. */
export function CancelledPage({ date }: DatePageProps) {
  const { pick, onBack } = useDatesPage();
  const back = { title: pick(CHECK_IN_COPY.back), onPress: onBack };
  return (
    <PageLayout footer={<ActionButtons primary={back} />}>
      <Note title={pick(copy.dateCancelled)} body={pick(copy.readOnly)} />
      <PlanDetailsCard date={date} compact />
    </PageLayout>
  );
}

import { PageLayout } from '../page/PageLayout';
import { useDatesPage } from '../page/pageContext';
import { DatesMyContent } from './DatesMyContent';

export function MyDatesPage() {
  const { model, history, setHistory, go, onDiscover } = useDatesPage();
  return (
    <PageLayout>
      <DatesMyContent
        model={model}
        history={history}
        onHistory={setHistory}
        onNavigate={go}
        onDiscover={onDiscover}
      />
    </PageLayout>
  );
}

import { ActionButtons } from '../page/buttons';
import { PageLayout } from '../page/PageLayout';
import { useDatesPage } from '../page/pageContext';
import { LoadingCard, Note } from '../page/pieces';
import { detailCopy as copy } from './detailCopy';

/** Stands for every page about a date while there is none. */
export function MissingDatePage() {
  const { model, pick, onBack } = useDatesPage();
  if (model.loadingSelected) {
    return (
      <PageLayout>
        <LoadingCard label={pick(copy.loading)} />
      </PageLayout>
    );
  }
  return (
    <PageLayout
      footer={<ActionButtons primary={{ title: pick(copy.backToDiscover), onPress: onBack }} />}
    >
      <Note title={pick(copy.unavailable)} body={pick(copy.unavailableBody)} />
    </PageLayout>
  );
}

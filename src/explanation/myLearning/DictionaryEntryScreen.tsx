import { learningContentApi } from '../../learning/data/learningContentApi';
import { useLearningDetail } from '../../learning/data/useLearningReads';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { InkText } from '../common/InkText';
import { EntryMeanings } from './EntryMeanings';
import { Card, Feedback, Layout, useLearningView } from './LearningParts';

export function DictionaryEntryScreen() {
  const { copy } = useLearningView();
  const { entryId } = useRouteParams('DictionaryEntry');
  const read = useLearningDetail('dictionary-entry', entryId, learningContentApi.entry);
  return (
    <Layout title={copy.entryTitle} testID="learning-entry-screen">
      {read.isPending && <Feedback kind="loading" />}
      {read.isError && <Feedback kind="error" />}
      {read.isSuccess && (
        <Card>
          <InkText
            variant="display"
            bold
            role="heading"
            isLao={read.data.dictionary.direction === 'lo_zh'}
          >
            {read.data.headword}
          </InkText>
          <EntryMeanings entry={read.data} />
        </Card>
      )}
    </Layout>
  );
}

import { useState } from 'react';
import { favoriteOf, useBookmark } from '../../learning/bookmarks/useBookmark';
import type { KnowledgeRecord } from '../../learning/data/contentRecords';
import { learningContentApi } from '../../learning/data/learningContentApi';
import { useLearningDetail } from '../../learning/data/useLearningReads';
import { DecompositionModal } from '../../learning/decomposition/DecompositionModal';
import { useDecompositionGesture } from '../../learning/decomposition/useDecompositionGesture';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { AppButton } from '../../ui';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { InkText } from '../common/InkText';
import { Example } from './EntryMeanings';
import { Card, Feedback, Layout, LoginPrompt, useLearningView } from './LearningParts';

const headlineOf = ({ detail }: KnowledgeRecord) =>
  [detail.displayForm, detail.character, detail.simplified, detail.text].find(
    (form) => typeof form === 'string',
  );

export function KnowledgeScreen() {
  const { contentId } = useRouteParams('Knowledge');
  return <Knowledge key={contentId} contentId={contentId} />;
}

function Knowledge({ contentId }: { contentId: string }) {
  const { copy } = useLearningView();
  const { isAuthenticated } = useAuth();
  const read = useLearningDetail('knowledge', contentId, learningContentApi.knowledge);
  const favorite = favoriteOf(useBookmark(contentId));
  const [decomposing, setDecomposing] = useState(false);
  const record = read.isSuccess ? read.data : undefined;
  const isLaoWord = record?.type === 'lo_word';
  const gesture = useDecompositionGesture(contentId, isLaoWord && !decomposing);
  const decompose = () => setDecomposing(true);
  const headline = record && headlineOf(record);

  return (
    <Layout title={copy.knowledgeTitle} testID="learning-knowledge-screen">
      {read.isPending && <Feedback kind="loading" />}
      {read.isError && <Feedback kind="error" />}
      {record && (
        <Card>
          {headline !== undefined && (
            <InkText
              variant="display"
              bold
              role="heading"
              testID="knowledge-original"
              isLao={record.language === 'lo'}
              {...(isLaoWord && {
                onPressIn: () => gesture.pressIn(contentId),
                onPress: () => gesture.press(contentId, decompose),
                onLongPress: () => gesture.longPress(decompose),
              })}
            >
              {headline}
            </InkText>
          )}
          {record.pronunciation?.text ? (
            <InkText colorVariant="secondary">{record.pronunciation.text}</InkText>
          ) : null}
          {isLaoWord && (
            <AppButton
              title={copy.decompose}
              variant="secondary"
              testID="word-decomposition-entry"
              onPress={decompose}
            />
          )}
          {record.meanings.map(({ definition, language }) => (
            <InkText key={definition} variant="h4" isLao={language === 'lo'}>
              {definition}
            </InkText>
          ))}
          {record.translations.map(({ text, language }) => (
            <InkText key={text} variant="h4" isLao={language === 'lo'}>
              {text}
            </InkText>
          ))}
          {record.examples.map(({ sentenceId, display, romanization }) => (
            <Example key={sentenceId}>
              <InkText>{display}</InkText>
              {romanization ? <InkText colorVariant="secondary">{romanization}</InkText> : null}
            </Example>
          ))}
        </Card>
      )}
      {isAuthenticated ? (
        <FavoriteButton
          {...favorite}
          icon="bookmark"
          testID="learning-toggle-bookmark"
          // A bookmark can always be taken off; a new one needs the content as it is now.
          disabled={favorite.selected === false && (!record || read.isFetching)}
        />
      ) : (
        <LoginPrompt />
      )}
      {decomposing && isLaoWord && (
        <DecompositionModal target={{ contentId }} onClose={() => setDecomposing(false)} />
      )}
    </Layout>
  );
}

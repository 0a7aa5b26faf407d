/*
 * Opens a practice round for the current account and hands it to PracticeRound. Until there is a
 * round, a page under the same title shows the state of the read, a remark for a failure or an
 * empty result, and the restore notice.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useQuery } from '../../core/query';
import { GameSoundProvider } from '../../games/sounds/GameSoundProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount, useCanSend } from '../../startup/auth/useAccountScope';
import { AppTopAppBar, ScreenContainer } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { openRound } from './openRound';
import { PracticeRound } from './PracticeRound';
import { practiceCopy } from './practiceCopy';
import { Remark } from './roundParts';

export function AlphabetPracticeScreen() {
  return (
    <GameSoundProvider>
      <ScreenContainer testID="alphabet-practice-screen">
        <AlphabetPracticeContent />
      </ScreenContainer>
    </GameSoundProvider>
  );
}

function AlphabetPracticeContent() {
  const { pick } = useText();
  const goBack = useGoBack('AlphabetLearning');
  const account = useAccount();
  const canSend = useCanSend();
  // Sets this screen's query apart from that of another one mounted at the same time. With gcTime
  // 0, the opened round is also dropped from the cache once no screen uses it.
  const opening = useId();
  const { data, error, isPending, isFetching } = useQuery({
    queryKey: ['alphabet-practice-session', account, opening],
    // Null data, as for a missing account, leads to the empty remark below, not to an error.
    queryFn: () => (account === null ? null : openRound(account)),
    enabled: canSend,
    gcTime: 0,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });

  // The key mounts a new PracticeRound when the account changes, so no component state carries
  // over from one account to the next.
  if (account !== null && data) {
    return <PracticeRound key={account} account={account} {...data} onBack={goBack} />;
  }
  return (
    <>
      <AppTopAppBar title={pick(practiceCopy.title)} onBack={goBack} />
      <View style={styles.centre}>
        <ReadFeedback mode="page-error" pending={isPending} fetching={isFetching} error={error} />
        {error && !isFetching && <Remark text={practiceCopy.loadFailed} />}
        {!error && data === null && <Remark text={practiceCopy.empty} />}
        <RestoreNotice />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ centre: { flex: 1, justifyContent: 'center', padding: 24 } });

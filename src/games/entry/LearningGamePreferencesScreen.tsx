import { useState } from 'react';
import { View } from 'react-native';
import { SerialQueue } from '../../core/async/SerialQueue';
import { useQuery, useQueryClient } from '../../core/query';
import { useStudyLanguage } from '../../learning/today/useStudyLanguage';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { AppPage } from '../../ui/layout/AppPage';
import type { GameStudyPreferences } from '../api/courseRecords';
import { gameKeys } from '../api/gameKeys';
import { learningGamesApi } from '../api/learningGamesApi';
import { useGameWrite } from '../api/useGameWrite';
import { GameReadState, GameWriteError } from '../kit/GameStates';
import { layout } from '../kit/look';
import { useGameText } from '../kit/useGameText';
import { GamePreferenceForm } from '../preferences/GamePreferenceForm';
import { toSave } from '../preferences/gamePreferences';
import { SignedInOnly } from './SignedInOnly';

/** One that the page was left with may still be on its way when the next choice is made. */
const saves = new SerialQueue();

export function LearningGamePreferencesScreen() {
  return <SignedInOnly>{(account) => <GamePreferences account={account} />}</SignedInOnly>;
}

function GamePreferences({ account }: { readonly account: string }) {
  const { text } = useGameText();
  const language = useStudyLanguage();
  const goBack = useGoBack();
  const client = useQueryClient();
  const write = useGameWrite();
  const scope = useAccountScope();
  const [sent, setSent] = useState<GameStudyPreferences | null>(null);
  const queryKey = gameKeys.preferences(account);
  const read = useQuery({
    queryKey,
    queryFn: () => learningGamesApi.preferences(),
    enabled: useCanSend(),
  });
  // A change is shown until it is refused for good, or the server's record has it.
  const unconfirmed = write.error && !write.canRetry ? null : sent;

  /** Each choice sends the whole record: an older one would undo what was saved unseen. */
  async function newestRecord(): Promise<GameStudyPreferences> {
    const known = client.getQueryState<GameStudyPreferences>(queryKey);
    return known?.data && !known.isInvalidated ? known.data : learningGamesApi.preferences();
  }

  function save(shown: GameStudyPreferences, change?: Partial<GameStudyPreferences>) {
    setSent(shown);
    let chosen: GameStudyPreferences | undefined;
    return write.write((requestId, isCurrent) =>
      saves.run(async () => {
        chosen ??= toSave({ ...(await newestRecord()), ...change }, language);
        if (!scope.isCurrent()) return;
        try {
          const saved = await learningGamesApi.savePreferences(requestId, chosen);
          if (!isCurrent()) return;
          client.setQueryData(queryKey, saved);
          setSent(null);
        } finally {
          void client.invalidateQueries({ queryKey: gameKeys.all(account) });
        }
      }),
    );
  }

  return (
    <AppPage appearance="course" title={text('游戏学习方式', 'ວິທີຮຽນດ້ວຍເກມ')} onBack={goBack}>
      <View style={layout.stack}>
        {/* Every choice is followed by a read, whose state must not move the next one under a finger. */}
        {read.data ? (
          <GamePreferenceForm
            initial={unconfirmed ?? read.data}
            language={language}
            busy={write.blocked}
            saving={write.busy}
            onSave={save}
          />
        ) : (
          <GameReadState pending={read.isPending} fetching={read.isFetching} error={read.error} />
        )}
        <GameWriteError {...write} />
      </View>
    </AppPage>
  );
}

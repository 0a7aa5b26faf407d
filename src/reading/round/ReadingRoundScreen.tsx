import { parseRouteId } from '../../core/ids/routeIds';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { Notice } from '../frame/Notice';
import { ReadingShell } from '../frame/ReadingShell';
import { useView } from '../frame/useView';
import { FirstVersionRoundScreen } from './FirstVersionRoundScreen';
import { ReadingReviewRoundScreen } from './ReadingReviewRoundScreen';

export function ReadingRoundScreen() {
  const { copy } = useView();
  const params = useRouteParams('ReadingRound');
  const roundId = parseRouteId(params.roundId);
  if (!roundId) {
    return (
      <ReadingShell>
        <Notice text={copy.invalidRoute} />
      </ReadingShell>
    );
  }
  const Screen = params.protocol === 2 ? ReadingReviewRoundScreen : FirstVersionRoundScreen;
  return <Screen key={roundId} roundId={roundId} />;
}

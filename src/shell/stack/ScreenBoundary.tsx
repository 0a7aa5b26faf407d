import { type ReactNode, useEffect } from 'react';
import { useText } from '../../core/i18n/useText';
import { useQueryClient } from '../../core/query';
import { useGoBack } from '../../navigation/back/useGoBack';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';
import { ErrorBoundary } from '../root/ErrorBoundary';
import { KeyboardReach } from './KeyboardReach';

/** A screen that cannot be drawn fails alone: the navigator stays, and with it the way back. */
export const screenBoundary = ({ children }: { readonly children: ReactNode }) => (
  <KeyboardReach>
    <ErrorBoundary scope="screen" fallback={(_, reset) => <FailedScreen reset={reset} />}>
      {children}
    </ErrorBoundary>
  </KeyboardReach>
);

function FailedScreen({ reset }: { readonly reset: () => void }) {
  const { text } = useText();
  const client = useQueryClient();
  const goBack = useGoBack(reset);

  // Most likely it has read something of a wrong shape. Kept, that would fail the next visit too.
  useEffect(() => {
    const unwatched: Parameters<typeof client.removeQueries>[0] = {
      predicate: (query) => query.getObserversCount() === 0,
    };
    // This is what discards the stored copies.
    void client.invalidateQueries({ ...unwatched, refetchType: 'none' });
    client.removeQueries(unwatched);
  }, [client]);

  return (
    <ScreenContainer muted>
      <StateView
        testID="error-boundary-screen"
        kind="error"
        title={text('暂时无法显示此页面', 'ບໍ່ສາມາດສະແດງໜ້ານີ້ໄດ້ຊົ່ວຄາວ')}
        retryIntent="navigation"
        retryLabel={text('返回', 'ກັບຄືນ')}
        onRetry={goBack}
      />
    </ScreenContainer>
  );
}

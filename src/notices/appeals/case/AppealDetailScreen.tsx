/*
 * Shows one appeal by the id in the route and leads on to its images and to sending more material.
 * The id is parsed and the appeal read through usePrivateAppeal; ReadState is given the id and the
 * query, and CaseContent draws the data once there is some. CaseContent does not navigate itself:
 * it calls back, and this screen adds the appeal's id.
 */
import { StyleSheet } from 'react-native';
import { parseRouteId } from '../../../core/ids/routeIds';
import { SPACING } from '../../../design/tokens';
import {
  useRouteParams,
  useSocialNavigation,
} from '../../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../../ui';
import { useAppealCopy } from '../appealCopy';
import { Page, ReadState } from '../appealPieces';
import { usePrivateAppeal } from '../appealReads';
import { CaseContent } from './CaseContent';

export function AppealDetailScreen() {
  const copy = useAppealCopy();
  const navigation = useSocialNavigation();
  const { appealId } = useRouteParams('AppealDetail');
  const id = parseRouteId(appealId);
  // A null id keeps the read disabled. The same flag must switch off the refresh button, because
  // refetch runs a query even when it is disabled.
  const { enabled, query } = usePrivateAppeal(id);
  return (
    <Page title={copy.myAppeals}>
      <ReadState id={id} query={query} />
      {query.data && (
        <>
          <AppButton
            variant="ghost"
            title={copy.refresh}
            disabled={!enabled}
            onPress={() => void query.refetch()}
            style={styles.refresh}
          />
          <CaseContent
            value={query.data}
            onEvidence={(evidenceId) =>
              navigation.navigate('AppealEvidence', { appealId, evidenceId })
            }
            onSupplement={() => navigation.navigate('AppealSupplement', { appealId })}
          />
        </>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  refresh: { alignSelf: 'flex-end', marginTop: -SPACING.sm, marginBottom: -SPACING.lg },
});

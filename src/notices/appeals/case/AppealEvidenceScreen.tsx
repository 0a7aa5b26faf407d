/*
 * Shows one image of an appeal, and asks for it only after the appeal has been read and lists that
 * image among its materials. An effect starts the image read, and the reader's phase then decides
 * what is drawn. The finished image is a data address held in the reader's state, and the picture
 * is told to keep no cache of it.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { isUuid } from '../../../core/ids/routeIds';
import { useNetworkState } from '../../../core/network/useNetworkState';
import { useController } from '../../../core/state/useController';
import { useRouteParams } from '../../../navigation/entries/useSocialNavigation';
import { PictureView } from '../../../platform/PictureView';
import { useAccountScope } from '../../../startup/auth/useAccountScope';
import { appealApi } from '../appealApi';
import { Loading, Page, ReadError, Unavailable, Words } from '../appealPieces';
import { usePrivateAppeal } from '../appealReads';
import { createEvidenceReader } from './evidenceReader';

/**
 * Both ids are tested before EvidenceImage mounts, so none of its reads can start with a malformed
 * one.
 */
export function AppealEvidenceScreen() {
  const title = useText().text('申诉图片', 'ຮູບອຸທອນ');
  const { appealId, evidenceId } = useRouteParams('AppealEvidence');
  return (
    <Page title={title}>
      {isUuid(appealId) && isUuid(evidenceId) ? (
        <EvidenceImage appealId={appealId} evidenceId={evidenceId} label={title} />
      ) : (
        <Unavailable />
      )}
    </Page>
  );
}

interface EvidenceImageProps {
  readonly appealId: string;
  readonly evidenceId: string;
  readonly label: string;
}

function EvidenceImage({ appealId, evidenceId, label }: EvidenceImageProps) {
  const { text } = useText();
  const scope = useAccountScope();
  const offline = useNetworkState().connectivity === 'offline';
  const { account, enabled, query } = usePrivateAppeal(appealId);
  // A reader belongs to one scope, one appeal and one image, so all three stand in the dependency
  // list.
  const [evidence, reader] = useController(
    () => createEvidenceReader(scope, () => appealApi.readEvidence(appealId, evidenceId)),
    [scope, appealId, evidenceId],
  );
  // Undefined until the appeal has arrived, and false when no material holds this id. Either way
  // due stays falsy and the image is not requested.
  const listed = query.data?.materials.some((each) => each.evidence_ids.includes(evidenceId));
  // There is no second try after a failure, so the one try waits for the network.
  const due = enabled && listed && evidence.phase === 'unread' && !offline;
  // Starting the read moves the phase off unread, which turns due false. A read cut off with the
  // session goes back to unread, so due can turn true again and the effect repeats it.
  useEffect(() => {
    if (due) void reader.read();
  }, [due, reader]);

  // Must come before the test of listed, which is undefined while the appeal is pending and would
  // show the image as unavailable.
  if (query.isPending) return <Loading />;
  if (!listed) return <Unavailable />;
  if (evidence.phase === 'failed') return <ReadError />;
  // Covers unread, also while waiting offline, and reading. Past this line the type is narrowed to
  // the phase that has an address.
  if (evidence.phase !== 'read') return <Loading />;
  return (
    <>
      <Words secondary>{text('仅本人及有权复核人员可查看。', 'ມີແຕ່ທ່ານ ແລະ ຜູ້ທົບທວນທີ່ມີສິດເບິ່ງໄດ້.')}</Words>
      <PictureView
        source={{ uri: evidence.address }}
        cachePolicy="none"
        recyclingKey={`${account}:${appealId}:${evidenceId}`}
        contentFit="contain"
        accessible
        accessibilityLabel={label}
        style={styles.picture}
      />
    </>
  );
}

const styles = StyleSheet.create({ picture: { flexGrow: 1, width: '100%', minHeight: 340 } });

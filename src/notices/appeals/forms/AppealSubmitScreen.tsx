import { StyleSheet } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { parseRouteId } from '../../../core/ids/routeIds';
import { SPACING } from '../../../design/tokens';
import { useGoBack } from '../../../navigation/back/useGoBack';
import { useRouteParams } from '../../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../../startup/auth/RestoreNotice';
import { AppButton, ScreenContainer } from '../../../ui';
import { appealApi } from '../appealApi';
import { useAppealCopy } from '../appealCopy';
import { labelIn } from '../appealLabels';
import { Page, ReadState, Unavailable, Words } from '../appealPieces';
import { usePrivateRead } from '../appealReads';
import { submission, submissionTerms } from './errands';
import { AppealImageList, FormEnd, type FormProps, FormText } from './formPieces';
import { useAppealForm, useReplaceWithAppeal } from './useAppealForm';

export function AppealSubmitScreen() {
  const copy = useAppealCopy();
  const goBack = useGoBack();
  const openAppeal = useReplaceWithAppeal();
  const { decisionId } = useRouteParams('AppealSubmit');
  const id = parseRouteId(decisionId);
  const { query } = usePrivateRead('decision', id, appealApi.decision);
  const [state, form] = useAppealForm(submission, decisionId, query.refetch);

  const decision = query.data;
  if (!decision) {
    return (
      <ScreenContainer settingsBackground>
        <ReadState id={id} query={query} />
        <RestoreNotice style={styles.notice} />
      </ScreenContainer>
    );
  }

  const { eligibility, existing_appeal_id: appealId } = decision;
  const terms = submissionTerms(decisionId, decision);
  return (
    <Page title={copy.apply} onBack={goBack}>
      {!eligibility.can_submit && (
        <Unavailable reason={labelIn(copy.reason, eligibility.reason ?? 'policy_unavailable')} />
      )}
      {appealId ? <AppButton title={copy.existing} onPress={() => openAppeal(appealId)} /> : null}
      {terms && <SubmissionForm form={form} state={state} terms={terms} />}
    </Page>
  );
}

function SubmissionForm(props: FormProps) {
  const { text } = useText();
  const { imageLimit, imageBytes, takesImages } = props.terms;
  const megabytes = imageBytes / 1_000_000;
  return (
    <>
      <FormText
        {...props}
        label={text('申诉说明（必填）', 'ຄຳອະທິບາຍອຸທອນ (ຈຳເປັນ)')}
        spokenLabel={text('申诉说明', 'ຄຳອະທິບາຍອຸທອນ')}
        testID="appeal-reason"
      />
      <Words>{text('补充图片（选填）', 'ຮູບພາບປະກອບ (ບໍ່ບັງຄັບ)')}</Words>
      <AppealImageList {...props} readyText={text('上传完成', 'ອັບໂຫຼດແລ້ວ')} />
      <Words secondary>
        {text(
          `整份申诉最多 ${imageLimit} 张图片，每张 ${megabytes} MB。`,
          `ລວມບໍ່ເກີນ ${imageLimit} ຮູບ, ຮູບລະ ${megabytes} MB.`,
        )}
      </Words>
      {!takesImages && (
        <Words>
          {text('图片暂不可用，你仍可用文字申诉。', 'ຮູບພາບບໍ່ພ້ອມໃຊ້ ທ່ານຍັງສາມາດຍື່ນຂໍ້ຄວາມໄດ້.')}
        </Words>
      )}
      <FormEnd
        {...props}
        uncertainText={text('提交结果尚不确定，请先核对结果。', 'ຍັງບໍ່ແນ່ໃຈວ່າສົ່ງສຳເລັດຫຼືບໍ່. ກວດຜົນກ່ອນ.')}
        checkLabel={text('核对提交结果', 'ກວດຜົນການສົ່ງ')}
        submitLabel={text('确认提交申诉', 'ຢືນຢັນການຍື່ນອຸທອນ')}
      />
    </>
  );
}

const styles = StyleSheet.create({ notice: { padding: SPACING.xl } });

import { serverNow } from '../../../core/http/serverClock';
import { useText } from '../../../core/i18n/useText';
import { parseRouteId } from '../../../core/ids/routeIds';
import { useRouteParams } from '../../../navigation/entries/useSocialNavigation';
import { Page, ReadState, Unavailable, Words } from '../appealPieces';
import { usePrivateAppeal } from '../appealReads';
import { supplement, supplementTerms } from './errands';
import { AppealImageList, FormEnd, type FormProps, FormText } from './formPieces';
import { useAppealForm } from './useAppealForm';

export function AppealSupplementScreen() {
  const { text } = useText();
  const { appealId } = useRouteParams('AppealSupplement');
  const id = parseRouteId(appealId);
  const { query } = usePrivateAppeal(id);
  const [state, form] = useAppealForm(supplement, appealId, query.refetch);

  function body() {
    if (!query.data) return <ReadState id={id} query={query} />;
    const terms = supplementTerms(query.data, serverNow());
    return terms ? <SupplementForm form={form} state={state} terms={terms} /> : <Unavailable />;
  }

  return <Page title={text('补充材料', 'ສົ່ງຫຼັກຖານເພີ່ມ')}>{body()}</Page>;
}

function SupplementForm(props: FormProps) {
  const { text } = useText();
  const { imageLimit, takesImages } = props.terms;
  const label = text('补充说明', 'ຄຳອະທິບາຍເພີ່ມ');
  return (
    <>
      <Words>
        {text(
          '已提交材料不可修改。此处可追加说明或图片。',
          'ຫຼັກຖານເກົ່າແກ້ໄຂບໍ່ໄດ້. ສົ່ງຄຳອະທິບາຍ ຫຼື ຮູບເພີ່ມໄດ້.',
        )}
      </Words>
      <FormText {...props} label={label} spokenLabel={label} testID="appeal-supplement-text" />
      <AppealImageList {...props} readyText={text('上传完成，尚未提交', 'ອັບໂຫຼດແລ້ວ ຍັງບໍ່ທັນສົ່ງ')} />
      {!takesImages && (
        <Words secondary>
          {text('图片暂不可用，可继续提交文字说明。', 'ຮູບພາບຍັງບໍ່ພ້ອມ ສົ່ງຄຳອະທິບາຍໄດ້.')}
        </Words>
      )}
      <Words secondary>
        {text(`本案还可补充 ${imageLimit} 张图片。`, `ຍັງສົ່ງຮູບໄດ້ ${imageLimit} ຮູບ`)}
      </Words>
      <FormEnd
        {...props}
        uncertainText={text('结果尚不确定，请先核对', 'ຜົນຍັງບໍ່ແນ່ນອນ ກວດກ່ອນ')}
        checkLabel={text('核对补充结果', 'ກວດຜົນ')}
        submitLabel={text('提交补充', 'ສົ່ງຫຼັກຖານເພີ່ມ')}
      />
    </>
  );
}

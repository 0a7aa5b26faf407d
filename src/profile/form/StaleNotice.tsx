import { ConfirmButton } from '../../social/kit/ConfirmButton';
import { Card } from '../../social/kit/layout';
import { useSocialText } from '../../social/kit/useSocialText';
import { editorSizes, ProfileEditorText } from './ProfileEditorText';
import type { ProfileFormView } from './useProfileForm';

export function StaleNotice({ form }: { readonly form: ProfileFormView }) {
  const t = useSocialText();
  if (!form.stale) return null;
  return (
    <Card>
      <ProfileEditorText role="alert" colorVariant="error" style={editorSizes.body}>
        {t(
          '资料已在其他位置更新，未保存输入已保留。请重新载入后核对。',
          'ໂປຣໄຟລ໌ປ່ຽນແລ້ວ. ກະລຸນາໂຫຼດໃໝ່.',
        )}
      </ProfileEditorText>
      <ConfirmButton
        title={t('载入最新资料', 'ໂຫຼດໂປຣໄຟລ໌ລ່າສຸດ')}
        description={t('这会替换当前尚未保存的基本资料输入。', 'ຈະແທນທີ່ຂໍ້ມູນທີ່ຍັງບໍ່ບັນທຶກ.')}
        onConfirm={form.actions.reload}
      />
    </Card>
  );
}

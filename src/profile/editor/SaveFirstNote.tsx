import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';

/** Says why a manager is disabled: photos and answers need a profile to belong to. */
export function SaveFirstNote({ profile }: { readonly profile: SocialProfileRecord }) {
  const t = useSocialText();
  if (profile.version !== undefined) return null;
  return (
    <Text colorVariant="accent">
      {t('请先保存资料，再回来添加。', 'ກະລຸນາບັນທຶກໂປຣໄຟລ໌ກ່ອນ ແລ້ວຈຶ່ງເພີ່ມ.')}
    </Text>
  );
}

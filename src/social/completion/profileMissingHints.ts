import type { TextChooser } from '../../core/i18n/useText';
import { primaryPhoto } from '../api/items';
import { profileGoals } from '../api/profileInput';
import type { SocialCatalog, SocialProfileRecord } from '../api/profileRecords';

const USUAL_MINIMUM_AGE = 18;
/** The eight basic items reach it. */
const USUAL_COMPLETENESS = 80;

/** What keeps a profile from being complete, in the order of the editor. Never empty. */
export function profileMissingHints(
  profile: SocialProfileRecord,
  catalog: Pick<SocialCatalog, 'policy'> | null | undefined,
  t: TextChooser,
): string[] {
  const minimumAge = catalog?.policy?.minimum_age ?? USUAL_MINIMUM_AGE;
  const minimumScore = catalog?.policy?.minimum_completeness ?? USUAL_COMPLETENESS;
  const { age, completeness_score: score } = profile;
  const isOfAge = typeof age === 'number' && age >= minimumAge && age <= 100;
  const interests = profile.interests?.filter(({ is_active }) => is_active !== false).length ?? 0;
  const needsMore =
    typeof score === 'number' && score < minimumScore && minimumScore > USUAL_COMPLETENESS;

  const hints = [
    !profile.display_name?.trim() && t('填写社交昵称', 'ຕື່ມຊື່ສັງຄົມ'),
    !profile.gender && t('选择性别', 'ເລືອກເພດ'),
    !isOfAge && t('填写生日并满足年龄要求', 'ຕື່ມວັນເກີດແລະຕາມເກນອາຍຸ'),
    !profile.country_code && t('选择来自哪个国家', 'ເລືອກປະເທດທີ່ອາໄສ'),
    !profileGoals(profile).length && t('选择至少一个交友目标', 'ເລືອກຢ່າງໜ້ອຍໜຶ່ງເປົ້າໝາຍ'),
    !primaryPhoto(profile) && t('添加主照片', 'ເພີ່ມຮູບຫຼັກ'),
    !profile.languages?.length && t('补充社交语言', 'ຕື່ມພາສາສັງຄົມ'),
    (interests < 3 || interests > 10) && t('选择 3–10 个有效兴趣', 'ເລືອກ 3–10 ຄວາມສົນໃຈ'),
    needsMore && !profile.bio?.trim() && t('填写自我介绍以提高完整度', 'ຕື່ມຄຳແນະນຳເພື່ອເພີ່ມຄວາມຄົບຖ້ວນ'),
    needsMore &&
      t('当前完整度要求较高，可在“更多资料”中补充问答', 'ຕ້ອງການຂໍ້ມູນຄົບຖ້ວນຂຶ້ນ ເພີ່ມຄຳຕອບໃນຂໍ້ມູນເພີ່ມ'),
  ].filter((hint) => hint !== false);
  if (hints.length > 0) return hints;
  return [t('请核对有效语言、资料完整度及账号状态', 'ກະລຸນາກວດພາສາ ຄວາມຄົບຖ້ວນ ແລະສະຖານະບັນຊີ')];
}

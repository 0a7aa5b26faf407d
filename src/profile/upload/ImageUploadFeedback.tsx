import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { hasMarker, IMAGE_PERMISSION_REQUIRED, IMAGE_TOO_LARGE } from './uploadSteps';

export function ImageUploadFeedback({ error }: { readonly error: unknown }) {
  const t = useSocialText();
  const isRefused = hasMarker(error, IMAGE_PERMISSION_REQUIRED);
  if (!isRefused && !hasMarker(error, IMAGE_TOO_LARGE)) {
    return <ErrorNotice operation error={error} />;
  }
  return (
    <Text role="alert" colorVariant="error">
      {isRefused
        ? t(
            '需要照片访问权限才能选择图片，请在系统设置中允许访问后再试。',
            'ຕ້ອງອະນຸຍາດເຂົ້າເຖິງຮູບ. ເປີດສິດໃນການຕັ້ງຄ່າລະບົບແລ້ວລອງໃໝ່.',
          )
        : t(
            '图片无法读取或超过 10 MB，请选择较小的 JPEG、PNG 或 WebP 静态图。',
            'ອ່ານຮູບບໍ່ໄດ້ ຫຼື ເກີນ 10 MB. ເລືອກ JPEG, PNG ຫຼື WebP ທີ່ນ້ອຍກວ່າ.',
          )}
    </Text>
  );
}

import { use, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { images } from '../../platform/images';
import { PictureView } from '../../platform/PictureView';
import { Button } from '../../social/kit/Button';
import { Card, Row } from '../../social/kit/layout';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { RevealContext } from '../../ui/layout/reveal';
import { ImageUploadFeedback } from './ImageUploadFeedback';
import { type SocialImageUploadOptions, useSocialImageUpload } from './useSocialImageUpload';

/** The card that picks one image and uploads it. */
export function UploadPicker(props: SocialImageUploadOptions) {
  const t = useSocialText();
  const { purpose, disabled = false } = props;
  const { selection, busy, error, select, retry, clear } = useSocialImageUpload(props);
  const picked = selection?.uri;
  const reveal = use(RevealContext);
  const actions = useRef<View>(null);
  // The picture pushes the button that sends it below the screen, and a failure stands under both.
  useEffect(() => {
    if (picked || error) reveal(actions.current);
  }, [reveal, picked, error]);

  function status(): string {
    if (!selection) {
      return t(
        '选图后自动上传，上传完成后即可发布。',
        'ເລືອກຮູບແລ້ວຈະອັບໂຫຼດອັດຕະໂນມັດ ເມື່ອສຳເລັດຈຶ່ງເຜີຍແຜ່ໄດ້',
      );
    }
    return busy
      ? t('正在上传图片…', 'ກຳລັງອັບໂຫຼດຮູບ…')
      : t('图片尚未上传成功，请重试或移除后发布。', 'ອັບໂຫຼດຮູບບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່ ຫຼື ລຶບຮູບກ່ອນເຜີຍແຜ່');
  }

  return (
    <Card>
      <Text>
        {purpose === 'profile_photo'
          ? t(
              '支持 JPEG、PNG 或 WebP 静态图片，单张最多 10 MB。',
              'ຮອງຮັບຮູບ JPEG, PNG ຫຼື WebP, ຮູບລະບໍ່ເກີນ 10 MB.',
            )
          : t(
              'JPEG、PNG 或 WebP 静态图片，最多 10 MB。选图上传完成后即可直接发布。',
              'ຮູບ JPEG, PNG ຫຼື WebP ບໍ່ເກີນ 10 MB. ອັບໂຫຼດຮູບສຳເລັດແລ້ວເຜີຍແຜ່ໄດ້ທັນທີ.',
            )}
      </Text>
      {purpose === 'post_image' && (
        <Text aria-live="polite" colorVariant="secondary">
          {status()}
        </Text>
      )}
      {selection && (
        <PictureView
          accessibilityLabel={t('已选择的图片', 'ຮູບທີ່ເລືອກ')}
          source={images.source(selection.uri)}
          contentFit="contain"
          cachePolicy="none"
          style={styles.preview}
        />
      )}
      <View ref={actions} collapsable={false} style={styles.actions}>
        <Row>
          <Button
            variant="secondary"
            fullWidth={false}
            title={t('选择图片', 'ເລືອກຮູບ')}
            disabled={disabled || busy}
            onPress={select}
          />
          {selection && (
            <>
              <Button
                fullWidth={false}
                title={error ? t('重试上传', 'ລອງອັບໂຫຼດໃໝ່') : t('上传', 'ອັບໂຫຼດ')}
                loading={busy}
                disabled={disabled}
                onPress={retry}
              />
              <Button
                variant="ghost"
                fullWidth={false}
                title={t('移除选择', 'ຍົກເລີກຮູບ')}
                disabled={busy}
                onPress={clear}
              />
            </>
          )}
        </Row>
        <ImageUploadFeedback error={error} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  preview: { width: '100%', height: 180 },
  actions: { gap: 12 },
});

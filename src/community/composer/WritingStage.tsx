import Globe from 'lucide-react-native/icons/globe';
import Images from 'lucide-react-native/icons/images';
import MapPin from 'lucide-react-native/icons/map-pin';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { dismissKeyboard } from '../../platform/keyboard';
import { Text } from '../../social/kit/Text';
import { characterCount } from '../../ui/fields/textField';
import { PostDraftGrid } from '../photos/PostDraftGrid';
import { PostChip } from '../widgets/PostChip';
import { PostTextInput } from '../widgets/PostTextInput';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { LONG_POST_TEXT, MAX_POST_PHOTOS, MAX_POST_TEXT } from '../widgets/postLimits';
import { composerCopy } from './composerCopy';
import { ComposerFeedback, Identity } from './composerParts';
import type { Composer } from './useComposer';

export function WritingStage({ composer }: { readonly composer: Composer }) {
  const { text: t, pick } = useText();
  const { draft, busy, show, write, openLibrary } = composer;
  const { photos } = composer.photoDraft;
  const hasPhotos = photos.length > 0;
  const isPublic = draft.visibility === 'public';
  const count = characterCount(draft.text);
  const over = count > MAX_POST_TEXT;

  return (
    <View style={styles.stage}>
      <Identity profile={composer.profile} />
      <View style={styles.chips}>
        <PostChip
          testID="social-compose-visibility"
          icon={isPublic ? Globe : Users}
          label={`${pick(composerCopy.whoSees)}，${pick(composerCopy[draft.visibility])}`}
          active={isPublic}
          disabled={busy}
          onPress={() => show({ sheet: 'visibility' })}
        >
          {isPublic ? pick(composerCopy.public) : t('关注者', 'ຜູ້ຕິດຕາມ')}
        </PostChip>
        <PostChip
          testID="social-compose-location"
          icon={MapPin}
          label={`${pick(composerCopy.place)}，${draft.place ?? pick(composerCopy.addPlace)}`}
          active={draft.place !== null}
          disabled={busy}
          onPress={() => show({ sheet: 'place' })}
        >
          {draft.place ?? t('地点', 'ສະຖານທີ່')}
        </PostChip>
        {hasPhotos && (
          <PostChip
            icon={Images}
            label={t('选择相册照片', 'ເລືອກຮູບໃນອັລບັ້ມ')}
            disabled={photos.length >= MAX_POST_PHOTOS}
            onPress={openLibrary}
          >
            {t('相册', 'ອັລບັ້ມ')}
          </PostChip>
        )}
      </View>
      <PostTextInput
        testID="social-compose-input"
        accessibilityLabel={t('分享你的近况', 'ແບ່ງປັນເລື່ອງລາວ')}
        placeholder={pick(composerCopy.prompt)}
        value={draft.text}
        // Under the editor it must not get the focus back, which would open the editor again.
        readOnly={busy || composer.view.editedText !== null}
        showSoftInputOnFocus={false}
        fontSize={hasPhotos ? 16 : 17}
        lineHeight={26}
        onChangeText={(text) => write({ text })}
        onFocus={() => {
          dismissKeyboard();
          if (!busy) show({ editedText: { kind: 'content' } });
        }}
        style={{ minHeight: hasPhotos ? 56 : 160 }}
      />
      <Text
        variant="caption"
        testID={count > LONG_POST_TEXT ? 'social-compose-counter' : undefined}
        colorVariant={over ? 'error' : 'secondary'}
        style={styles.counter}
      >
        {count > LONG_POST_TEXT ? `${count}/${MAX_POST_TEXT}` : `${count} / ${MAX_POST_TEXT}`}
      </Text>
      {over && (
        <Text role="alert" variant="bodySmall" colorVariant="error">
          {t('正文最多 2000 字，请缩短后发布。', 'ຂໍ້ຄວາມບໍ່ເກີນ 2000 ຕົວອັກສອນ.')}
        </Text>
      )}
      {hasPhotos ? (
        <PostDraftGrid
          photos={photos}
          layout={draft.layout}
          disabled={busy}
          onLayout={() => write({ layout: draft.layout === 'grid' ? 'list' : 'grid' })}
          onAdd={openLibrary}
          onEdit={() => show({ stage: 'photos' })}
        />
      ) : (
        <PhotoHint />
      )}
      <ComposerFeedback composer={composer} />
    </View>
  );
}

function PhotoHint() {
  const { text: t } = useText();
  const { background, primarySoft, primary } = usePostPalette();
  return (
    <View style={[styles.hint, { backgroundColor: background }]}>
      <View style={[styles.hintBadge, shared.centred, { backgroundColor: primarySoft }]}>
        <Images size={20} color={primary} />
      </View>
      <View style={shared.flex}>
        <Text variant="bodySmall" medium>
          {t('支持配图与生活瞬间', 'ຮອງຮັບຮູບພາບ & ຊີວິດປະຈຳວັນ')}
        </Text>
        <Text variant="caption" colorVariant="secondary">
          {t('点击左下角相册图标，最多可添加 9 张照片', 'ກົດໄອຄອນຮູບດ້ານລຸ່ມຊ້າຍ ເພີ່ມໄດ້ສູງສຸດ 9 ຮູບ')}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { gap: 12, padding: 16 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  counter: { alignSelf: 'flex-end' },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, borderRadius: 16 },
  hintBadge: { width: 40, height: 40, borderRadius: 12 },
});

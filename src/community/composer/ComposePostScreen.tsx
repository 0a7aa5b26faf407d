import { useIsFocused } from '@react-navigation/native';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { coveredPage } from '../../platform/coveredPage';
import { ProfileSelectionSheet } from '../../profile/sheets/ProfileSelectionSheet';
import { Text } from '../../social/kit/Text';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { PostPhotoEditor } from '../photos/PostPhotoEditor';
import { PostDraftTextEditor } from '../widgets/PostDraftTextEditor';
import { PostLocationPicker } from '../widgets/PostLocationPicker';
import { postComposerStyles as shared } from '../widgets/postComposerStyles';
import { ComposerPage } from './ComposerPage';
import { composerCopy } from './composerCopy';
import type { TextTarget } from './composerView';
import { type Composer, useComposer } from './useComposer';

const EDITOR_TEXTS: Record<TextTarget['kind'], [title: TextPair, placeholder: TextPair]> = {
  content: [['添加文字', 'ເພີ່ມຂໍ້ຄວາມ'], composerCopy.prompt],
  caption: [
    ['添加配文', 'ເພີ່ມຄຳບັນຍາຍ'],
    ['添加配文…', 'ເພີ່ມຄຳບັນຍາຍ…'],
  ],
  alt: [
    ['编辑替代文字', 'ແກ້ຄຳອະທິບາຍຮູບ'],
    ['描述照片中的内容', 'ອະທິບາຍເນື້ອໃນຮູບ'],
  ],
};

export function ComposePostScreen() {
  const account = useSocialAccount();
  return (
    <FeatureAccess feature="community">
      <ComposePostScreenContent key={account ?? 'guest'} />
    </FeatureAccess>
  );
}

function ComposePostScreenContent() {
  const composer = useComposer();
  const focused = useIsFocused();
  const { view, photoDraft, show } = composer;
  const photo = photoDraft.photos.find(({ id }) => id === view.editedPhoto);
  const isEditing = Boolean(photo || view.editedText);

  return (
    <View aria-hidden={!focused} style={[shared.flex, !focused && styles.untouchable]}>
      {/* The page stays under an editor, so that it is found again as it was scrolled. */}
      <View {...coveredPage(isEditing)} style={[shared.flex, isEditing && styles.untouchable]}>
        <ScreenContainer testID="social-compose">
          <ComposerPage composer={composer} />
        </ScreenContainer>
      </View>
      {photo && (
        <View style={shared.cover}>
          <PostPhotoEditor
            key={photo.id}
            photo={photo}
            close={() => show({ editedPhoto: null })}
            save={(image) => {
              photoDraft.replace(photo.id, image);
              show({ editedPhoto: null });
            }}
          />
        </View>
      )}
      {!photo && view.editedText && (
        <KeyboardAvoidingView behavior="padding" style={shared.cover}>
          <ScreenContainer>
            <TextEditor composer={composer} target={view.editedText} />
          </ScreenContainer>
        </KeyboardAvoidingView>
      )}
      <Sheets composer={composer} />
    </View>
  );
}

interface TextEditorProps {
  readonly composer: Composer;
  readonly target: TextTarget;
}

function TextEditor({ composer: { draft, photoDraft, write, show }, target }: TextEditorProps) {
  const { pick } = useText();
  const [title, placeholder] = EDITOR_TEXTS[target.kind];
  const field = target.kind === 'alt' ? 'altText' : 'caption';
  const value =
    target.kind === 'content'
      ? draft.text
      : photoDraft.photos.find(({ id }) => id === target.photoId)?.[field];
  const close = () => show({ editedText: null });

  function save(text: string): void {
    if (target.kind === 'content') write({ text });
    else photoDraft.edit(target.photoId, { [field]: text });
    close();
  }

  return (
    <PostDraftTextEditor
      title={pick(title)}
      placeholder={pick(placeholder)}
      value={value ?? ''}
      save={save}
      close={close}
    />
  );
}

function Sheets({ composer }: { readonly composer: Composer }) {
  const { text: t, pick } = useText();
  const { view, draft, write, show } = composer;
  const close = () => show({ sheet: null });
  return (
    <>
      <SheetPresence visible={view.sheet === 'visibility'}>
        <ProfileSelectionSheet
          title={pick(composerCopy.whoSees)}
          value={draft.visibility}
          options={[
            { value: 'followers', label: pick(composerCopy.followers) },
            { value: 'public', label: pick(composerCopy.public) },
          ]}
          busy={composer.busy}
          close={close}
          select={(value) => {
            write({ visibility: value === 'public' ? 'public' : 'followers' });
            close();
          }}
          feedback={
            <Text variant="caption" colorVariant="secondary" style={shared.gutter}>
              {t('“关注我的人”指关注作者的人，不是作者关注的人。', '“ຜູ້ຕິດຕາມຂ້ອຍ” ແມ່ນຜູ້ທີ່ຕິດຕາມຜູ້ຂຽນ.')}
            </Text>
          }
        />
      </SheetPresence>
      <SheetPresence visible={view.sheet === 'place'}>
        <PostLocationPicker
          value={draft.place}
          close={close}
          select={(place) => {
            write({ place });
            close();
          }}
        />
      </SheetPresence>
      <ConfirmDialog
        danger
        open={view.asksToDiscard}
        title={t('放弃帖子？', 'ຍົກເລີກໂພສ?')}
        description={
          composer.mayBePublished
            ? t(
                '没有收到发布结果，帖子可能已经发出，请到“我的动态”查看。这里的文字和照片将被移除。',
                'ຍັງບໍ່ຮູ້ຜົນການເຜີຍແຜ່; ໂພສອາດອອກໄປແລ້ວ, ເບິ່ງໄດ້ໃນ “ໂພສຂອງຂ້ອຍ”. ຂໍ້ຄວາມ ແລະ ຮູບຢູ່ນີ້ຈະຖືກລຶບ.',
              )
            : t('尚未发布的文字和照片将被移除。', 'ຂໍ້ຄວາມ ແລະ ຮູບທີ່ຍັງບໍ່ເຜີຍແຜ່ຈະຖືກລຶບ.')
        }
        confirmLabel={t('放弃', 'ຍົກເລີກ')}
        // In Lao the usual cancel label is the very word that discards the draft.
        cancelLabel={t('取消', 'ແກ້ໄຂຕໍ່')}
        onCancel={() => show({ asksToDiscard: false })}
        onConfirm={composer.discard}
      />
    </>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });

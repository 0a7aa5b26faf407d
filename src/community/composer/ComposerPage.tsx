import ImageIcon from 'lucide-react-native/icons/image';
import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { FeedbackFooter } from '../../design/feedback/FeedbackFooter';
import { dismissKeyboard, KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import { Button } from '../../social/kit/Button';
import { Text } from '../../social/kit/Text';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { tapShield } from '../../ui/tapShield/tapShield';
import { PostPhotoDetails } from '../photos/PostPhotoDetails';
import { PostIconButton } from '../widgets/PostIconButton';
import { PostDoneAction, PostPillButton } from '../widgets/postButtons';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';
import { usePostBottomInset } from '../widgets/usePostBottomInset';
import { composerCopy } from './composerCopy';
import type { ComposerView } from './composerView';
import { ReviewStage } from './ReviewStage';
import type { Composer } from './useComposer';
import { WritingStage } from './WritingStage';

const TITLES: Readonly<Record<ComposerView['stage'], TextPair>> = {
  compose: ['新帖子', 'ໂພສໃໝ່'],
  photos: ['编辑', 'ແກ້ໄຂ'],
  review: ['帖子设置', 'ຕັ້ງຄ່າໂພສ'],
};

/** The page of the composer's stage: top bar, body and footer. */
export function ComposerPage({ composer }: { readonly composer: Composer }) {
  const { text: t, pick } = useText();
  const signIn = useSignInRequest();
  const bottomInset = usePostBottomInset();
  const scroller = useRef<ScrollView>(null);
  const { busy, show } = composer;
  const { stage } = composer.view;
  const failure = composer.creationError ?? composer.photoDraft.error;

  // In large text it would stand out of sight, and publishing seem to have done nothing.
  useEffect(() => {
    if (failure && stage === 'review') scroller.current?.scrollToEnd();
  }, [failure, stage]);

  function body() {
    if (composer.account === null) {
      return (
        <View style={styles.signIn}>
          <Text>{t('登录后使用社区与发现。', 'ເຂົ້າລະບົບເພື່ອໃຊ້ຊຸມຊົນ.')}</Text>
          <Button title={t('登录', 'ເຂົ້າລະບົບ')} onPress={signIn} />
        </View>
      );
    }
    if (stage === 'compose') return <WritingStage composer={composer} />;
    if (stage === 'review') return <ReviewStage composer={composer} />;
    return (
      <PostPhotoDetails
        draft={composer.photoDraft}
        disabled={busy}
        onAdd={composer.openLibrary}
        onEdit={(editedPhoto) => show({ editedPhoto })}
        onText={(kind, photoId) => show({ editedText: { kind, photoId } })}
        onScrollTo={(y) => scroller.current?.scrollTo({ y, animated: false })}
      />
    );
  }

  return (
    <View style={shared.page}>
      <AppTopAppBar
        title={pick(TITLES[stage])}
        onBack={composer.back}
        backDisabled={busy}
        action={
          stage === 'photos' ? <PostDoneAction onPress={() => show({ stage: 'compose' })} /> : null
        }
      />
      <AppScrollView
        key={stage}
        scrollRef={scroller}
        testID="social-compose-scroll"
        keyboardDismissMode={KEYBOARD_DISMISS_MODE}
        contentContainerStyle={stage === 'photos' && { paddingBottom: 24 + bottomInset }}
      >
        {body()}
      </AppScrollView>
      {stage !== 'photos' && <Footer composer={composer} bottom={Math.max(bottomInset, 6)} />}
    </View>
  );
}

function Footer({ composer, bottom }: { readonly composer: Composer; readonly bottom: number }) {
  const { text: t, pick } = useText();
  const { outline } = usePostPalette();
  const { busy, allowed, canProceed } = composer;
  const count = composer.photoDraft.photos.length;
  const inReview = composer.view.stage === 'review';
  const photoCount = count > 0 ? `${count}/${MAX_POST_PHOTOS}` : t('添加图片', 'ເພີ່ມຮູບ');

  function next(): void {
    dismissKeyboard();
    // "Publish" takes this button's place: a double tap must not reach it.
    tapShield.raise();
    composer.show({ stage: 'review' });
  }

  return (
    <FeedbackFooter
      style={[shared.footer, shared.gutter, { borderColor: outline, paddingBottom: bottom }]}
    >
      <View style={[styles.start, !inReview && styles.besideButton]}>
        {!inReview && (
          <PostIconButton
            testID="social-compose-add-photos"
            icon={ImageIcon}
            label={t('选择图片', 'ເລືອກຮູບ')}
            selected={count > 0}
            disabled={!allowed || busy || count >= MAX_POST_PHOTOS}
            onPress={composer.openLibrary}
          />
        )}
        <Text variant="bodySmall" colorVariant="secondary" style={shared.flex}>
          {inReview ? pick(composerCopy[composer.draft.visibility]) : photoCount}
        </Text>
      </View>
      <PostPillButton
        testID={inReview ? 'social-compose-publish' : 'social-compose-next'}
        title={inReview ? t('发布', 'ເຜີຍແຜ່') : t('下一步', 'ຕໍ່ໄປ')}
        disabled={!canProceed}
        busy={busy}
        onPress={inReview ? composer.publish : next}
      />
    </FeedbackFooter>
  );
}

const styles = StyleSheet.create({
  signIn: { gap: 12, padding: 16 },
  start: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
  besideButton: { marginLeft: -6 },
});

import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import Camera from 'lucide-react-native/icons/camera';
import History from 'lucide-react-native/icons/history';
import House from 'lucide-react-native/icons/house';
import Images from 'lucide-react-native/icons/images';
import Languages from 'lucide-react-native/icons/languages';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { oppositeLanguage } from '../../../core/i18n/languageProfile';
import { type TextPair, useText } from '../../../core/i18n/useText';
import { RestoreNotice } from '../../../startup/auth/RestoreNotice';
import { RoundButton } from '../../../translation/common/RoundButton';
import { AppPressable, AppScrollView, AppTopAppBar, ScreenContainer } from '../../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../../ui/appBar/appBarLayout';
import { ReadFeedback } from '../../../ui/states/ReadFeedback';
import { InkText } from '../../common/InkText';
import { imageErrorText } from '../imageErrors';
import { openLimits } from '../imageRecords';
import { Hero } from './Hero';
import { Card, languageName, usePalette, WideButton } from './ImageParts';
import { ImageTranslationEditor } from './ImageTranslationEditor';
import { ImageTranslationResult } from './ImageTranslationResult';
import { Processing } from './Processing';
import { isUnsent, type ImageTranslationViewProps as Props } from './viewProps';

type Phase = 'empty' | 'picked' | 'processing' | 'failed' | 'result' | 'gone';

function phaseOf({ gone, result, job, image, detailLoading }: Props): Phase {
  if (gone) return 'gone';
  if (result) return 'result';
  if (job?.status === 'failed') return 'failed';
  if (job || detailLoading) return 'processing';
  return image ? 'picked' : 'empty';
}

const TITLES: Partial<Record<Phase, TextPair>> = {
  result: ['翻译结果', 'ຜົນການແປ'],
  picked: ['确认图片', 'ຢືນຢັນຮູບ'],
};

const UNAVAILABLE = new Map<unknown, string>([
  ['not_configured', 'image_translation_not_configured'],
  ['provider_unavailable', 'provider_unavailable'],
]);

export function ImageTranslationView(props: Props) {
  const { rules, image, job, result, error } = props;
  const { text, pick } = useText();
  const palette = usePalette();
  const clearance = Math.max(16, useSafeAreaInsets().bottom);
  const column = useRef<ScrollView>(null);
  const [editedUri, setEditedUri] = useState<string | null>(null);
  const editing = image?.uri === editedUri;
  const phase = phaseOf(props);
  const docked = phase !== 'failed' && phase !== 'result';
  const available = openLimits(rules) !== undefined;
  const whyNot = imageErrorText(
    UNAVAILABLE.get(rules?.unavailable_reason) ?? 'image_translation_disabled',
    text,
  );
  const frame = phase === 'empty' ? palette.background : palette.surface;

  // The notice is last in the column, which on a small screen is out of sight.
  useEffect(() => {
    if (error && !result) column.current?.scrollToEnd();
  }, [error, result]);

  return (
    <ScreenContainer
      testID="image-translation-screen"
      style={{ backgroundColor: palette.background }}
      topSafeAreaColor={frame}
    >
      <AppTopAppBar
        title={pick(TITLES[phase] ?? ['图片翻译', 'ແປຮູບພາບ'])}
        onBack={props.onBack}
        style={{ backgroundColor: frame }}
        bottomBorderColor={phase === 'empty' ? frame : palette.outline}
        action={
          <RoundButton
            label={text('图片翻译历史', 'ປະຫວັດແປຮູບ')}
            testID="image-translation-history"
            onPress={props.onHistory}
            style={TOP_APP_BAR_ACTION_STYLE}
          >
            <History size={21} color={palette.ink} />
          </RoundButton>
        }
      />
      <AppScrollView
        key={phase}
        scrollRef={column}
        contentContainerStyle={[styles.column, !docked && { paddingBottom: clearance }]}
      >
        {(phase === 'empty' || phase === 'picked') && (
          <Direction {...props} small={phase === 'picked'} />
        )}
        {phase === 'empty' && <Hero />}
        {phase === 'empty' && !props.rulesLoading && !available && (
          <Card>
            <InkText color={palette.muted}>{whyNot}</InkText>
            <WideButton secondary title={text('查看历史', 'ເບິ່ງປະຫວັດ')} onPress={props.onHistory} />
          </Card>
        )}
        {phase === 'picked' && image && (
          <ImageTranslationEditor
            key={image.uri}
            image={image}
            owner={props.owner}
            disabled={props.busy || props.canRetry}
            editing={editing}
            onEditingChange={(on) => setEditedUri(on ? image.uri : null)}
            onEdited={props.onEdited}
          />
        )}
        {phase === 'picked' && !available && (
          <InkText center role="alert" colorVariant="error">
            {whyNot}
          </InkText>
        )}
        {phase === 'processing' && <Processing {...props} />}
        {phase === 'failed' && (
          <Card style={styles.failed}>
            <Camera size={44} strokeWidth={1.5} color={palette.primary} />
            <InkText variant="h3" bold center role="heading" color={palette.ink}>
              {job?.error?.reason === 'no_text'
                ? text('未识别到文字', 'ບໍ່ພົບຂໍ້ຄວາມ')
                : text('本次翻译未完成', 'ການແປຄັ້ງນີ້ບໍ່ສຳເລັດ')}
            </InkText>
            <InkText center color={palette.muted}>
              {imageErrorText(job?.error?.reason, text)}
            </InkText>
            <WideButton title={text('重新选择图片', 'ເລືອກຮູບໃໝ່')} onPress={props.onHome} />
          </Card>
        )}
        {result && <ImageTranslationResult key={result.id} {...props} result={result} />}
        {/* Loading has its own signs here; this one tells that it can't go on without a network. */}
        {(props.rulesLoading || props.detailLoading) && <ReadFeedback pending fetching={false} />}
        <RestoreNotice />
        {error ? (
          <Card testID="image-translation-error">
            <InkText role="alert" colorVariant="error">
              {error}
            </InkText>
            {props.permissionError ? (
              <WideButton secondary title={text('去设置', 'ໄປຕັ້ງຄ່າ')} onPress={props.onSettings} />
            ) : (
              <WideButton
                secondary
                title={text('刷新状态', 'ໂຫຼດສະຖານະໃໝ່')}
                onPress={props.onRefresh}
              />
            )}
          </Card>
        ) : null}
      </AppScrollView>
      {docked && (
        <View
          style={[
            styles.dock,
            { backgroundColor: frame, paddingBottom: clearance },
            phase !== 'empty' && {
              borderTopWidth: StyleSheet.hairlineWidth,
              borderColor: palette.outline,
            },
          ]}
        >
          <Dock {...props} phase={phase} available={available} editing={editing} />
        </View>
      )}
    </ScreenContainer>
  );
}

function Direction({ sourceLanguage, busy, onSwap, small }: Props & { small: boolean }) {
  const { text, pick } = useText();
  const palette = usePalette();
  const name = (code: string) => (
    <InkText
      variant={small ? 'bodySmall' : 'body'}
      bold
      color={palette.ink}
      style={styles.shrinking}
    >
      {pick(languageName(code))}
    </InkText>
  );
  return (
    <AppPressable
      role="button"
      testID="image-translation-direction"
      aria-label={text('切换翻译方向', 'ສະຫຼັບທິດທາງແປ')}
      disabled={busy}
      onPress={onSwap}
      style={[
        styles.capsule,
        { backgroundColor: palette.surface, borderColor: palette.outline, opacity: busy ? 0.6 : 1 },
      ]}
    >
      {name(sourceLanguage)}
      <ArrowLeftRight size={16} color={palette.bright} />
      {name(oppositeLanguage(sourceLanguage))}
    </AppPressable>
  );
}

function Dock(props: Props & { phase: Phase; available: boolean; editing: boolean }) {
  const { phase, available, editing, busy, canRetry } = props;
  const { text } = useText();
  const palette = usePalette();
  if (phase === 'empty') {
    return (
      <>
        <InkText variant="caption" center maxFontSizeMultiplier={1.4} color={palette.muted}>
          {text('每次选择一张图片 · 支持即时涂抹与原图替换', 'ເລືອກເທື່ອລະຮູບ · ປິດບັງຂໍ້ຄວາມ ແລະ ປ່ຽນຮູບໄດ້')}
        </InkText>
        <WideButton
          Icon={Camera}
          title={text('拍照翻译', 'ຖ່າຍຮູບແປ')}
          testID="image-translation-camera"
          disabled={!available}
          loading={busy}
          onPress={props.onCamera}
        />
        <WideButton
          secondary
          Icon={Images}
          title={text('从相册选择', 'ເລືອກຈາກອັລບັມ')}
          testID="image-translation-library"
          disabled={!available || busy}
          onPress={props.onLibrary}
        />
      </>
    );
  }
  if (phase === 'picked') {
    return (
      <>
        <WideButton
          Icon={Languages}
          // The first try holds a submission too, from its press on.
          title={canRetry && !busy ? text('重试本次提交', 'ລອງສົ່ງຄັ້ງນີ້ໃໝ່') : text('开始翻译', 'ເລີ່ມແປ')}
          testID="image-translation-submit"
          disabled={editing || (!available && !canRetry)}
          loading={busy}
          onPress={props.onSubmit}
        />
        <WideButton
          secondary
          Icon={RotateCcw}
          title={text('重新选择', 'ເລືອກໃໝ່')}
          disabled={busy || editing}
          onPress={props.onLibrary}
        />
      </>
    );
  }
  return (
    <>
      {canRetry && props.job?.status === 'awaiting_upload' && (
        <WideButton title={text('继续上传', 'ສືບຕໍ່ອັບໂຫຼດ')} loading={busy} onPress={props.onSubmit} />
      )}
      {!canRetry && isUnsent(props) && (
        <WideButton
          title={text('重新选择图片', 'ເລືອກຮູບໃໝ່')}
          disabled={!available}
          onPress={props.onLibrary}
        />
      )}
      <WideButton
        secondary
        Icon={House}
        title={text('返回首页', 'ກັບໜ້າຫຼັກ')}
        disabled={busy}
        onPress={props.onHome}
      />
    </>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 1, padding: 16, gap: 14 },
  dock: { paddingHorizontal: 16, paddingTop: 10, gap: 10 },
  capsule: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 44,
    maxWidth: '100%',
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 28,
  },
  shrinking: { flexShrink: 1 },
  failed: { alignItems: 'center', padding: 20, paddingTop: 36, gap: 14 },
});

import Camera from 'lucide-react-native/icons/camera';
import Check from 'lucide-react-native/icons/check';
import ScanText from 'lucide-react-native/icons/scan-text';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../../core/i18n/useText';
import { DelayedActivityIndicator } from '../../../ui';
import { InkText } from '../../common/InkText';
import type { ImageTranslationJob } from '../imageRecords';
import { Card, Dot, languageName, usePalette } from './ImageParts';
import { ImageTranslationImage } from './ImageTranslationImage';
import { type ImageTranslationViewProps, isUnsent } from './viewProps';

const TITLES = new Map<unknown, TextPair>([
  ['recognizing', ['正在识别图片', 'ກຳລັງອ່ານຮູບ']],
  ['translating', ['正在翻译文字', 'ກຳລັງແປຂໍ້ຄວາມ']],
  ['awaiting_upload', ['等待图片上传', 'ລໍຖ້າອັບໂຫຼດຮູບ']],
]);

const STAGES: readonly TextPair[] = [
  ['识别图片', 'ອ່ານຮູບ'],
  ['提取文字', 'ດຶງຂໍ້ຄວາມ'],
  ['生成翻译', 'ສ້າງຄຳແປ'],
];

/** How many of the stages are done, and how many have begun. */
const REACHED = new Map<unknown, readonly [done: number, begun: number]>([
  ['recognizing', [0, 2]],
  ['translating', [2, 3]],
  ['succeeded', [3, 3]],
]);

export function Processing(props: ImageTranslationViewProps) {
  const { job, image, owner, sourceLanguage } = props;
  const { text, pick } = useText();
  const palette = usePalette();
  const language = pick(languageName(job?.source_language ?? sourceLanguage));
  return (
    <>
      <View style={styles.meta}>
        <View style={[styles.row, styles.badge, { backgroundColor: palette.tint }]}>
          <Dot color={palette.bright} />
          <InkText variant="caption" medium color={palette.primary} style={styles.shrinking}>
            {`${text('待识别原图', 'ຮູບທີ່ລໍຖ້າອ່ານ')} · ${language}`}
          </InkText>
        </View>
        {image && (
          <View style={styles.row}>
            <Camera size={14} color={palette.muted} />
            <InkText variant="caption" color={palette.muted}>
              {`${(image.byte_length / 1_048_576).toFixed(1)} MB`}
            </InkText>
          </View>
        )}
      </View>
      {image ? (
        <ImageTranslationImage
          mode="processing"
          uri={image.uri}
          width={image.width}
          height={image.height}
          owner={owner}
        />
      ) : (
        <View style={[styles.placeholder, { backgroundColor: palette.stage }]}>
          <ScanText size={64} strokeWidth={1.25} color={palette.corners} />
        </View>
      )}
      {isUnsent(props) ? (
        <Unsent canRetry={props.canRetry} />
      ) : (
        <Progress job={job} language={language} />
      )}
    </>
  );
}

function Unsent({ canRetry }: { canRetry: boolean }) {
  const { text } = useText();
  const palette = usePalette();
  return (
    <View style={styles.status}>
      <InkText variant="h3" bold center role="alert" color={palette.ink}>
        {text('图片还没有传完', 'ຮູບຍັງອັບໂຫຼດບໍ່ສຳເລັດ')}
      </InkText>
      <InkText variant="bodySmall" center color={palette.muted}>
        {canRetry
          ? text(
              '上传中断了。可以继续上传，或返回首页放弃。',
              'ການອັບໂຫຼດຂາດກາງຄັນ ສືບຕໍ່ໄດ້ ຫຼື ກັບໜ້າຫຼັກເພື່ອຍົກເລີກ',
            )
          : text('上传中断了，请重新选择图片。', 'ການອັບໂຫຼດຂາດກາງຄັນ ກະລຸນາເລືອກຮູບໃໝ່')}
      </InkText>
    </View>
  );
}

function Progress({ job, language }: { job: ImageTranslationJob | undefined; language: string }) {
  const { text, pick } = useText();
  const palette = usePalette();
  const [done, begun] = REACHED.get(job?.status) ?? [0, 0];
  return (
    <>
      <View style={styles.status}>
        <View style={styles.row}>
          <DelayedActivityIndicator color={palette.bright} />
          <InkText
            variant="h3"
            bold
            aria-live="polite"
            color={palette.ink}
            style={styles.shrinking}
          >
            {pick(TITLES.get(job?.status) ?? ['正在处理图片', 'ກຳລັງດຳເນີນຮູບ'])}
          </InkText>
        </View>
        <InkText variant="bodySmall" center color={palette.muted}>
          {job?.status === 'recognizing'
            ? text(`正在识别图片中的${language}文字…`, `ກຳລັງອ່ານຂໍ້ຄວາມ${language}ໃນຮູບ…`)
            : text('可以先离开，稍后在历史中查看', 'ອອກໄປກ່ອນໄດ້ ແລ້ວເບິ່ງປະຫວັດພາຍຫຼັງ')}
        </InkText>
      </View>
      <Card testID="image-translation-stages" style={styles.stages}>
        {STAGES.map((stage, place) => {
          const lit = place < begun;
          return (
            <View key={stage[0]} style={styles.stage}>
              <View
                style={[styles.circle, { backgroundColor: lit ? palette.bright : palette.stage }]}
              >
                {place < done ? (
                  <Check size={15} color={palette.onPrimary} />
                ) : (
                  <InkText
                    variant="caption"
                    bold
                    allowFontScaling={false}
                    color={lit ? palette.onPrimary : palette.muted}
                  >
                    {place + 1}
                  </InkText>
                )}
              </View>
              <InkText variant="caption" center color={lit ? palette.primary : palette.muted}>
                {pick(stage)}
              </InkText>
            </View>
          );
        })}
      </Card>
      <View style={styles.row}>
        <Check size={14} color={palette.muted} />
        <InkText variant="caption" color={palette.muted} style={styles.shrinking}>
          {text('后台处理中，可安全离开此页面', 'ກຳລັງດຳເນີນ ອອກຈາກໜ້ານີ້ໄດ້')}
        </InkText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  meta: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 6 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    maxWidth: '100%',
  },
  badge: { paddingHorizontal: 10, paddingVertical: 4, borderRadius: 14 },
  shrinking: { flexShrink: 1 },
  placeholder: { height: 280, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  status: { gap: 4 },
  stages: { flexDirection: 'row', gap: 4 },
  stage: { flex: 1, alignItems: 'center', gap: 4 },
  circle: {
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

import ImageOff from 'lucide-react-native/icons/image-off';
import Trash from 'lucide-react-native/icons/trash';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../../core/i18n/context';
import { formatShortDateTime } from '../../../core/i18n/formatDate';
import { type TextPair, useText } from '../../../core/i18n/useText';
import { useStore } from '../../../core/state/useController';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { PictureView } from '../../../platform/PictureView';
import { RoundButton } from '../../../translation/common/RoundButton';
import { AppPressable } from '../../../ui';
import { InkText } from '../../common/InkText';
import { imageErrorText } from '../imageErrors';
import { sentJobs } from '../imageFlow';
import type { ImageTranslationHistoryItem, ImageTranslationJob } from '../imageRecords';
import { usePrivateTranslationImage } from '../usePrivateTranslationImage';
import { Card, usePalette } from './ImageParts';

const PROGRESS = new Map<string, TextPair>([
  ['awaiting_upload', ['等待上传图片', 'ລໍຖ້າອັບໂຫຼດຮູບ']],
  ['recognizing', ['正在识别图片', 'ກຳລັງອ່ານຮູບ']],
  ['translating', ['正在翻译文字', 'ກຳລັງແປຂໍ້ຄວາມ']],
]);

export function JobCard({ job }: { job: ImageTranslationJob }) {
  const { text, pick } = useText();
  const palette = usePalette();
  const navigation = useSocialNavigation();
  const failed = job.status === 'failed';
  const sentHere = useStore(sentJobs).includes(job.job_id);
  const unsent = job.status === 'awaiting_upload' && !sentHere;
  return (
    <AppPressable
      role="button"
      testID={`image-history-job-${job.job_id}`}
      onPress={() => navigation.navigate('ImageTranslation', { jobId: job.job_id })}
      style={[styles.job, { backgroundColor: palette.tint }]}
    >
      <InkText bold color={palette.ink}>
        {failed || unsent
          ? text('翻译未完成', 'ແປບໍ່ສຳເລັດ')
          : text('查看进行中的翻译', 'ເບິ່ງການແປທີ່ກຳລັງດຳເນີນ')}
      </InkText>
      <InkText variant="caption" color={palette.muted}>
        {failed
          ? imageErrorText(job.error?.reason, text)
          : pick(
              unsent
                ? ['图片还没有传完，点开可继续', 'ຮູບຍັງອັບໂຫຼດບໍ່ສຳເລັດ ແຕະເພື່ອສືບຕໍ່']
                : (PROGRESS.get(job.status) ?? ['排队中', 'ກຳລັງລໍຄິວ']),
            )}
      </InkText>
    </AppPressable>
  );
}

interface HistoryRowProps {
  readonly item: ImageTranslationHistoryItem;
  readonly owner: string;
  readonly busy: boolean;
  readonly onRemove: (item: ImageTranslationHistoryItem) => void;
}

export const HistoryRow = memo(function HistoryRow({
  item,
  owner,
  busy,
  onRemove,
}: HistoryRowProps) {
  const { text } = useText();
  const { lang } = useI18n();
  const palette = usePalette();
  const navigation = useSocialNavigation();
  return (
    <Card style={styles.row}>
      <AppPressable
        role="button"
        testID={`image-history-result-${item.id}`}
        onPress={() => navigation.navigate('ImageTranslation', { resultId: item.id })}
        style={styles.item}
      >
        <HistoryThumbnail item={item} owner={owner} />
        <View style={styles.texts}>
          <InkText variant="caption" color={palette.muted}>
            {formatShortDateTime(Date.parse(item.created_at), lang)}
          </InkText>
          <InkText bold numberOfLines={2} isLao={item.source_language === 'lo'} color={palette.ink}>
            {item.source_preview}
          </InkText>
          <InkText
            variant="bodySmall"
            numberOfLines={2}
            isLao={item.target_language === 'lo'}
            color={palette.muted}
          >
            {item.translation_preview}
          </InkText>
          {item.image_status === 'expired' && (
            <InkText variant="caption" color={palette.primary}>
              {text('原图已过期，文字仍可查看', 'ຮູບໝົດອາຍຸ ຍັງອ່ານຂໍ້ຄວາມໄດ້')}
            </InkText>
          )}
        </View>
      </AppPressable>
      <RoundButton
        label={text('移除记录', 'ລຶບປະຫວັດ')}
        testID={`image-history-remove-${item.id}`}
        disabled={busy}
        onPress={() => onRemove(item)}
      >
        <Trash size={18} color={palette.muted} />
      </RoundButton>
    </Card>
  );
});

function HistoryThumbnail({ item, owner }: Pick<HistoryRowProps, 'item' | 'owner'>) {
  const palette = usePalette();
  const { uri } = usePrivateTranslationImage({ id: item.id, image: { status: item.image_status } });
  return (
    <View aria-hidden style={[styles.thumbnail, { backgroundColor: palette.stage }]}>
      {uri ? (
        <PictureView
          source={{ uri }}
          contentFit="cover"
          cachePolicy="none"
          recyclingKey={`${owner}:${item.id}`}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <ImageOff size={20} color={palette.muted} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  job: { padding: 14, gap: 2, borderRadius: 18 },
  row: { flexDirection: 'row', alignItems: 'center', padding: 0, gap: 0, overflow: 'hidden' },
  item: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    paddingRight: 0,
  },
  texts: { flex: 1, gap: 2 },
  thumbnail: {
    width: 52,
    height: 64,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});

import Camera from 'lucide-react-native/icons/camera';
import Hand from 'lucide-react-native/icons/hand';
import ImageIcon from 'lucide-react-native/icons/image';
import ImageOff from 'lucide-react-native/icons/image-off';
import Type from 'lucide-react-native/icons/type';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { AppPressable, DelayedActivityIndicator } from '../../../ui';
import { InkText } from '../../common/InkText';
import { Card, Dot, usePalette, WideButton } from './ImageParts';
import { ImageTranslationImage } from './ImageTranslationImage';
import { RegionCard } from './RegionCard';
import type { ResultProps } from './viewProps';

const TABS = [
  { name: 'image', Icon: ImageIcon, title: ['图片对照', 'ທຽບຮູບ'] },
  { name: 'text', Icon: Type, title: ['文字对照', 'ທຽບຂໍ້ຄວາມ'] },
] as const;

export function ImageTranslationResult(props: ResultProps) {
  const { result, privateImage: photo } = props;
  const { text, pick } = useText();
  const palette = usePalette();
  const [wantedTab, setTab] = useState<'image' | 'text'>('image');
  const [selectedId, select] = useState<string>();
  const expired = photo.status === 'expired';
  const tab = expired ? 'text' : wantedTab;
  const current = result.regions.find(({ id }) => id === selectedId) ?? result.regions[0];
  const listed = tab === 'image' && photo.uri && current ? [current] : result.regions;

  return (
    <>
      <View role="tablist" style={[styles.tabs, { backgroundColor: palette.stage }]}>
        {TABS.map(({ name, Icon, title }) => {
          const selected = name === tab;
          return (
            <AppPressable
              key={name}
              role="tab"
              aria-selected={selected}
              testID={`image-translation-tab-${name}`}
              disabled={name === 'image' && expired}
              onPress={() => setTab(name)}
              style={[styles.row, styles.tab, selected && { backgroundColor: palette.surface }]}
            >
              <Icon size={16} color={selected ? palette.primary : palette.muted} />
              <InkText
                bold={selected}
                maxFontSizeMultiplier={1.5}
                color={selected ? palette.ink : palette.muted}
                style={styles.shrinking}
              >
                {pick(title)}
              </InkText>
            </AppPressable>
          );
        })}
      </View>
      {(expired || photo.status === 'unavailable') && (
        <Card testID="image-translation-expiry" style={styles.notice}>
          <ImageOff size={22} color={palette.muted} />
          <View style={styles.shrinking}>
            <InkText bold color={palette.ink}>
              {expired
                ? text('原图已过期', 'ຮູບຕົ້ນສະບັບໝົດອາຍຸ')
                : text('原图暂时无法读取', 'ຍັງອ່ານຮູບບໍ່ໄດ້')}
            </InkText>
            <InkText variant="caption" color={palette.muted}>
              {text('文字对照长期保留', 'ຂໍ້ຄວາມທຽບຍັງຄົງເກັບໄວ້')}
            </InkText>
          </View>
        </Card>
      )}
      {tab === 'image' && (
        <Card style={styles.photo}>
          <View style={[styles.row, styles.heading]}>
            <Dot color={palette.bright} />
            <InkText bold role="heading" color={palette.ink} style={styles.shrinking}>
              {text('原文识别定位', 'ຕຳແໜ່ງຂໍ້ຄວາມຕົ້ນສະບັບ')}
            </InkText>
          </View>
          {photo.uri && (
            <ImageTranslationImage
              mode="result"
              uri={photo.uri}
              width={result.image.width}
              height={result.image.height}
              owner={`${props.owner}:${result.id}`}
              regions={result.regions}
              selected={current?.id}
              onSelect={select}
            />
          )}
          {photo.status === 'loading' && (
            <DelayedActivityIndicator networkRead color={palette.primary} />
          )}
          <View style={styles.row}>
            <Hand size={14} color={palette.muted} />
            <InkText variant="caption" color={palette.muted} style={styles.shrinking}>
              {text('点击编号，对照原文与译文', 'ແຕະເລກເພື່ອທຽບຕົ້ນສະບັບ ແລະ ຄຳແປ')}
            </InkText>
          </View>
        </Card>
      )}
      {listed.map((region, place) => (
        <RegionCard
          key={region.id}
          {...props}
          region={region}
          first={place === 0}
          onSelect={() => {
            select(region.id);
            if (photo.uri) setTab('image');
          }}
        />
      ))}
      {result.warnings.length > 0 && (
        <InkText variant="caption" center color={palette.muted}>
          {text('请对照原图核对识别文字与译文。', 'ກະລຸນາທຽບຂໍ້ຄວາມ ແລະ ຄຳແປກັບຮູບຕົ້ນສະບັບ')}
        </InkText>
      )}
      <View style={styles.end}>
        <WideButton
          Icon={Camera}
          title={text('再翻译一张', 'ແປຮູບອື່ນ')}
          testID="image-translation-again"
          onPress={props.onHome}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  tabs: { flexDirection: 'row', padding: 3, borderRadius: 14 },
  tab: { flex: 1, minHeight: 42, paddingHorizontal: 6, borderRadius: 11 },
  shrinking: { flexShrink: 1 },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  photo: { gap: 0 },
  heading: { justifyContent: 'flex-start', marginBottom: 10 },
  end: { marginTop: 'auto' },
});

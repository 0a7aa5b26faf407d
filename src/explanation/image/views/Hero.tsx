import Languages from 'lucide-react-native/icons/languages';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { InkText } from '../../common/InkText';
import { Card, Dot, ScanCorners, usePalette } from './ImageParts';

export function Hero() {
  const { text } = useText();
  const palette = usePalette();
  const line = (dot: string, bar: string, width: number) => (
    <View style={styles.row}>
      <Dot color={dot} />
      <View style={[styles.bar, { width, backgroundColor: bar }]} />
    </View>
  );
  return (
    <Card testID="image-translation-hero" style={styles.hero}>
      <View style={[styles.tile, { backgroundColor: palette.tint }]}>
        <ScanCorners inset={10} />
        <View style={[styles.paper, { backgroundColor: palette.surface }]}>
          {line(palette.bright, palette.outline, 64)}
          {line(palette.grey, palette.grey, 96)}
        </View>
      </View>
      <View style={[styles.row, styles.badge, { backgroundColor: palette.bright }]}>
        <Languages size={15} color={palette.onPrimary} />
        <InkText variant="caption" bold color={palette.onPrimary}>
          {text('即拍即译', 'ຖ່າຍແລ້ວແປ')}
        </InkText>
      </View>
      <InkText variant="h2" bold center role="heading" color={palette.ink}>
        {text('看懂图片里的文字', 'ອ່ານຂໍ້ຄວາມໃນຮູບ')}
      </InkText>
      <InkText center color={palette.muted}>
        {text('菜单、路牌、包装，都能对照阅读', 'ເມນູ ປ້າຍ ແລະ ບັນຈຸພັນ ອ່ານທຽບໄດ້')}
      </InkText>
    </Card>
  );
}

const styles = StyleSheet.create({
  hero: {
    flexGrow: 1,
    minHeight: 260,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    gap: 6,
  },
  tile: {
    width: 208,
    height: 160,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  paper: { padding: 18, gap: 14, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bar: { height: 8, borderRadius: 4 },
  badge: {
    marginTop: -22,
    marginBottom: 12,
    minHeight: 32,
    paddingHorizontal: 14,
    borderRadius: 20,
  },
});

import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface CoverOptionsProps {
  readonly onLibrary: () => void;
  readonly close: () => void;
}

export function CoverOptions({ onLibrary, close }: CoverOptionsProps) {
  const t = useSocialText();
  const palette = useTheme().colors.semantic.profileCoverPage;
  const { bottom } = useSafeAreaInsets();
  const row = (text: string, onPress: () => void) => (
    <AppPressable role="button" onPress={onPress} style={styles.row}>
      <Text center style={[styles.text, { color: palette.ink }]}>
        {text}
      </Text>
    </AppPressable>
  );
  return (
    <HandMadeSheet
      close={close}
      testID="profile-cover-options"
      scrim={palette.scrim}
      backdropLabel={t('关闭更换封面面板', 'ປິດລາຍການ')}
      style={{ backgroundColor: palette.surface, paddingBottom: bottom }}
    >
      {row(t('从手机相册选择照片', 'ເລືອກຮູບຈາກໂທລະສັບ'), onLibrary)}
      <View style={{ height: 1, backgroundColor: palette.sheetLine }} />
      <View
        accessible
        role="button"
        aria-disabled
        aria-label={t('选择推荐或自己公开的视频，暂未开放', 'ເລືອກວິດີໂອ, ຍັງບໍ່ເປີດໃຊ້')}
        style={[styles.row, styles.twoLines]}
      >
        <Text center style={[styles.text, { color: palette.secondary }]}>
          {t('选择推荐或自己公开的视频', 'ເລືອກວິດີໂອແນະນຳ ຫຼື ວິດີໂອສາທາລະນະ')}
        </Text>
        <Text center variant="caption" style={{ color: palette.secondary }}>
          {t('暂未开放', 'ຍັງບໍ່ເປີດໃຊ້')}
        </Text>
      </View>
      <View style={{ height: 8, backgroundColor: palette.sheetGap }} />
      {row(t('取消', 'ຍົກເລີກ'), close)}
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 6 },
  twoLines: { minHeight: 64 },
  text: { fontSize: 16, lineHeight: 24 },
});

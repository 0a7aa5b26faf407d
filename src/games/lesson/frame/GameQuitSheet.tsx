import { useRef } from 'react';
import { StyleSheet, type Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textsFor } from '../../../core/i18n/useText';
import { HandMadeSheet } from '../../../ui/overlays/HandMadeSheet';
import { focusOverlay, useOverlayFocus } from '../../../ui/overlays/overlayFocus';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import type { GameLanguage } from '../../api/questionRecords';
import { AText } from '../../kit/AText';
import { AButton } from '../../kit/buttons';
import { useCoursePalette } from '../../kit/look';

interface Props {
  readonly visible: boolean;
  readonly locale: GameLanguage;
  readonly onContinue: () => void;
  readonly onExit: () => void;
}

export function GameQuitSheet({ visible, locale, onContinue, onExit }: Props) {
  const palette = useCoursePalette();
  const { text } = textsFor(locale);
  const { bottom } = useSafeAreaInsets();
  const heading = useRef<Text>(null);
  useOverlayFocus(visible);
  const stay = text('继续学习', 'ສືບຕໍ່ຮຽນ');
  return (
    <HandMadeSheet
      visible={visible}
      bottomInsetExtraPadding={0}
      close={onContinue}
      onEntered={() => focusOverlay(heading)}
      backdropLabel={stay}
      style={[
        styles.sheet,
        { backgroundColor: palette.surface, paddingBottom: Math.max(20, bottom) },
      ]}
    >
      <AText center size={40} allowFontScaling={false}>
        🐘
      </AText>
      <AText ref={heading} center size={18} accessibilityRole="header">
        {text('确定要退出当前课时吗？', 'ຕ້ອງການອອກຈາກບົດຮຽນນີ້ບໍ?')}
      </AText>
      <AText center weight="500" color={palette.pathLabel}>
        {text(
          '已确认的学习记录会保留，尚未提交的作答不会保存。',
          'ບັນທຶກທີ່ຢືນຢັນແລ້ວຈະຖືກເກັບໄວ້ ແຕ່ຄຳຕອບທີ່ຍັງບໍ່ສົ່ງຈະບໍ່ຖືກບັນທຶກ.',
        )}
      </AText>
      <AButton style={styles.stay} onPress={onContinue}>
        <AText center size={14} color={palette.onPrimary}>
          {stay}
        </AText>
      </AButton>
      <AppPressable accessibilityRole="button" style={styles.leave} onPress={onExit}>
        <AText center size={14} color={palette.errorAction}>
          {text('暂时退出课时', 'ອອກຈາກບົດຮຽນຊົ່ວຄາວ')}
        </AText>
      </AppPressable>
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { padding: 20, gap: 8 },
  leave: { minHeight: 48, justifyContent: 'center', borderRadius: 16 },
  stay: { minHeight: 50, marginTop: 8 },
});

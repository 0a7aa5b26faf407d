import LogIn from 'lucide-react-native/icons/log-in';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { AppButton } from '../../ui';
import { DialogueText } from './DialogueText';

const KINDS = {
  empty: {
    Icon: MessagesSquare,
    heading: ['暂无对话内容', 'ຍັງບໍ່ມີບົດສົນທະນາ'],
    body: ['返回场景，选择其他课时。', 'ກັບຄືນແລ້ວເລືອກບົດຮຽນອື່ນ'],
  },
  error: {
    Icon: WifiOff,
    heading: ['对话加载失败', 'ໂຫຼດບົດສົນທະນາບໍ່ສຳເລັດ'],
    body: ['对话内容暂不可用。', 'ເນື້ອຫາບົດສົນທະນາຍັງບໍ່ພ້ອມ'],
  },
  'login-required': {
    Icon: LogIn,
    heading: ['登录后免费学习', 'ເຂົ້າລະບົບເພື່ອຮຽນຟຣີ'],
    body: ['本课需要登录后查看。', 'ບົດຮຽນນີ້ຕ້ອງເຂົ້າລະບົບກ່ອນ'],
  },
} as const;

interface DialogueLessonStateProps {
  readonly kind: keyof typeof KINDS;
  readonly language: LanguageCode;
  readonly onBack: () => void;
  readonly onLogin?: () => void;
}

export function DialogueLessonState({ kind, language, onBack, onLogin }: DialogueLessonStateProps) {
  const { text, pick, isLao } = textsFor(language);
  const colors = useScenarioDialogueColors();
  const { Icon, heading, body } = KINDS[kind];
  const button = { fullWidth: true, size: 'large', isLao } as const;
  return (
    <View testID={`dialogue-${kind}`} style={styles.column}>
      <View style={[styles.square, { backgroundColor: colors.neutral }]}>
        <Icon size={36} color={kind === 'error' ? colors.error : colors.primary} />
      </View>
      <DialogueText center role="heading" variant="h2" color={colors.onSurface}>
        {pick(heading)}
      </DialogueText>
      <DialogueText center colorVariant="secondary" style={styles.body}>
        {pick(body)}
      </DialogueText>
      {kind === 'login-required' && onLogin && (
        <AppButton {...button} title={text('登录', 'ເຂົ້າລະບົບ')} onPress={onLogin} />
      )}
      <AppButton
        {...button}
        variant={kind === 'empty' ? 'primary' : 'secondary'}
        title={text('返回场景', 'ກັບຄືນ')}
        onPress={onBack}
        style={styles.borderless}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { minHeight: 460, justifyContent: 'center', gap: 12, padding: 16 },
  square: {
    width: 72,
    height: 72,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
  },
  body: { marginBottom: 8 },
  borderless: { borderWidth: 0 },
});

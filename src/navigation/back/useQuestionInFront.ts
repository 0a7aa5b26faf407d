import { type NavigationAction, useNavigation } from '@react-navigation/native';
import { useI18n } from '../../core/i18n/context';
import { confirmationStore } from '../../ui/confirm/confirmationStore';

export const DISCARD_COPY = {
  zh: {
    title: '放弃未保存的修改？',
    description: '本次填写的内容尚未保存，离开后需要重新填写。',
    stay: '继续编辑',
    leave: '放弃修改',
  },
  lo: {
    title: 'ປະຖິ້ມການແກ້ໄຂ?',
    description: 'ຂໍ້ມູນທີ່ປ້ອນຈະບໍ່ຖືກບັນທຶກ.',
    stay: 'ແກ້ໄຂຕໍ່',
    leave: 'ປະຖິ້ມ',
  },
} as const;

/**
 * For a half-filled form that has held back what would close it: in front it asks by itself. Under other
 * screens its dialog would not be seen, so the question is asked over the one in front.
 */
export function useQuestionInFront(
  ask: (held: NavigationAction) => void,
): (held: NavigationAction) => Promise<void> {
  const { lang } = useI18n();
  const navigation = useNavigation();
  return async (held) => {
    const before = navigation.getState();
    await null;
    // A message has only tried to close everything on its way to its conversation.
    if (navigation.getState() !== before) return;
    if (navigation.isFocused()) return ask(held);
    const copy = DISCARD_COPY[lang];
    confirmationStore.show(copy.title, copy.description, [
      { text: copy.stay, style: 'cancel' },
      // The very same action: the navigator knows that it has been held up once already.
      { text: copy.leave, onPress: () => navigation.dispatch(held) },
    ]);
  };
}

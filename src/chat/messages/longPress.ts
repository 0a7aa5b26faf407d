import { wordsFor } from '../conversation/words';

/** Opens the actions of a message whose press does something else, also for who can't hold it down. */
export const longPress = (open: () => void, lao: boolean) => ({
  onLongPress: open,
  accessibilityActions: [
    { name: 'longpress', label: wordsFor(lao).text('消息操作', 'ຈັດການຂໍ້ຄວາມ') },
  ],
  onAccessibilityAction: open,
});

import { StyleSheet } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';

const NOTES = {
  impression: ['展示记录暂未同步', 'ຍັງບໍ່ໄດ້ບັນທຶກການສະແດງ'],
  position: ['浏览位置暂未保存，当前卡片已保留。', 'ຍັງບໍ່ໄດ້ບັນທຶກຕຳແໜ່ງ ໄດ້ຮັກສາບັດປັດຈຸບັນໄວ້.'],
} as const satisfies Record<string, TextPair>;

/** A quiet line below the people about something that could not be saved. */
export function SessionNote({ about }: { readonly about: keyof typeof NOTES }) {
  return (
    <Text variant="caption" colorVariant="secondary" center aria-live="polite" style={styles.note}>
      {useText().pick(NOTES[about])}
    </Text>
  );
}

const styles = StyleSheet.create({ note: { paddingHorizontal: 16, paddingVertical: 4 } });

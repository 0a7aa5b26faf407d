import { StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { usePalettes } from '../conversation/usePalettes';
import { wordsFor } from '../conversation/words';
import { IconButton } from './IconButton';

interface ReplyBarProps {
  readonly reply: string;
  readonly name: string;
  readonly lao: boolean;
  readonly onCancel: () => void;
}

export function ReplyBar({ reply, name, lao, onCancel }: ReplyBarProps) {
  const { chat } = usePalettes();
  const { text, copy } = wordsFor(lao);
  return (
    <View style={[styles.bar, { borderBottomColor: chat.slate200 }]}>
      <View style={[styles.lines, { borderLeftColor: chat.primary }]}>
        <AppText
          variant="caption"
          isLao={lao || hasLao(name)}
          bold
          numberOfLines={1}
          style={{ color: chat.primaryDark }}
        >
          {`${copy.quote} ${name}`}
        </AppText>
        <AppText
          variant="caption"
          isLao={lao || hasLao(reply)}
          numberOfLines={1}
          style={{ color: chat.slate500 }}
        >
          {`${text('原消息', 'ຂໍ້ຄວາມເດີມ')}：${reply}`}
        </AppText>
      </View>
      <IconButton label={text('取消引用', 'ຍົກເລີກການຕອບ')} onPress={onCancel}>
        <MaterialSymbol name="close" size={20} color={chat.slate500} />
      </IconButton>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 16,
    paddingRight: 8,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  lines: { flex: 1, borderLeftWidth: 3, paddingLeft: 10 },
});

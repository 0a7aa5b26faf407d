import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { usePalettes } from '../conversation/usePalettes';
import { wordsFor } from '../conversation/words';
import { IconButton } from './IconButton';

const EMOJI = [
  ...['😀', '😄', '😊', '🥰', '😍', '😂'],
  ...['🥹', '😎', '🤔', '😢', '😭', '😴'],
  ...['👍', '👋', '🙏', '👏', '\u2764\ufe0f', '💚'],
  ...['🎉', '✨', '🌸', '\u2600\ufe0f', '☕', '🍜'],
  ...['🇨🇳', '🇱🇦', '👨\u200d👩\u200d👧\u200d👦', '🤝', '💪', '✅'],
];

interface EmojiPanelProps {
  readonly lao: boolean;
  /** Null deletes. */
  readonly onEdit: (emoji: string | null) => void;
}

export function EmojiPanel({ lao, onEdit }: EmojiPanelProps) {
  const { chat } = usePalettes();
  const { text } = wordsFor(lao);
  return (
    <View style={[styles.panel, { backgroundColor: chat.slate50 }]}>
      <View style={styles.heading}>
        <AppText m3Role="labelLarge" bold role="heading" style={{ color: chat.slate700 }}>
          {text('表情', 'ອີໂມຈິ')}
        </AppText>
        <IconButton label={text('删除表情', 'ລຶບ')} onPress={() => onEdit(null)}>
          <MaterialSymbol name="backspace" size={22} color={chat.slate600} />
        </IconButton>
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.grid}>
        {EMOJI.map((emoji) => (
          <AppPressable
            key={emoji}
            role="button"
            aria-label={emoji}
            onPress={() => onEdit(emoji)}
            style={styles.cell}
          >
            <Text allowFontScaling={false} style={[styles.emoji, { color: chat.slate900 }]}>
              {emoji}
            </Text>
          </AppPressable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { height: 280 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 16,
    paddingRight: 8,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8 },
  cell: {
    width: '16.66%',
    minHeight: 48,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: { fontSize: 26 },
});

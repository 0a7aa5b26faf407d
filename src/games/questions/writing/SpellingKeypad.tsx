import Delete from 'lucide-react-native/icons/delete';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { normalizeLaoText } from '../../../ui/symbols/laoMarks';
import type { GameSpellingHelp } from '../../api/questionRecords';
import { AText } from '../../kit/AText';
import { AButton, TextLink } from '../../kit/buttons';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard } from '../../kit/surfaces';
import { tileWidth, useMeasuredWidth } from '../../kit/useMeasuredWidth';
import { Hint } from '../notes';

interface Props {
  readonly help: GameSpellingHelp;
  readonly text: string;
  readonly disabled: boolean;
  /** Below an ordinary field, where the keypad has to offer the hint itself. */
  readonly plain: boolean;
  readonly markedKey: string | undefined;
  readonly onChange: (text: string) => void;
  readonly onHint: () => void;
}

export function SpellingKeypad({
  help,
  text,
  disabled,
  plain,
  markedKey,
  onChange,
  onHint,
}: Props) {
  const palette = useCoursePalette();
  const [row, onLayout] = useMeasuredWidth(32);
  const typed = [...text];
  const cannotErase = disabled || typed.length === 0;
  const eraseInk = cannotErase ? palette.onDisabled : palette.ink;

  function keyButton(key: string, index: number) {
    const marked = key === markedKey;
    const lit = marked && !plain;
    return (
      <AButton
        key={`${index}:${key}`}
        label={`输入 ${key}`}
        secondary={!lit}
        selected={marked && plain}
        disabled={disabled}
        style={[styles.key, { width: plain ? '17%' : tileWidth(row, 5, 8) }]}
        onPress={() => onChange(text + key)}
      >
        <AText
          size={20}
          color={disabled ? palette.onDisabled : lit ? palette.onPrimary : palette.ink}
        >
          {normalizeLaoText(key)}
        </AText>
      </AButton>
    );
  }

  return (
    <ACard style={styles.card}>
      <View style={layout.spread}>
        <View style={[layout.row, layout.shrink]}>
          {!plain && <Sparkles size={14} color={palette.primary} />}
          <AText style={layout.shrink}>老挝文智能拼写键盘</AText>
        </View>
        {plain ? (
          <AButton secondary disabled={disabled} onPress={onHint}>
            提示下一字
          </AButton>
        ) : (
          !cannotErase && <TextLink title="清空重输" onPress={() => onChange('')} />
        )}
      </View>
      <View style={layout.wrap} onLayout={onLayout}>
        {help.keys.map(keyButton)}
      </View>
      <View style={layout.spread}>
        <Hint size={11}>{`已输入 ${typed.length} / ${help.characterCount} 键`}</Hint>
        {plain && (
          <AButton secondary disabled={cannotErase} onPress={() => onChange('')}>
            清空重输
          </AButton>
        )}
        <AButton
          secondary
          disabled={cannotErase}
          onPress={() => onChange(typed.slice(0, -1).join(''))}
        >
          {!plain && <Delete size={16} color={eraseInk} />}
          <AText color={eraseInk}>退格删除</AText>
        </AButton>
      </View>
    </ACard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, gap: 10 },
  key: { minHeight: 48, paddingHorizontal: 0, paddingVertical: 0, borderRadius: 12 },
});

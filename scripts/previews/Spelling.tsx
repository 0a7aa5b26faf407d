/*
 * Shows a spelling exercise in which a word is put together letter by letter. The page's own keys
 * and the text field write to the same typed string, so either can continue what the other began.
 * The length of that string decides when the answer is judged and when the letter keys lock.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import {
  AppPage,
  AppPressable,
  AppStack,
  AppText,
  AppTextField,
  MaterialSymbol,
} from '../../src/ui';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { coursePressStyle } from '../../src/ui/pressable/course';
import { PlaybackPressable } from '../../src/ui/pressable/PlaybackPressable';
import { preview } from './preview';

/**
 * Its length sets the number of boxes and the point at which the answer is judged.
 */
const WORD = 'nihao';
/**
 * Holds each letter of the word once, in alphabetical order. A new word needs its letters here
 * too, or it could not be typed on the keys; a repeated letter would give two keys the same React
 * key.
 */
const LETTERS = ['a', 'h', 'i', 'n', 'o'];

/** One box per character, typed on keys of the page's own. */
export function Spelling() {
  const { text, isLao } = useMemberLanguage();
  const { courseUi } = useTheme().colors.semantic;
  // Starts with two of the five letters, so filled and empty boxes are both on view.
  const [typed, setTyped] = useState('ni');
  // An answer counts as wrong only once it is full: 'nih' is not marked, 'nihoa' is. The letter
  // keys lock at the same moment, while the delete key stays active so that the answer can still
  // be changed. Deleting from an empty string leaves it empty.
  const complete = typed.length >= WORD.length;

  return (
    <AppPage appearance="course" title={text('拼写“你好”', 'ສະກົດ “你好”')} isLao={isLao}>
      <AppStack>
        <PlaybackPressable
          pressFeedback="course"
          role="button"
          aria-label={text('听一遍', 'ຟັງເທື່ອໜຶ່ງ')}
          onPress={() => {}}
          style={[styles.listen, { backgroundColor: courseUi.selected }]}
        >
          <MaterialSymbol name="volume_up" color={courseUi.audio} />
        </PlaybackPressable>
        <AppTextField
          label={text('拼音', 'ພິນອິນ')}
          value={typed}
          onChangeText={setTyped}
          characterSlots={{ count: WORD.length, incorrect: complete && typed !== WORD }}
        />
        <View style={styles.keys}>
          {LETTERS.map((letter) => (
            <Key key={letter} disabled={complete} onPress={() => setTyped(typed + letter)}>
              <AppText bold>{letter}</AppText>
            </Key>
          ))}
          <Key label={text('删除', 'ລຶບ')} onPress={() => setTyped(typed.slice(0, -1))}>
            <MaterialSymbol name="backspace" color={courseUi.ink} />
          </Key>
        </View>
        <AppTextField label={text('记忆方法', 'ວິທີຈື່')} />
      </AppStack>
    </AppPage>
  );
}

interface KeyProps {
  /**
   * Needed where the content has no readable text, as with the delete icon. The letter keys leave
   * it out and have their letter as content.
   */
  label?: string;
  disabled?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Draws one key in the course colours. The style is a function because the course press style
 * depends on whether the key is held down.
 */
function Key({ label, disabled, onPress, children }: KeyProps) {
  const { courseUi } = useTheme().colors.semantic;
  return (
    <AppPressable
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.key,
        { backgroundColor: courseUi.surface, borderColor: courseUi.outline },
        coursePressStyle(pressed),
      ]}
    >
      {children}
    </AppPressable>
  );
}

/**
 * The bottom border of a key is set to 4 and overrides the general width of 2 on that side, which
 * gives the key a thicker lower edge.
 */
const styles = StyleSheet.create({
  keys: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  key: {
    minWidth: 48,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderBottomWidth: 4,
    borderRadius: 12,
  },
  listen: { alignSelf: 'center', padding: 16, borderRadius: 28 },
});

export default preview(Spelling);

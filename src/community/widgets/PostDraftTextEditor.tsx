import { usePreventRemove } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useBackStep } from '../../navigation/back/useBackStep';
import { dismissKeyboard } from '../../platform/keyboard';
import { Text } from '../../social/kit/Text';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { characterCount } from '../../ui/fields/textField';
import { usePageKeyboard } from '../../ui/layout/usePageKeyboard';
import { PostTextInput } from './PostTextInput';
import { PostDoneAction } from './postButtons';
import { postComposerStyles as shared } from './postComposerStyles';
import { LONG_POST_TEXT, MAX_POST_TEXT } from './postLimits';
import { usePostBottomInset } from './usePostBottomInset';

interface PostDraftTextEditorProps {
  readonly title: string;
  readonly value: string;
  readonly placeholder: string;
  /** Gets the text as it was typed. */
  readonly save: (text: string) => void;
  readonly close: () => void;
}

/** A whole page for one text. The field fills what the keyboard leaves, and follows its caret. */
export function PostDraftTextEditor({
  title,
  value,
  placeholder,
  save,
  close,
}: PostDraftTextEditorProps) {
  const { text: t } = useText();
  const [text, setText] = useState(value);
  const bottomInset = usePostBottomInset();
  const keyboardShown = usePageKeyboard();
  const count = characterCount(text);
  const over = count > MAX_POST_TEXT;

  const leaving = (leave: () => void) => () => {
    dismissKeyboard();
    leave();
  };
  // The draft may be too long; only publishing asks for less.
  const keep = leaving(() => save(text));
  useBackStep(keep);
  // A tapped message or a link leads away without that button.
  usePreventRemove(true, keep);

  return (
    <View
      testID="post-draft-text-editor"
      onAccessibilityEscape={leaving(close)}
      style={[shared.page, { paddingBottom: 8 + (keyboardShown ? 0 : bottomInset) }]}
    >
      <AppTopAppBar title={title} action={<PostDoneAction disabled={over} onPress={keep} />} />
      <PostTextInput
        autoFocus
        testID="post-draft-text-input"
        accessibilityLabel={title}
        placeholder={placeholder}
        value={text}
        onChangeText={setText}
        fontSize={17}
        lineHeight={27}
        style={styles.input}
      />
      {count > LONG_POST_TEXT && (
        <Text variant="caption" colorVariant={over ? 'error' : 'secondary'} style={styles.counter}>
          {`${count}/${MAX_POST_TEXT}`}
        </Text>
      )}
      {over && (
        <Text role="alert" variant="bodySmall" colorVariant="error" style={shared.gutter}>
          {t('文字最多 2000 字，请缩短后完成。', 'ຂໍ້ຄວາມບໍ່ເກີນ 2000 ຕົວອັກສອນ.')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  input: { flex: 1, padding: 16 },
  counter: { alignSelf: 'flex-end', paddingHorizontal: 16, paddingTop: 4 },
});

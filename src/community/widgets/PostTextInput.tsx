import { StyleSheet } from 'react-native';
import { GROWS_WITH_TEXT } from '../../platform/browserStyles';
import { BareTextInput, type BareTextInputProps } from '../../ui/fields/BareTextInput';
import { usePostPalette } from './postComposerStyles';

/** A bare field of several lines that grows with its text. */
export function PostTextInput({ style, ...input }: BareTextInputProps) {
  const { ink, muted } = usePostPalette();
  return (
    <BareTextInput
      multiline
      placeholderTextColor={muted}
      {...input}
      style={[styles.input, { color: ink }, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    padding: 0,
    ...GROWS_WITH_TEXT,
  },
});

import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../../platform/browserStyles';
import { dismissKeyboard } from '../../../platform/keyboard';
import { useTypedText } from '../../../ui/fields/useTypedText';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../../ui/symbols/MaterialSymbol';
import type { SearchText } from './useSearchText';

export function SearchField({ search }: { readonly search: SearchText }) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = useText();
  const [focused, setFocused] = useState(false);
  const placeholder = text('搜索会话昵称...', 'ຄົ້ນຫາຊື່ການສົນທະນາ...');
  const typed = useTypedText({
    shown: search.text || placeholder,
    inputStyle: { color: palette.heading },
  });
  return (
    <View
      style={[
        styles.field,
        {
          backgroundColor: palette.background,
          borderColor: focused ? palette.primary : palette.outline,
        },
        focused && { boxShadow: `0 0 0 2px ${palette.shadows.primaryAlpha20}` },
      ]}
    >
      <MaterialSymbol name="search" size={20} color={palette.muted} />
      <TextInput
        ref={search.field}
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        aria-label={text('搜索会话昵称', 'ຄົ້ນຫາຊື່')}
        placeholder={placeholder}
        placeholderTextColor={palette.muted}
        value={search.text}
        allowFontScaling={!typed.scaled}
        onChangeText={search.change}
        onSubmitEditing={dismissKeyboard}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[styles.input, typed.style]}
      />
      {search.text !== '' && (
        <AppPressable
          role="button"
          aria-label={text('清空搜索', 'ລ້າງການຄົ້ນຫາ')}
          hitSlop={6}
          onPress={search.clear}
          style={styles.clear}
        >
          <MaterialSymbol name="close" size={18} color={palette.secondary} />
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    marginTop: 4,
    marginBottom: 8,
    paddingLeft: 14,
    paddingRight: 6,
    borderRadius: 16,
    borderWidth: 1,
  },
  // The frame shows the focus, in place of the browser's outline.
  input: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 0,
    paddingVertical: 8,
    ...NO_FOCUS_RING,
  },
  clear: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable, MaterialSymbol } from '../../ui';
import { BareTextInput } from '../../ui/fields/BareTextInput';
import { sceneCopy } from './sceneCopy';

interface Props {
  readonly value: string;
  readonly language: LanguageCode;
  readonly onChange: (value: string) => void;
}

export function SceneSearch({ value, language, onChange }: Props) {
  const { pick } = textsFor(language);
  const { scenarioDialogue: palette, courseUi } = useTheme().colors.semantic;
  return (
    <View
      style={[styles.field, { backgroundColor: palette.surface, borderColor: courseUi.outline }]}
    >
      <MaterialSymbol name="search" size={22} color={palette.secondary} />
      <BareTextInput
        fontSize={16}
        lineHeight={24}
        value={value}
        onChangeText={onChange}
        accessibilityLabel={pick(sceneCopy.search)}
        placeholder={pick(sceneCopy.placeholder)}
        placeholderTextColor={palette.secondary}
        returnKeyType="search"
        style={[styles.input, { color: courseUi.ink }]}
      />
      {value !== '' && (
        <AppPressable
          role="button"
          accessibilityLabel={pick(sceneCopy.clear)}
          onPress={() => onChange('')}
          style={styles.clear}
        >
          <MaterialSymbol name="close" size={20} color={palette.secondary} />
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginVertical: 8,
    paddingLeft: 14,
    borderWidth: 1,
    borderRadius: 16,
  },
  input: { flex: 1, minWidth: 0, minHeight: 52, paddingRight: 8 },
  clear: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
});

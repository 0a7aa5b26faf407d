import { StyleSheet, TextInput, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FONT_FAMILIES, hasLao } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { AppPressable, MaterialSymbol } from '../../ui';
import { sceneCopy } from './sceneCopy';

interface Props {
  readonly value: string;
  readonly language: LanguageCode;
  readonly onChange: (value: string) => void;
}

export function SceneSearch({ value, language, onChange }: Props) {
  const { pick, isLao } = textsFor(language);
  const { scenarioDialogue: palette, courseUi } = useTheme().colors.semantic;
  const fontFamily = isLao || hasLao(value) ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh;
  const fontSize = 16 * useFontScale();
  return (
    <View
      style={[styles.field, { backgroundColor: palette.surface, borderColor: courseUi.outline }]}
    >
      <MaterialSymbol name="search" size={22} color={palette.secondary} />
      <TextInput
        value={value}
        onChangeText={onChange}
        accessibilityLabel={pick(sceneCopy.search)}
        placeholder={pick(sceneCopy.placeholder)}
        placeholderTextColor={palette.secondary}
        returnKeyType="search"
        allowFontScaling={false}
        style={[styles.input, { fontFamily, fontSize, color: courseUi.ink }]}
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
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    paddingRight: 8,
    ...NO_FOCUS_RING,
  },
  clear: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
});
